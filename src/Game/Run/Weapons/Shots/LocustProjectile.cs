namespace Drovane.Run.Weapons;

/// <summary>Circles its owner and bites whoever is in its way. No perk of the owner changes it.</summary>
public sealed class LocustProjectile : DrovaneProjectile
{
    public override ProjectileKind Kind => ProjectileKind.Locust;

    protected override void DetectTarget() => HomingTarget = OwnerCharacter;

    protected override void UpdateFollowTarget(Vector2 way, float mostRadians) => base.UpdateFollowTarget(Unsettle(way), mostRadians);
}
