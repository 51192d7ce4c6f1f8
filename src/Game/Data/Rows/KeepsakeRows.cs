/*
 * Holds souvenirs and the sets they form as plain rows read from JSON under short keys, where a
 * set refers to its members by id and a row of either kind carries a single bonus.
 */
using Drovane.Model;
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A souvenir with a lasting bonus.</summary>
public sealed class KeepsakesData
{
    /// <summary>
    /// Has no short key, so renaming the property also changes the key that is read.
    /// </summary>
    [ValidateUnique] public string Id { get; set; } = "";
    /// <summary>
    /// Effect, operation, target and value describe one bonus together, so change them as a group.
    /// </summary>
    [JsonProperty("BE")] public StatModifier.ModifierTypes BonusEffect { get; set; }
    [JsonProperty("BEO")] public StatModifier.OperationTypes BonusEffectOperation { get; set; }
    [JsonProperty("BET")] public StatModifier.TargetTypes BonusEffectTarget { get; set; }
    // For each level.
    [JsonProperty("BEV")] public int BonusEffectValue { get; set; }
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("CT")] public CurrencyType CurrencyType { get; set; }
    [JsonProperty("TI")] public string Tier { get; set; } = "";
    [JsonProperty("UNF")] public int UnlockFragments { get; set; }
    /// <summary>
    /// Stays an empty list when the key is absent, so check the count before indexing.
    /// </summary>
    [JsonProperty("UPF")] public List<int> UpgradeFragments { get; set; } = [];
}

/// <summary>Souvenirs that give one more bonus together.</summary>
public sealed class KeepsakeSetData
{
    [ValidateUnique] public string Id { get; set; } = "";
    /// <summary>
    /// Ids from the Keepsakes table: renaming a souvenir there means renaming it here too.
    /// </summary>
    [JsonProperty("KS"), ValidateExists("Keepsakes", allowEmpty: true)] public List<string> Keepsakes { get; set; } = [];
    [JsonProperty("BE")] public StatModifier.ModifierTypes BonusEffect { get; set; }
    [JsonProperty("BEO")] public StatModifier.OperationTypes BonusEffectOperation { get; set; }
    [JsonProperty("BET")] public StatModifier.TargetTypes BonusEffectTarget { get; set; }
    [JsonProperty("BEV")] public int BonusEffectValue { get; set; }
    [JsonProperty("R")] public int Rarity { get; set; }
}
