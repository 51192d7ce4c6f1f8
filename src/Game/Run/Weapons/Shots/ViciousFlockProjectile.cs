namespace Drovane.Run.Weapons;

/// <summary>A crow: no perk of its owner changes it, and it hurts as much as it is told.</summary>
public sealed class ViciousFlockProjectile : DrovaneProjectile
{
    public override ProjectileKind Kind => ProjectileKind.ViciousFlock;
}
