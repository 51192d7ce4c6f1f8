using Drovane.Model;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>An old world with odd rules.</summary>
public sealed class TrialData
{
    [JsonProperty("W")] public int WorldId { get; set; }
    [JsonProperty("D")] public int Difficulty { get; set; }
    // Hundredths of a percent; below 0 makes it easier.
    [JsonProperty("ED")] public int EnemyDamageModifier { get; set; }
    [JsonProperty("EH")] public int EnemyHealthModifier { get; set; }
    [JsonProperty("GM")] public List<string> GameplayModifiers { get; set; } = [];
    [JsonProperty("R")] public string Reward { get; set; } = "";
}

/// <summary>A folly: a castle that lets in heroes of one element.</summary>
public sealed class ElementalTowerData
{
    [ValidateUnique] public int Id { get; set; }
    [JsonProperty("F")] public int Floors { get; set; }
    [JsonProperty("CT")] public CurrencyType CurrencyType { get; set; }
    [JsonProperty("S")] public string StartTime { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    [JsonProperty("RA")] public string RepeatAfter { get; set; } = "";
    [JsonProperty("LD")] public bool LockedByDefault { get; set; }
    // The floors are cut into as many equal parts as this list has entries. So for the rewards.
    [JsonProperty("EC")] public List<int> EnergyCosts { get; set; } = [];
    [JsonProperty("EV")] public ElementalTypes ElementalType { get; set; }
    // Hundredths of a percent.
    [JsonProperty("EHPI")] public int EnemyHpIncrease { get; set; }
    [JsonProperty("EDI")] public int EnemyDamageIncrease { get; set; }
    [JsonProperty("L")] public string Loot { get; set; } = "";
    [JsonProperty("R"), ValidateReward(allowEmpty: true)] public List<string> Rewards { get; set; } = [];
    // Replaces the reward on the last floor of its part.
    [JsonProperty("OR"), ValidateReward(allowEmpty: true)] public List<string> OverrideRewards { get; set; } = [];
    [JsonProperty("G")] public List<string> GachaRules { get; set; } = [];
    [JsonProperty("MR")] public int MaxRingsPerInstance { get; set; }
    [JsonProperty("MS")] public int MaxShardsPerInstance { get; set; }
}

/// <summary>Fits an event to how far the player has come. A row with an id starts a block, rows without one continue it.</summary>
public sealed class DynamicDifficultyData
{
    [JsonProperty("ID")] public string Id { get; set; } = "";
    // Holds from this story world on.
    [JsonProperty("W")] public int CurrentWorld { get; set; }
    // 100 changes nothing.
    [JsonProperty("D")] public int DifficultyMultiplier { get; set; }
    [JsonProperty("S")] public int SoftCurrencyMultiplier { get; set; }
    [JsonProperty("X")] public int PlayerXpMultiplier { get; set; }
    [JsonProperty("G")] public string DynamicGacha { get; set; } = "";
}
