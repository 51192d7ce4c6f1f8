using Drovane.Model;
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A pet. Lists that rise with stars start at no star.</summary>
public sealed class PetCharacterData : IStarredData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("AA")] public string AssetAddress { get; set; } = "";
    // Random paw prints are of this pet only for players who have it.
    [JsonProperty("DOIYO")] public bool DropOnlyIfYouOwn { get; set; }
    [JsonProperty("DNDCS")] public bool DoNotDropFromCharacterShard { get; set; }

    [JsonProperty("BD")] public List<int> BaseDamage { get; set; } = [];
    // For each level, in tenths.
    [JsonProperty("DG")] public List<int> DamageGain { get; set; } = [];
    // Given to heroes at the 5th, 7th and 9th star.
    [JsonProperty("HBHP")] public List<int> HeroBaseHitPoints { get; set; } = [];
    // Given to heroes at the 6th, 8th and 10th star.
    [JsonProperty("HBD")] public List<int> HeroBaseDamage { get; set; } = [];
    // A bonus the pet always carries, in hundredths of a percent.
    [JsonProperty("DMT")] public StatModifier.ModifierTypes DamageModifierType { get; set; }
    [JsonProperty("DM")] public int DamageModifier { get; set; }
    [JsonProperty("CC")] public int CriticalChance { get; set; }
    [JsonProperty("CD")] public int CriticalDamage { get; set; }
    // Shots in 1000 seconds.
    [JsonProperty("AS")] public int AttackSpeed { get; set; }

    [JsonProperty("SS")] public int StartStar { get; set; }
    [JsonProperty("CT")] public CurrencyType CurrencyType { get; set; }
    [JsonProperty("SCT")] public CurrencyType SuperCurrencyType { get; set; }
    [JsonProperty("UNS")] public int UnlockShards { get; set; }
    [JsonProperty("UPS")] public List<int> UpgradeShards { get; set; } = [];

    [JsonProperty("P"), ValidateExists("Perks", allowEmpty: true)] public string Perk { get; set; } = "";
    [JsonProperty("SK")] public int SkillTreeId { get; set; }
    // Localisation key.
    [JsonProperty("NA")] public string NotAvailableReason { get; set; } = "";
    [JsonProperty("TI")] public string Tier { get; set; } = "";
}

/// <summary>What it costs any pet to leave this level for the next.</summary>
public sealed class PetCharacterUpgradesData
{
    [JsonProperty("L"), ValidateUnique] public int Level { get; set; }
    [JsonProperty("PRI")] public int Price { get; set; }
    [JsonProperty("T")] public int Treats { get; set; }
    [JsonProperty("PRO")] public int Promotion { get; set; }
    [JsonProperty("PL")] public int PetLevel { get; set; }
    [JsonProperty("PE")] public StatModifier.ModifierTypes PromoEffect { get; set; }
    [JsonProperty("PEO")] public StatModifier.OperationTypes PromoEffectOperation { get; set; }
    [JsonProperty("PET")] public StatModifier.TargetTypes PromoEffectTarget { get; set; }
    [JsonProperty("PEV")] public int PromoEffectValue { get; set; }
}

/// <summary>A lasting bonus that a pet gets at a certain level.</summary>
public sealed class PetCharacterPromotionData
{
    [ValidateExists("PetCharacters")] public string Id { get; set; } = "";
    [JsonProperty("L")] public int Level { get; set; }
    // 0: no promotion at this level.
    [JsonProperty("M")] public int Materials { get; set; }
    [JsonProperty("E")] public StatModifier.ModifierTypes Effect { get; set; }
    [JsonProperty("EO")] public StatModifier.OperationTypes EffectOperation { get; set; }
    [JsonProperty("ET")] public StatModifier.TargetTypes EffectTarget { get; set; }
    [JsonProperty("EV")] public int EffectValue { get; set; }
    [JsonProperty("AP")] public bool AllPets { get; set; }
}

/// <summary>One skill in a pet's tree.</summary>
public sealed class PetSkillTreeData : ISkillData
{
    public int Id { get; set; }
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("I")] public int Index { get; set; }
    [JsonProperty("EC")] public int RingsCost { get; set; }
    [JsonProperty("SC")] public int SoftCost { get; set; }
    [JsonProperty("S")] public int StarNeeded { get; set; }
    [JsonProperty("PE")] public string PerkEffect { get; set; } = "";
}
