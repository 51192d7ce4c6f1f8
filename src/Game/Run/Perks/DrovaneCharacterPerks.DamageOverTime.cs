using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

// Damage over time that its attacks cause: fire, poison, electricity.
public sealed partial class DrovaneCharacterPerks
{
    private static readonly DamageOverTimeType[] HeroElements =
    [
        DamageOverTimeType.Fire, DamageOverTimeType.Poison, DamageOverTimeType.Ice, DamageOverTimeType.Electric,
        DamageOverTimeType.Venom, DamageOverTimeType.Entropy,
    ];

    private Dictionary<DamageOverTimeType, Element>? _elements;
    private int _slowdownOfPerks;

    /// <summary>The elements that its shots set on fire.</summary>
    public List<DamageOverTimeType> DamageOverTimePerks { get; } = [];

    /// <summary>What is left where an enemy dies, one entry for each element.</summary>
    public List<AreaDamageOverTimeProperties> AreaDamageOverTimePerks { get; } = [];

    /// <summary>Elements that heal it instead, by hundredths of a percent of their damage.</summary>
    public Dictionary<DamageOverTimeType, int> HealOnDamageOverTime { get; } = [];

    /// <summary>What burns on itself can burn, one for each element.</summary>
    public List<DamageOverTime> DamageOverTimes { get; } = [];

    /// <summary>How its electricity stuns.</summary>
    public ShockProperties ShockOverTimePerk => Elements.GetValueOrDefault(DamageOverTimeType.Electric)?.Effect.Shock ?? default;

    /// <summary>Speed that its ice leaves.</summary>
    public int SlowOverTimeSlowdownPercent => Elements.TryGetValue(DamageOverTimeType.Ice, out var ice)
        ? Math.Max(ice.Effect.SlowdownPercent + _slowdownOfPerks, 1)
        : 0;

    // From the run: a pet gets its perks before it knows its own damage.
    private int PetBaseDamage => (Character.IsHostileToPlayer ? Run?.EnemyPlayerPetBaseDamage : Run?.PetBaseDamage) ?? 0;

    // Not in the constructor: the role of some fighters is settled after it. Only heroes and their pets set others on fire.
    private Dictionary<DamageOverTimeType, Element> Elements => _elements ??= Character switch
    {
        { IsHero: true } => HeroElements.ToDictionary(type => type, type => new Element(PerkStatusEffects.Get(type, Character))),
        { IsCombatPet: true } => HeroElements[..4].ToDictionary(type => type,
            type => new Element(PerkStatusEffects.GetForPet(type, PetBaseDamage))),
        _ => [],
    };

    /// <summary>How an element burns that this fighter sets on fire. Nothing, and logged, for one that it can't.</summary>
    public DamageOverTimeProperties GetDamageOverTimeProperties(DamageOverTimeType type)
    {
        if (Elements.TryGetValue(type, out var element))
            return element.Effect.Burning with
            {
                Damage = element.Effect.Burning.Damage + element.ExtraDamage,
                Contagious = element.PerkCount > 1 && type is DamageOverTimeType.Poison or DamageOverTimeType.Fire,
            };

        S.Log.Error($"Can't Get DOT Properties! Missing DOT Status Effect for DOT Type={type}");
        return DamageOverTimeProperties.None;
    }

    /// <summary>Its shots set others on fire. A second time the fire is stronger, and some fires then spread.</summary>
    public void AddDamageOverTimePerk(DamageOverTimeType type, int damage)
    {
        if (!Elements.TryGetValue(type, out var element))
        {
            S.Log.Error($"Can't update DOT Perks! Missing DOT Status Effect for DOT Type={type}");
            return;
        }

        element.ExtraDamage += damage;
        if (element.PerkCount++ == 0)
            DamageOverTimePerks.Add(type);
    }

    public void AddIceDamageOverTimePerk(int damage, int slowdownPercent)
    {
        AddDamageOverTimePerk(DamageOverTimeType.Ice, damage);
        _slowdownOfPerks += slowdownPercent;
    }

    /// <summary>An element burns hotter, wherever it comes from.</summary>
    public void AddSpecialDamageOverTime(DamageOverTimeType type, int damage)
    {
        if (Elements.TryGetValue(type, out var element))
            element.ExtraDamage += damage;
    }

    /// <summary>The enemies it beats set their neighbours on fire.</summary>
    public void AddAreaDamageOverTimePerk(DamageOverTimeType type, int damage, float radius)
    {
        AddSpecialDamageOverTime(type, damage);
        if (!AreaDamageOverTimePerks.Exists(area => area.Type == type))
            AreaDamageOverTimePerks.Add(new(type, radius));
        AddDeathPerk(Character.OnDeathAreaDamageOverTime);
    }

    private sealed class Element(StatusEffect effect)
    {
        public StatusEffect Effect { get; } = effect;

        public int ExtraDamage { get; set; }

        public int PerkCount { get; set; }
    }
}
