using Drovane.Model.Progression;
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A piece of gear. Effect, operation, target and value of one bonus stand at the same place in their lists.</summary>
public sealed class EquipmentData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("T")] public EquipmentType Type { get; set; }
    [JsonProperty("DOYYO")] public bool DropOnlyIfYouOwn { get; set; }
    [JsonProperty("P"), ValidateReward(allowEmpty: true)] public List<string> Perks { get; set; } = [];

    [JsonProperty("BE")] public List<StatModifier.ModifierTypes> BaseEffects { get; set; } = [];
    [JsonProperty("BEO")] public List<StatModifier.OperationTypes> BaseEffectOperations { get; set; } = [];
    [JsonProperty("BET")] public List<StatModifier.TargetTypes> BaseEffectTargets { get; set; } = [];
    // The first is replaced by the stats curve.
    [JsonProperty("BEV")] public List<int> BaseEffectValues { get; set; } = [];

    // Gear of rarity 2 has the first three.
    [JsonProperty("RE")] public List<StatModifier.ModifierTypes> RarityEffects { get; set; } = [];
    [JsonProperty("REO")] public List<StatModifier.OperationTypes> RarityEffectOperations { get; set; } = [];
    [JsonProperty("RET")] public List<StatModifier.TargetTypes> RarityEffectTargets { get; set; } = [];
    [JsonProperty("REV")] public List<int> RarityEffectValues { get; set; } = [];

    // Name of the slot whose curve counts instead of the own one.
    [JsonProperty("CSO")] public string CurveStatTypeOverride { get; set; } = "";
    [JsonProperty("TI")] public string Tier { get; set; } = "";
}

/// <summary>How far gear of a rarity can be levelled.</summary>
public sealed class EquipmentRaritesData
{
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("ML")] public int MaxLevel { get; set; }
}

/// <summary>The main value of gear for a slot and a level, one for each rarity.</summary>
public sealed class EquipmentStatsCurveData
{
    [JsonProperty("T")] public EquipmentType Type { get; set; }
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("V")] public List<int> Values { get; set; } = [];
}

/// <summary>What it costs any gear to leave this level for the next.</summary>
public sealed class EquipmentUpgradesData
{
    [JsonProperty("L"), ValidateUnique] public int Level { get; set; }
    [JsonProperty("P")] public int Price { get; set; }
    [JsonProperty("W")] public int Materials { get; set; }
}
