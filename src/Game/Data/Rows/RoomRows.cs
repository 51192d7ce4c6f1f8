using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A room layout and the lists it can be drawn from.</summary>
public sealed class LevelData
{
    public string Id { get; set; } = "";
    [JsonProperty("A")] public string AssetAddress { get; set; } = "";
    [JsonProperty("W")] public int WorldId { get; set; }
    // "Start" and "Angel" have a meaning of their own.
    [JsonProperty("LB")] public string LevelBucket { get; set; } = "";
    [JsonProperty("TB")] public string TowerBucket { get; set; } = "";
    [JsonProperty("SRBU")] public string SpeedRunBucket { get; set; } = "";
    [JsonProperty("WC")] public int WaveCount { get; set; }
    // Seconds after which the next wave comes anyway.
    [JsonProperty("WD")] public int WaveDuration { get; set; }
}

/// <summary>How much a hazard hurts. The values for single modes count when above 0.</summary>
public sealed class LevelObjectData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("D"), ValidateNotEmpty] public int Damage { get; set; }
    [JsonProperty("TWD")] public int TowerDamage { get; set; }
    [JsonProperty("ETD")] public int ElementalTowerDamage { get; set; }
    [JsonProperty("LED")] public int LiveEventDamage { get; set; }
    [JsonProperty("TRD")] public int TrialDamage { get; set; }
}

/// <summary>One room of a world's run: where its layout is drawn from, what it pays, how strong the staff is.</summary>
public sealed class RoomConfigurationData
{
    [JsonProperty("W")] public int WorldId { get; set; }
    [JsonProperty("R")] public int RoomNumber { get; set; }
    [JsonProperty("LB")] public string LevelBucket { get; set; } = "";
    [JsonProperty("CXPMIN")] public int CoreXpMin { get; set; }
    [JsonProperty("CXPMAX")] public int CoreXpMax { get; set; }
    [JsonProperty("PXPMIN")] public int PlayerXpMin { get; set; }
    [JsonProperty("PXPMAX")] public int PlayerXpMax { get; set; }
    [JsonProperty("SMin")] public int SoftCurrencyMin { get; set; }
    [JsonProperty("SMax")] public int SoftCurrencyMax { get; set; }
    [JsonProperty("G"), ValidateReward(allowEmpty: true)] public List<string> GachaBoxId { get; set; } = [];
    // Share of players who came this far.
    [JsonProperty("PR")] public int PercentileReached { get; set; }
    // Hundredths of a percent.
    [JsonProperty("EHPI")] public int EnemyHpIncrease { get; set; }
    [JsonProperty("EDI")] public int EnemyDamageIncrease { get; set; }
}

/// <summary>An enemy before world, room and event make it stronger.</summary>
public sealed class EnemyData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("BHP")] public int BaseHitPoints { get; set; }
    [JsonProperty("BPD")] public int BaseProjectileDamage { get; set; }
    [JsonProperty("BML")] public int BaseMeleeDamage { get; set; }
    [JsonProperty("TT")] public List<StatModifier.TargetTypes> TargetTypes { get; set; } = [];
    [JsonProperty("G"), ValidateReward(allowEmpty: true)] public string GachaBoxId { get; set; } = "";
}

/// <summary>A rare guest that may join the enemies of a room.</summary>
public sealed class RandomEncounterData
{
    [ValidateUnique] public string Id { get; set; } = "";
    // Hundredths of a percent.
    [JsonProperty("P")] public int Probability { get; set; }
    // One guest for the room instead of one for each spawner.
    [JsonProperty("U")] public bool IsUniformInLevel { get; set; }
    [JsonProperty("SSR")] public bool SaveStateOnReload { get; set; }
    [JsonProperty("E"), ValidateExists("Enemies")] public List<string> Enemies { get; set; } = [];
}
