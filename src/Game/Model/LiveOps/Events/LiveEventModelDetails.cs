using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Milestones and wheel of one live event.</summary>
public sealed partial class LiveEventModelDetails
{
    [JsonProperty("P")] public LiveEventModelDetailsProgress? LiveEventModelDetailsProgress { get; set; }

    /// <summary>Pieces of the wheel that can be won only once, and were.</summary>
    [JsonProperty("LWI")] public List<int>? LuckyWheelCollectedIndices { get; set; }

    /// <summary>By tier (0 free, 1 paid), the milestones whose reward was collected.</summary>
    [JsonProperty("RCIT")] public Dictionary<int, List<int>>? LiveEventRewardsCollectedIndicesTiers { get; set; }

    [JsonProperty("PTI")] public List<int>? PaidTiers { get; set; }

    /// <summary>Milestones collected before there were tiers.</summary>
    [JsonProperty("RCI")] public List<int>? LiveEventRewardsCollectedIndices { get; set; }
}

/// <summary>The part of a counter that belongs to the event.</summary>
public sealed partial class LiveEventModelDetailsProgress
{
    /// <summary>What the counter showed when the period began; -1 until it is read.</summary>
    [JsonProperty("P"), AlwaysWrite] public int ProgressStartValue { get; set; } = -1;

    [JsonProperty("ST")] public long ResetStartTime { get; set; }
}
