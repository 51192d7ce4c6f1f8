using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Screens.Progress;

/// <summary>One player level of the track, with a stamp for each tier.</summary>
public sealed class PlayerProgressionLevelRewardsItemViewModel(ProgressionRewardData row)
{
    public int PlayerLevel => row.PlayerLevel;

    /// <summary>By tier. Null where a tier gives nothing.</summary>
    public IReadOnlyList<LevelStampViewModel?> Rewards { get; } =
        [.. row.Tiers.Select((reward, tier) => reward == "" ? null : new LevelStampViewModel(tier, row.PlayerLevel, reward))];

    public LevelStampViewModel? Tier0 => Rewards.ElementAtOrDefault(0);

    public LevelStampViewModel? Tier1 => Rewards.ElementAtOrDefault(1);

    public LevelStampViewModel? Tier2 => Rewards.ElementAtOrDefault(2);

    public LevelStampViewModel? Tier3 => Rewards.ElementAtOrDefault(3);

    public bool HasReachedThisLevel => PlayerProgressionLevelRewardsModel.HasReachedLevel(PlayerLevel);

    public LevelStampViewModel? Waiting => Rewards.FirstOrDefault(stamp => stamp is { CanCollect: true });

    public string StepPalette => HasReachedThisLevel ? "gold" : "quietRibbon";

    public float Line => S.PlayerModel.PlayerLevelModel.Level > PlayerLevel ? 1f : HasReachedThisLevel ? 0.5f : 0f;
}
