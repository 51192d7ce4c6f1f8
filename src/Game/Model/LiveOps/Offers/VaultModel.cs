using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>An offer a day; whoever buys them all chooses the main reward.</summary>
public sealed partial class VaultModel
{
    public string? Id { get; set; }

    /// <summary>Numbers of the offers bought, from 1.</summary>
    [JsonProperty("B")] public List<int> OfferBought { get; set; } = [];

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    [JsonProperty("O")] public long LastOpenOfferIndex { get; set; }

    [JsonProperty("CMR")] public bool HasCollectedMainReward { get; set; }

    [JsonProperty("SR")] public string? SelectedReward { get; set; }

    /// <summary>The occurrence this vault was chosen for.</summary>
    [JsonProperty("RS")] public string? ResolvedStartDate { get; set; }
}
