using Drovane.Model.Records;
using Drovane.Model.Rewards;

namespace Drovane.Model;

public sealed partial class PlayerModel
{
    public const string PlayerXpId = "PlayerXp";
    public const string RewardEnergyInfinite = "EnergyInfinite";
    public const string RewardEnergyMax = "EnergyMax";

    private const string CoreXpId = "CoreXp";

    private static readonly string[] XpBonusPerks = ["FastLearner", "ImprovedFastLearner", "SuperBigBrain", "BigBrain"];

    private readonly List<IPlayerModelItemReceiver> _itemReceivers = [];

    /// <summary>Offered everything that is no currency, in the order they were added.</summary>
    public void AddItemReceiver(IPlayerModelItemReceiver itemReceiver) => _itemReceivers.Add(itemReceiver);

    public void RemoveItemReceiver(IPlayerModelItemReceiver itemReceiver) => _itemReceivers.Remove(itemReceiver);

    /// <summary>Gives the player a number of one item. The actions say where it comes from. An id nobody knows gives nothing.</summary>
    public void AddItem(string? itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (string.IsNullOrEmpty(itemId))
            return;

        if (CurrencyTypes.TryParse(itemId, out var currencyType))
        {
            S.Analytics.Gain().Currency(currencyType, amount, action, actionDetail, actionDetail2).Send();
            AddCurrency(currencyType, amount, canOverflowSoftLimit);
        }
        else if (!_itemReceivers.Exists(receiver =>
            receiver.AddItem(itemId, amount, rarity, canOverflowSoftLimit, action, actionDetail, actionDetail2)))
        {
            AddSpecialItem(itemId, amount, action, actionDetail, actionDetail2);
        }
    }

    /// <summary>Gives the reward, or what it was converted to.</summary>
    public void AddReward(RewardItemModel rewardItemModel, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        foreach (var reward in rewardItemModel.ConvertToRewards?.Rewards ?? [rewardItemModel])
            AddItem(reward.Id, reward.Amount, reward.Rarity, canOverflowSoftLimit, action, actionDetail, actionDetail2);
        Tell<IRewardListener>(listener => listener.RewardAdded(rewardItemModel));
    }

    /// <summary>Gives every reward of the list. Null gives nothing.</summary>
    public void AddRewards(RewardListModel? rewardListModel, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (rewardListModel is null)
            return;

        foreach (var reward in rewardListModel.Rewards)
            AddReward(reward, canOverflowSoftLimit, action, actionDetail, actionDetail2);
        Tell<IRewardListener>(listener => listener.RewardsAdded(rewardListModel, action));
    }

    /// <summary>Run experience with the bonuses of those perks that raise it, each on top of the last.</summary>
    public static int ApplyXpPerkBonuses(List<string> perks, int amount)
    {
        foreach (var id in XpBonusPerks)
            if (perks.Contains(id) && S.GameData.GetPerk(id)?.EffectsStats is [var percent, ..])
                amount += (int)((long)amount * percent / 10_000);
        return amount;
    }

    /// <summary>A new season takes back the perks of the last.</summary>
    public void ResetSeasonalPass() => PerksInventory.RemoveAll();

    private void AddCurrency(CurrencyType type, int amount, bool canOverflowSoftLimit)
    {
        CurrencyInventory.AddItem(type.ToString(), amount, canOverflowSoftLimit);
        if (NewKeysModel.IsKeyCurrencyType(type))
            NewKeysModel.SetNewKey(type);
        if (type == CurrencyType.Energy)
            BlackboardModel.IncreaseCounter(nameof(CurrencyType.Energy), amount);
        Tell<IRewardListener>(listener => listener.CurrencyAdded(type));
    }

    private void AddSpecialItem(string itemId, int amount, string? action, string? actionDetail, string? actionDetail2)
    {
        switch (itemId)
        {
            case PlayerXpId:
                S.Analytics.Gain().PlayerXp(amount, action, actionDetail, actionDetail2).Send();
                if (PlayerLevelModel.AddXp(amount))
                    OnLevelUp();
                break;
            case RewardEnergyInfinite:
                CurrencyInventory.Energy.RechargingTimerModel?.AddInfiniteMinutes(amount);
                S.FlyToUiManager?.FlyerArrived(nameof(CurrencyType.Energy));
                break;
            case RewardEnergyMax:
                CurrencyInventory.EnergyMaxIncrease += amount;
                CurrencyInventory.SetEnergySoftLimit();
                S.FlyToUiManager?.FlyerArrived(nameof(CurrencyType.Energy));
                break;
            case CoreXpId when CoreGameModel is { } run:
                run.LevelModel.AddXp(ApplyXpPerkBonuses(run.Perks, amount));
                break;
        }
    }

    private void OnLevelUp()
    {
        SavePlayerProfile();
        if (S.GuildsService is { PlayerGuild: not null } guilds)
            guilds.UpdateFullMetadataAsync().WrapErrors();
    }
}
