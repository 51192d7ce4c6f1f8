namespace Drovane.Run.Weapons;

// How shots go on after a hit. Reductions are hundredths of a percent, negative for less damage.

/// <summary>From one target to the next.</summary>
public readonly record struct BouncingShotProperties(float Radius, int MaxBounces, int DamageReductionPercentage, bool PreventBounceBack);

/// <summary>Off the walls. A boomerang comes back instead.</summary>
public readonly record struct RicochetProperties(int MaxBounces, int DamageReductionPercentage, bool IsBoomerang);
