using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>An achievement, or a task of the day or season.</summary>
public sealed partial class AchievementData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("TI")] public string TextId { get; set; } = "";
    // Another achievement, "Manual", or empty for one that runs from the start.
    [JsonProperty("L")] public string LockedBy { get; set; } = "";
    // The counter that is measured. A world or event in its name also shows in the texts.
    [JsonProperty("B")] public string BlackBoard { get; set; } = "";
    [JsonProperty("C")] public string Comparison { get; set; } = "";
    [JsonProperty("V")] public int Value { get; set; }
    [JsonProperty("SV")] public int StartValue { get; set; }
    [JsonProperty("G"), ValidateReward(allowEmpty: true)] public string GachaBox { get; set; } = "";
    [JsonProperty("TP")] public bool TrackProgress { get; set; }
    // Counts from when the achievement started.
    [JsonProperty("RSV")] public bool RecordStartValue { get; set; }
    [JsonProperty("SAR")] public bool ShowAppRating { get; set; }
    [JsonProperty("ASID")] public string AppleSocialId { get; set; } = "";
    [JsonProperty("GSID")] public string GoogleSocialId { get; set; } = "";
    [JsonProperty("AC")] public bool AutoCollect { get; set; }
}

/// <summary>A step of a tutorial.</summary>
public sealed class TutorialData
{
    public string Id { get; set; } = "";
    [JsonProperty("L")] public string LockedBy { get; set; } = "";
    [JsonProperty("S")] public int StepNumber { get; set; }
    // A kind of tutorial action, or "TriggerOnView" to start with the screen in the first parameter.
    [JsonProperty("A")] public string Action { get; set; } = "";
    [JsonProperty("P1")] public string Param1 { get; set; } = "";
    [JsonProperty("P2")] public string Param2 { get; set; } = "";
    [JsonProperty("P3")] public string Param3 { get; set; } = "";
    [JsonProperty("P4")] public string Param4 { get; set; } = "";
}
