using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

/// <summary>Boosts taken in this run for watching ads.</summary>
public sealed partial class AdBoostModel
{
    public List<StatModifier> StatModifiers { get; set; } = [];

    public string? CurrentAdBoostId { get; set; }

    /// <summary>The boost on offer is an item and no stat.</summary>
    public bool IsGachaReward { get; set; }

    public Dictionary<string, RewardItemModel> CurrentAdBoostRewards { get; set; } = [];
}
