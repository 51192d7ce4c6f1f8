using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A purchase, then a free reward, then the next purchase.</summary>
public sealed partial class OnePlusOneOfferModel
{
    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    /// <summary>The occurrence this offer was chosen for.</summary>
    [JsonProperty("RS")] public string? ResolvedStartDate { get; set; }

    [JsonProperty("P")] public int AmountPurchased { get; set; }

    [JsonProperty("F")] public bool HasFreeRewardToClaim { get; set; }

    [JsonProperty("Auto")] public long LastOpenAutoTime { get; set; }
}
