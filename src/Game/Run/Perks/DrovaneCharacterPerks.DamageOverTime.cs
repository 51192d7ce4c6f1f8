using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

// What its attacks set on fire, and how long it burns.
public sealed partial class DrovaneCharacterPerks
{
    /// <summary>Each element as this fighter has it without any perk. Null for those who set nothing on fire.</summary>
    public Dictionary<DamageOverTimeType, DamageOverTimeProperties>? DotStatusEffects { get; set; }

    /// <summary>What perks add to an element, all of them together.</summary>
    public Dictionary<DamageOverTimeType, DamageOverTimeProperties> DotPerks { get; } = [];

    /// <summary>More damage a tick from other sources.</summary>
    public Dictionary<DamageOverTimeType, int> DotSpecialDamageModifiers { get; } = [];

    /// <summary>The elements that its shots set on fire, one entry each, everything added.</summary>
    public List<DamageOverTimeProperties> DamageOverTimePerks { get; } = [];

    /// <summary>What is left where an enemy dies, one entry for each element.</summary>
    public List<AreaDamageOverTimeProperties> AreaDamageOverTimePerks { get; } = [];

    public ShockProperties ShockOverTimePerk { get; set; }

    public int SlowOverTimeSlowdownPercent { get; set; }

    /// <summary>Elements that heal it instead, by hundredths of a percent of their damage.</summary>
    public Dictionary<DamageOverTimeType, int> HealOnDamageOverTime { get; } = [];

    /// <summary>What burns on itself can burn, one for each element.</summary>
    public List<DamageOverTime> DamageOverTimes { get; } = [];

    /// <summary>How an element burns that this fighter sets on fire. Nothing, and logged, for one that it can't.</summary>
    public DamageOverTimeProperties GetDamageOverTimeProperties(DamageOverTimeType type)
    {
        foreach (var properties in DamageOverTimePerks)
            if (properties.Type == type)
                return properties;

        if (DotStatusEffects is null)
            S.Log.Error("Can't Get DOT Properties! DOT Status Effect list is not initialized!");
        else if (DotStatusEffects.TryGetValue(type, out var effect))
            return effect with { Damage = effect.Damage + DotSpecialDamageModifiers.GetValueOrDefault(type) };
        else
            S.Log.Error($"Can't Get DOT Properties! Missing DOT Status Effect for DOT Type={type}");
        return DamageOverTimeProperties.None;
    }
}
