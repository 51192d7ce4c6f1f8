namespace Drovane.Kit;

/// <summary>
/// Turns a weapon to where it is aimed. A weapon that looks to the left shoots against its right axis, so straight ahead is 0° on both
/// sides.
/// </summary>
public class WeaponAim : Component
{
    private Character? _owner;

    /// <summary>Degrees by which the weapon is turned.</summary>
    public float CurrentAngle => Straighten(Rotation);

    /// <summary>Degrees above the way its owner faces.</summary>
    public float CurrentAngleRelative => IsFacingRight ? CurrentAngle : -CurrentAngle;

    public float CurrentAngleRelativeToParent => Straighten(Rotation - (Object.Parent?.Rotation ?? 0f));

    public float CurrentAngleRelativeToParentRelative => IsFacingRight ? CurrentAngleRelativeToParent : -CurrentAngleRelativeToParent;

    private bool IsFacingRight => (_owner = _owner.OrNull() ?? GetAbove<Character>()) is not { IsFacingRight: false };

    /// <summary>To be called in every frame in which the weapon shall point there, since it turns round with its fighter.</summary>
    public void SetCurrentAim(Vector2 aim)
    {
        if (aim == Vector2.Zero || !Enabled)
            return;

        if (!IsFacingRight)
            aim = -aim;
        Rotation = MathF.Atan2(aim.Y, aim.X) * (180f / MathF.PI);
    }

    private static float Straighten(float degrees) => MathF.IEEERemainder(degrees, 360f);
}
