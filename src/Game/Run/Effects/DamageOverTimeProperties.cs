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

public readonly record struct DamageOverTimeProperties(int Ticks, int Damage, float TickInterval, DamageOverTimeType Type, bool Contagious = false)
{
    public const int InfiniteTicks = -1;

    public static DamageOverTimeProperties None => default;
}

/// <summary>How electricity stuns.</summary>
public readonly record struct ShockProperties(int StunChance, float StunDuration);

public readonly record struct ElectricOverTimeProperties(DamageOverTimeProperties DoTProperties, ShockProperties ShockProperties);

public readonly record struct SlowOverTimeProperties(DamageOverTimeProperties DoTProperties, int SlowdownPercent);

/// <summary>What is left where an enemy died.</summary>
public readonly record struct AreaDamageOverTimeProperties(int Damage, DamageOverTimeType Type, float Radius);
