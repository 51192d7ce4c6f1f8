using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Offers bought one after the other, some of them free.</summary>
public sealed partial class GifPathModel
{
    [JsonProperty("C")] public string? Id { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    /// <summary>Steps bought, which is also the place of the next one.</summary>
    [JsonProperty("P")] public int AmountPurchased { get; set; }

    [JsonProperty("Auto")] public long LastOpenAutoTime { get; set; }

    /// <summary>Null when the player sees every step.</summary>
    [JsonProperty("VI")] public List<int>? VisibleIndices { get; set; }
}
