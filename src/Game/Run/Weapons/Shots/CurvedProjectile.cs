namespace Drovane.Run.Weapons;

/// <summary>Flies an arc.</summary>
public sealed class CurvedProjectile : DrovaneProjectile
{
    [Authored("Degrees a second, counter-clockwise.")] public float Curvature { get; init; } = 1f;

    protected override void Movement(float seconds)
    {
        SetDirection(UtilsMath.Rotate(Direction, Curvature * seconds));
        base.Movement(seconds);
    }
}
