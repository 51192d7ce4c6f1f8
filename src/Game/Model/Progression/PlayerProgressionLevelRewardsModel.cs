using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A reward line the player bought for one group of levels.</summary>
public sealed class PaidTier
{
    [JsonProperty("levelGroup")] public int LevelGroup { get; set; }

    [JsonProperty("tier")] public int Tier { get; set; }
}

/// <summary>Rewards along the player's levels: one free line and three that are bought for each group of levels.</summary>
public sealed partial class PlayerProgressionLevelRewardsModel
{
    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("CO")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("PA")] public List<PaidTier> PaidTiers { get; set; } = [];

    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }
}
