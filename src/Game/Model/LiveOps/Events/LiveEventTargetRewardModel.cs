using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>The item the player wants from an event's runs.</summary>
public sealed partial class LiveEventTargetRewardModel
{
    [JsonProperty("TR")] public string? TargetRewardId { get; set; }

    /// <summary>Drops at the first rarity.</summary>
    [JsonProperty("TRR")] public int TargetRewardAmountReceived { get; set; }

    /// <summary>Drops at the second rarity.</summary>
    [JsonProperty("TRR2")] public int TargetRewardAmountReceived2 { get; set; }
}
