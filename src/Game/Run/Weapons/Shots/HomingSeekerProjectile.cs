namespace Drovane.Run.Weapons;

/// <summary>Keeps to whom it was fired at, from any distance, for as long as a ray reaches them.</summary>
public sealed class HomingSeekerProjectile : HomingProjectile
{
    protected override void DetectTarget()
    {
        if (IsGuided || !IsLockHeld())
            base.DetectTarget();
    }

    private bool IsLockHeld() => HomingTarget.OrNull() is { Object.ActiveInScene: true } target
        && Physics.Ray(Eyes, target.Position - Position, Vector2.Distance(target.Position, Position), SoughtLayers, out _);
}
