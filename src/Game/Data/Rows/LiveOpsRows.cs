using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>
/// A rule that holds for a time: other boxes, icons or texts, buffs and bonuses. <see cref="Type"/> says what the rest means.
/// </summary>
public sealed class LiveOpsData : IRepeatedData
{
    [JsonProperty("T")] public string Type { get; set; } = "";
    public string Id { get; set; } = "";
    [JsonProperty("I")] public string Info { get; set; } = "";
    // A box, offer, world or "Events"; empty is everywhere.
    [JsonProperty("W")] public string Where { get; set; } = "";
    [JsonProperty("ST"), ValidateDateTime(allowEmpty: true)] public string StartDate { get; set; } = "";
    [JsonProperty("D"), ValidateDuration(allowEmpty: true)] public string Duration { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("E")] public string Effect { get; set; } = "";
    [JsonProperty("P")] public string Param { get; set; } = "";
    [JsonProperty("V")] public int Value { get; set; }
    [JsonProperty("P2")] public string Param2 { get; set; } = "";
}

/// <summary>A code that players can redeem for a reward.</summary>
public sealed class PromoCodeData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("S"), ValidateDateTime] public string StartTime { get; set; } = "";
    [JsonProperty("D"), ValidateDuration] public string Duration { get; set; } = "";
    [JsonProperty("R"), ValidateReward] public string Reward { get; set; } = "";
}

/// <summary>Gives some players another value than the others have. A segment counts when the conditions of all its rows hold.</summary>
public sealed class SegmentationData
{
    public string Id { get; set; } = "";
    [JsonProperty("CP")] public string ConditionProperty { get; set; } = "";
    [JsonProperty("CO")] public string ConditionOperator { get; set; } = "";
    [JsonProperty("CV")] public string ConditionValue { get; set; } = "";
    // A path such as Table[Id=x].Field.
    [JsonProperty("DP")] public string DataProperty { get; set; } = "";
    [JsonProperty("DV")] public string DataValue { get; set; } = "";
}

/// <summary>A place in the game where an ad can be watched.</summary>
public sealed class MediationData
{
    [ValidateUnique] public string Placement { get; set; } = "";
    // Ads within the pace, which is in minutes.
    public int Cap { get; set; }
    public int Pace { get; set; }
    // Hundredths of a percent.
    public int Chance { get; set; }
    [JsonProperty("ADA")] public bool AllowDisableAdPerDevice { get; set; }
    // Time of day at which counting starts again; empty counts the last minutes.
    public string RefreshTime { get; set; } = "";
}
