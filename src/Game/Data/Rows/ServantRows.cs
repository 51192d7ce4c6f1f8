using Drovane.Model;
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A boost from the tea trolley.</summary>
public sealed class AdBoostData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("E")] public List<StatModifier.ModifierTypes> Effects { get; set; } = [];
    [JsonProperty("EO")] public List<StatModifier.OperationTypes> EffectOperations { get; set; } = [];
    [JsonProperty("ET")] public List<StatModifier.TargetTypes> EffectTargets { get; set; } = [];
    // 0 leaves it out, unless all are 0.
    [JsonProperty("W")] public int Weight { get; set; }
    // Value of every effect, by world.
    [JsonProperty("WE")] public List<int> WorldEffects { get; set; } = [];
}

/// <summary>What may lie under a loose floorboard.</summary>
public sealed class HiddenTreasureData
{
    // A reward box, "HTPerk" for a perk or "HTPerkHeal" for health.
    [ValidateUnique] public string Id { get; set; } = "";
    // 0 leaves it out, unless all are 0.
    [JsonProperty("W")] public int Weight { get; set; }
    // By world.
    [JsonProperty("A")] public List<int> Amounts { get; set; } = [];
}

/// <summary>One of the two goods of a merchant offer.</summary>
public sealed class MerchantContentData
{
    [JsonProperty("MID")] public string MerchantId { get; set; } = "";
    // "Any" and "ComponentAny" leave the slot to chance.
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("MINA")] public int MinAmount { get; set; }
    [JsonProperty("MAXA")] public int MaxAmount { get; set; }
    [JsonProperty("C")] public CurrencyType Currency { get; set; }
    [JsonProperty("PC")] public int PerkChance { get; set; }
}

/// <summary>What the merchant asks for one item.</summary>
public sealed class MerchantPriceData
{
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("P")] public int PricePerItem { get; set; }
    [JsonProperty("C")] public CurrencyType Currency { get; set; }
}
