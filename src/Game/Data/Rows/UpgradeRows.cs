using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>One step of a renovation, the upgrades that help every hero.</summary>
public sealed class UpgradesData
{
    public string Id { get; set; } = "";
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("SM")] public StatModifier.ModifierTypes StatModifier { get; set; }
    [JsonProperty("SO")] public StatModifier.OperationTypes StatOperation { get; set; }
    [JsonProperty("ST")] public StatModifier.TargetTypes StatTarget { get; set; }
    [JsonProperty("SV")] public int StatValue { get; set; }
    // 1: reached only through mastery.
    [JsonProperty("B")] public int IsBoost { get; set; }
}

/// <summary>The price of the next renovation, whichever it turns out to be.</summary>
public sealed class UpgradesEconomyData
{
    [JsonProperty("UN"), ValidateUnique] public int UpgradeNumber { get; set; }
    [JsonProperty("P")] public int Price { get; set; }
    // Player level; the largest integer ends the track.
    [JsonProperty("U")] public int UnlockLevel { get; set; }
    // The renovation this step always improves; empty leaves it to chance.
    [JsonProperty("F"), ValidateExists("Upgrades", allowEmpty: true)] public string Force { get; set; } = "";
    // Ids in any form that chance leaves out.
    [JsonProperty("E")] public string Exclude { get; set; } = "";
}

/// <summary>The price of lifting a renovation above its normal end.</summary>
public sealed class UpgradeMasteryEconomyData
{
    [JsonProperty("ML"), ValidateUnique] public int MasteryLevel { get; set; }
    [JsonProperty("P")] public int Price { get; set; }
    [JsonProperty("B")] public int LevelBoost { get; set; }
}
