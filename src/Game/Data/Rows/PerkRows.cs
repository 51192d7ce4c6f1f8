using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A perk of a hero or a pet.</summary>
public sealed class PerksData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("TY")] public string Type { get; set; } = "";
    [JsonProperty("OL")] public int OrderInList { get; set; }
    [JsonProperty("B")] public string Bucket { get; set; } = "";
    // "Super": the stronger form of the perk whose id follows the word "Super" in its own.
    [JsonProperty("CA")] public string Category { get; set; } = "";
    [JsonProperty("D"), ValidateExists("Perks", allowEmpty: true)] public List<string> Dependencies { get; set; } = [];
    [JsonProperty("U")] public int UnlockedAtWorld { get; set; }
    // Offered only to players who own it.
    [JsonProperty("IL")] public bool InventoryLocked { get; set; }
    // Copies in one run; 0 is never offered.
    [JsonProperty("MA")] public int MaxAmount { get; set; }
    // Otherwise it acts once and is gone.
    [JsonProperty("P")] public bool Permanent { get; set; }
    [JsonProperty("LU")] public bool LevelUp { get; set; }
    [JsonProperty("A")] public bool Angel { get; set; }
    [JsonProperty("DE")] public bool Devil { get; set; }
    [JsonProperty("GV")] public int GambitValue { get; set; }
    // "A" is the good plate of the Twins, "B" the bad one.
    [JsonProperty("GB")] public string GambitBucket { get; set; } = "";
    [JsonProperty("E")] public string Effect { get; set; } = "";
    [JsonProperty("ES")] public List<int> EffectsStats { get; set; } = [];
}

/// <summary>How often a perk is offered. Perks without a row weigh 1.</summary>
public sealed class PerksProbabilitiesData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("T")] public string Tag { get; set; } = "";
    // Takes the place of the weight once a perk with the same tag is held.
    [JsonProperty("TW")] public int TaggedWeight { get; set; }
    // Key 0 is for all worlds without a key of their own.
    [JsonProperty("WW")] public Dictionary<int, int> WorldWeights { get; set; } = [];
}
