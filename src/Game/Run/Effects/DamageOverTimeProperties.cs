namespace Drovane.Run.Effects;

// The elements that burn on, and their numbers. Damage is for one tick, chances are hundredths of a percent, times seconds.

public enum DamageOverTimeType
{
    None = 0,
    Poison = 1,
    Fire = 2,
    Venom = 3,
    Count = 4,
    Electric = 5,
    Entropy = 6,
    Ice = 7,
}

public readonly record struct DamageOverTimeProperties(int Ticks, int Damage, float TickInterval, DamageOverTimeType Type,
    bool Contagious = false)
{
    public const int InfiniteTicks = -1;

    public static DamageOverTimeProperties None => default;
}

/// <summary>How electricity stuns.</summary>
public readonly record struct ShockProperties(int StunChance, float StunDuration);

/// <summary>What is left where an enemy died.</summary>
public readonly record struct AreaDamageOverTimeProperties(DamageOverTimeType Type, float Radius);

/// <summary>An element and what only some have: ice slows, electricity stuns, entropy reaches others.</summary>
/// <param name="Burning">How it burns.</param>
/// <param name="SlowdownPercent">Speed that is left.</param>
/// <param name="Shock">How it stuns.</param>
/// <param name="NearbyDamage">What a tick does to those nearby.</param>
/// <param name="NearbyRadius">How near that is.</param>
public readonly record struct StatusEffect(
    DamageOverTimeProperties Burning, int SlowdownPercent = 0, ShockProperties Shock = default, int NearbyDamage = 0,
        float NearbyRadius = 0f);
