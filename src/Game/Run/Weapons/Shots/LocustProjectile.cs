namespace Drovane.Run.Weapons;

/// <summary>A locust: no perk of its owner changes it, and its bite feeds that owner.</summary>
public sealed class LocustProjectile : DrovaneProjectile
{
    public override ProjectileKind Kind => ProjectileKind.Locust;
}
