using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The earlier reward track, whose paid lines cover all levels. What was bought on it still counts.</summary>
public sealed partial class PlayerProgressionRewardsModel
{
    /// <summary>By tier, the levels whose reward was collected.</summary>
    [JsonProperty("C")] public Dictionary<int, List<int>> Collected { get; set; } = [];

    [JsonProperty("P")] public List<int> PaidTiers { get; set; } = [];

    [JsonProperty("SRD")] public bool ShowRedDotInMainMenu { get; set; }
}
