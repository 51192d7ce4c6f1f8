using Newtonsoft.Json;

namespace Drovane.Model.Timers;

/// <summary>Allows an action so many times, until a time of day frees what was used.</summary>
public sealed class MultipleActionsPerTimeRangeModel
{
    /// <summary>When each used action comes back, the oldest first.</summary>
    [JsonProperty("T")] public List<long>? ActionRefreshTimeMillis { get; set; }
}
