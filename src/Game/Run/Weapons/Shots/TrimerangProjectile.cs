namespace Drovane.Run.Weapons;

/// <summary>Thrown now and then by a perk. No other perk changes it.</summary>
public sealed class TrimerangProjectile : HomingProjectile
{
    public override ProjectileKind Kind => ProjectileKind.Trimerang;
}
