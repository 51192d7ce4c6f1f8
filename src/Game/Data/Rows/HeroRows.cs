using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A hero. Lists that rise with stars start at no star.</summary>
public sealed class CharacterData : IStarredData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("AA")] public string AssetAddress { get; set; } = "";
    // Random portrait pieces are of this hero only for players who have them.
    [JsonProperty("DOIYO")] public bool DropOnlyIfYouOwn { get; set; }
    [JsonProperty("DNDCS")] public bool DoNotDropFromCharacterShard { get; set; }

    [JsonProperty("BHP")] public List<int> BaseHitPoints { get; set; } = [];
    [JsonProperty("BD")] public List<int> BaseDamage { get; set; } = [];
    // For each level, in tenths.
    [JsonProperty("DG")] public List<int> DamageGain { get; set; } = [];
    // For each level.
    [JsonProperty("HPG")] public List<int> HPGain { get; set; } = [];
    // Hundredths of a percent.
    [JsonProperty("CC")] public int CriticalChance { get; set; }
    [JsonProperty("CD")] public int CriticalDamage { get; set; }

    [JsonProperty("SS")] public int StartStar { get; set; }
    [JsonProperty("CT")] public CurrencyType CurrencyType { get; set; }
    [JsonProperty("SCT")] public CurrencyType SuperCurrencyType { get; set; }
    [JsonProperty("UNS")] public int UnlockShards { get; set; }
    // For the next star, by stars held; the last entry counts for all further ones.
    [JsonProperty("UPS")] public List<int> UpgradeShards { get; set; } = [];

    [JsonProperty("P"), ValidateExists("Perks", allowEmpty: true)] public string Perk { get; set; } = "";
    [JsonProperty("E")] public ElementalTypes ElementalType { get; set; }
    [JsonProperty("SK")] public int SkillTreeId { get; set; }
    // Localisation key.
    [JsonProperty("NA")] public string NotAvailableReason { get; set; } = "";
    [JsonProperty("TI")] public string Tier { get; set; } = "";
}

/// <summary>What it costs any hero to leave this level for the next.</summary>
public sealed class CharacterUpgradesData
{
    [JsonProperty("L"), ValidateUnique] public int Level { get; set; }
    [JsonProperty("PRI")] public int Price { get; set; }
    [JsonProperty("M")] public int Materials { get; set; }
    [JsonProperty("PRO")] public int Promotion { get; set; }
    [JsonProperty("PL")] public int PlayerLevel { get; set; }
    [JsonProperty("PE")] public StatModifier.ModifierTypes PromoEffect { get; set; }
    [JsonProperty("PEO")] public StatModifier.OperationTypes PromoEffectOperation { get; set; }
    [JsonProperty("PET")] public StatModifier.TargetTypes PromoEffectTarget { get; set; }
    [JsonProperty("PEV")] public int PromoEffectValue { get; set; }
}

/// <summary>A reference: a lasting bonus that a hero gets at a certain level.</summary>
public sealed class CharacterPromotionData
{
    [ValidateExists("Characters")] public string Id { get; set; } = "";
    [JsonProperty("L")] public int Level { get; set; }
    // 0: no promotion at this level.
    [JsonProperty("M")] public int Materials { get; set; }
    [JsonProperty("E")] public StatModifier.ModifierTypes Effect { get; set; }
    [JsonProperty("EO")] public StatModifier.OperationTypes EffectOperation { get; set; }
    [JsonProperty("ET")] public StatModifier.TargetTypes EffectTarget { get; set; }
    [JsonProperty("EV")] public int EffectValue { get; set; }
    [JsonProperty("AH")] public bool AllHeroes { get; set; }
}

/// <summary>An outfit for a hero or a weapon.</summary>
public sealed class SkinData
{
    [JsonProperty("T")] public SkinType Type { get; set; }
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("O"), ValidateSkinOwner] public string Owner { get; set; } = "";
    [JsonProperty("R")] public int Rarity { get; set; }
    // "Bp", "Offer", "Elemental", "Loot", "Tower" or another word of "Skin.Where.".
    [JsonProperty("W")] public string Where { get; set; } = "";
    [JsonProperty("WI")] public string WhereInfo { get; set; } = "";
    [JsonProperty("S")] public string Start { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    // Never found by chance.
    [JsonProperty("MD")] public bool ManualDrop { get; set; }
}

/// <summary>What each owned outfit of a rarity adds. Keys are wearer kind and bonus kind in one word: "CharacterHealth".</summary>
public sealed class SkinBoostData
{
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("E")] public Dictionary<string, int> Effect { get; set; } = [];
}

/// <summary>One skill in a hero's tree.</summary>
public sealed class SkillTreeData : ISkillData
{
    public int Id { get; set; }
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("I")] public int Index { get; set; }
    [JsonProperty("AH")] public bool AllHeroes { get; set; }
    [JsonProperty("EC")] public int RingsCost { get; set; }
    [JsonProperty("SC")] public int SoftCost { get; set; }
    [JsonProperty("S")] public int StarNeeded { get; set; }
    [JsonProperty("E")] public string Effect { get; set; } = "";
    // "Percent": Value1 is a whole percent. "Latest": counts as the latest skill learned. For damage: the targets.
    [JsonProperty("P")] public string Param { get; set; } = "";
    [JsonProperty("V1")] public int Value1 { get; set; }
    [JsonProperty("V2")] public int Value2 { get; set; }
}
