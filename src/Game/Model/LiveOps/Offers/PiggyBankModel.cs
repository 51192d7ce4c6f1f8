using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A bank that fills with coins found in runs and is bought open, tier by tier.</summary>
public sealed partial class PiggyBankModel
{
    [JsonProperty("C")] public string? Id { get; set; }

    [JsonProperty("CT")] public int CurrentTier { get; set; }

    [JsonProperty("F")] public bool FinalTierPurchased { get; set; }

    [JsonProperty("L")] public long LastOpenTime { get; set; }

    /// <summary>The occurrence this bank was chosen for.</summary>
    [JsonProperty("RS")] public string? ResolvedStartDate { get; set; }
}
