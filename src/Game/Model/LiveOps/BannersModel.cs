using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Pulls counted on each banner, by its main prize, so that a returning banner goes on where it stopped.</summary>
public sealed partial class BannersModel
{
    [JsonProperty("BPP")] public Dictionary<string, int> BannerPityPulls { get; set; } = [];
}
