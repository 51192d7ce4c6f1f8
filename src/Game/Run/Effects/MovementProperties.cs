namespace Drovane.Run.Effects;

// What stops fighters, and what makes them faster. Percentages are hundredths of a percent, times seconds.

/// <summary>Frozen by a number of shots, or by luck.</summary>
public readonly record struct FreezeShotCharacterProperties(int ShotsRequired, float Duration, float CoolDown, int Damage,
    int ShotRandomChance);

/// <summary>Frozen at once.</summary>
public readonly record struct FreezeOverTimeProperties(float Duration, int DamageOnFreeze);

/// <summary>A continuous boost may begin anew while it runs.</summary>
public readonly record struct SpeedUpCharacterProperties(bool IsContinuous, int Percentage, float Duration, float CoolDown);
