using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A chest that opens for a number of watched ads, a few times a day.</summary>
public sealed partial class AdMegaboxModel
{
    [JsonProperty("T")] public MultipleActionsPerTimeRangeModel MultipleActionsPerTimeRangeModel { get; set; } = new();

    [JsonProperty("W")] public int NumberAdWatched { get; set; }

    [JsonProperty("C")] public int CurrentRewardTier { get; set; }
}
