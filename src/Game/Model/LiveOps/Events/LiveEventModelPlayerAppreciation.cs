using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>How much more an appreciation event has given the player so far.</summary>
public sealed partial class LiveEventModelPlayerAppreciation(string? eventTextId)
{
    [JsonProperty("TID")] public string? EventTextId { get; set; } = eventTextId;

    [JsonProperty("S")] public int SoftBonus { get; set; }

    [JsonProperty("X")] public long PlayerXpBonus { get; set; }
}
