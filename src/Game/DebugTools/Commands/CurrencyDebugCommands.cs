/*
 * Commands that set a currency, grant experience and advance sale timers directly on the player
 * model. Each does its work in Change, which DebugCommand calls after checking the environment.
 */
using Drovane.Model;
using Drovane.Model.Rewards;

namespace Drovane.DebugTools;

/// <summary>No limit applies.</summary>
public sealed class SetCurrencyDebugCommand(CurrencyType currencyType, int amount) : DebugCommand
{
    public CurrencyType CurrencyType { get; set; } = currencyType;

    public int Amount { get; set; } = amount;

    /// <summary>
    /// Replaces the amount instead of adding to it, and creates the entry if it is missing.
    /// </summary>
    protected override void Change() => S.PlayerModel.CurrencyInventory.GetOrCreate(CurrencyType.ToString()).Set(Amount);
}

/// <summary>Uses its amount up. Without rewards to collect, those of earlier levels go too.</summary>
public sealed class AddXpDebugCommand(long amount, bool collectRewards) : DebugCommand
{
    public long Amount { get; set; } = amount;

    public bool CollectRewards { get; set; } = collectRewards;

    protected override void Change()
    {
        while (Amount > 0)
        {
            // A reward holds an int, so a larger amount is split: 3,000,000,000 becomes
            // 2,147,483,647 and 852,516,353. Zero or less grants nothing, but the clearing below
            // still happens.
            var chunk = (int)Math.Min(Amount, int.MaxValue);
            var rewards = new RewardListModel();
            rewards.Rewards.Add(new RewardItemModel("PlayerXp", rarity: -1, chunk));
            Amount -= chunk;
            S.PlayerModel.AddRewards(rewards);
        }
        if (!CollectRewards)
            S.PlayerModel.PlayerLevelModel.CanCollectRewardForLevels.Clear();
    }
}

/// <summary>Brings the shop's next sales nearer.</summary>
public sealed class AdvanceTimersDebugCommand : DebugCommand
{
    public int Seconds { get; set; }

    protected override void Change()
    {
        foreach (var item in S.PlayerModel.ShopModel.ShopItemModels.Items)
            item.SalePriceTimerModel?.DebugAdvance(Seconds);
    }
}
