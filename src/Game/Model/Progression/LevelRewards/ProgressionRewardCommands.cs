using Drovane.Data;
using Drovane.Model.Commands;

namespace Drovane.Model.Progression;

/// <summary>Opens a line of rewards for a group of levels. The store has been paid.</summary>
public sealed class BuyPlayerProgressionLevelRewardsTierCommand(string productId) : IModelCommand
{
    public string ProductId { get; } = productId;

    public ModelCommandErrorType Execute()
    {
        for (var group = 0; group < PlayerProgressionLevelRewardsModel.MaxNumberOfLevelGroups; group++)
            for (var tier = 1; tier < PlayerProgressionLevelRewardsModel.NumberTiers; tier++)
                if (PlayerProgressionLevelRewardsModel.GetStoreProductId(group, tier) == ProductId)
                {
                    S.PlayerModel.PlayerProgressionLevelRewardsModel.AddPaidTier(group, tier);
                    S.PlayerModel.AddSpent(PlayerProgressionLevelRewardsModel.GetPrice(group, tier));
                    return ModelCommandErrorType.Ok;
                }

        return CommandHelpers.Refuse($"BuyPlayerProgressionLevelRewardsTierCommand: productId not found. ProductId = {ProductId}");
    }
}

/// <summary>The same on the earlier track.</summary>
public sealed class BuyPlayerProgressionRewardsTierCommand(string productId) : IModelCommand
{
    public string ProductId { get; } = productId;

    public ModelCommandErrorType Execute()
    {
        for (var tier = 1; tier < PlayerProgressionRewardsModel.NumberTiers; tier++)
            if (PlayerProgressionRewardsModel.GetStoreProductId(tier) == ProductId)
            {
                S.PlayerModel.PlayerProgressionRewardsModel.AddPaidTier(tier);
                S.PlayerModel.AddSpent(PlayerProgressionRewardsModel.GetPrice(tier));
                return ModelCommandErrorType.Ok;
            }

        return CommandHelpers.Refuse($"BuyPlayerProgressionRewardsTierCommand: productId not found. ProductId = {ProductId}");
    }
}

/// <summary>Gives the reward of one line at one level, once.</summary>
public abstract class CollectProgressionRewardCommandBase(int tier, int playerLevel) : IModelCommand
{
    public int Tier { get; } = tier;

    public int PlayerLevel { get; } = playerLevel;

    protected abstract bool HasPaid { get; }

    protected abstract bool HasCollected { get; }

    protected abstract bool CanCollect { get; }

    protected abstract List<ProgressionRewardData> Rows { get; }

    public ModelCommandErrorType Execute()
    {
        if (!HasPaid)
            return CommandHelpers.Refuse($"{GetType().Name}: has not paid tier={Tier}");
        if (HasCollected)
            return Refuse("has already collected");
        if (!CanCollect)
            return Refuse("cannot collect");
        if (Rows.Find(row => row.PlayerLevel == PlayerLevel) is not { } row)
            return Refuse("progressionRewardData not found,");
        if (Tier >= row.Tiers.Count)
            return Refuse("progressionRewardData tier out of bounds,");
        if (S.PlayerModel.GachaModel.GetGachaRewards(row.Tiers[Tier]) is not { } rewards)
            return ModelCommandErrorType.Error;

        S.PlayerModel.GachaModel.LastGachaResult = rewards;
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit: true, "player_progression_reward", $"{PlayerLevel}", $"{Tier}");
        Collect();
        return ModelCommandErrorType.Ok;
    }

    protected abstract void Collect();

    private ModelCommandErrorType Refuse(string why) =>
        CommandHelpers.Refuse($"{GetType().Name}: {why} tier={Tier}, playerLevel={PlayerLevel}");
}

public sealed class CollectPlayerProgressionLevelRewardCommand(int tier, int playerLevel) : CollectProgressionRewardCommandBase(tier,
    playerLevel)
{
    protected override bool HasPaid => Model.HasPaid(PlayerProgressionLevelRewardsModel.GetLevelGroupForLevel(PlayerLevel), Tier);

    protected override bool HasCollected => Model.HasCollected(Tier, PlayerLevel);

    protected override bool CanCollect => Model.CanCollect(Tier, PlayerLevel);

    protected override List<ProgressionRewardData> Rows => S.GameData.ProgressionLevelRewards;

    private static PlayerProgressionLevelRewardsModel Model => S.PlayerModel.PlayerProgressionLevelRewardsModel;

    protected override void Collect() => Model.Collect(Tier, PlayerLevel);
}

/// <summary>The same on the earlier track.</summary>
public sealed class CollectPlayerProgressionRewardCommand(int tier, int playerLevel) : CollectProgressionRewardCommandBase(tier,
    playerLevel)
{
    protected override bool HasPaid => Model.HasPaid(Tier);

    protected override bool HasCollected => Model.HasCollected(Tier, PlayerLevel);

    protected override bool CanCollect => Model.CanCollect(Tier, PlayerLevel);

    protected override List<ProgressionRewardData> Rows => S.GameData.ProgressionRewards;

    private static PlayerProgressionRewardsModel Model => S.PlayerModel.PlayerProgressionRewardsModel;

    protected override void Collect() => Model.Collect(Tier, PlayerLevel);
}
