namespace Drovane.Kit;

/// <summary>Turns a weapon to where its owner aims.</summary>
[Order(10)]
public class WeaponAim : Component
{
    private Vector2? _aim;

    /// <summary>Degrees by which the weapon is turned. Its shots leave along its right axis, negated while the owner faces left.</summary>
    public float CurrentAngle => Rotation;

    /// <summary>Elevation above the way the owner faces, −90 to 90.</summary>
    public float CurrentAngleRelative { get; private set; }

    private bool IsOwnerFacingRight => GetAbove<Character>()?.IsFacingRight ?? true;

    /// <summary>Holds for this frame.</summary>
    public void SetCurrentAim(Vector2 aim) => _aim = aim;

    protected override void OnUpdate(float seconds)
    {
        if (_aim is not { } aim || aim == Vector2.Zero)
            return;

        _aim = null;
        var isRight = IsOwnerFacingRight;
        CurrentAngleRelative = Math.Clamp(Degrees(aim.Y, isRight ? aim.X : -aim.X), -90f, 90f);
        Rotation = isRight ? Degrees(aim.Y, aim.X) : Degrees(-aim.Y, -aim.X);
    }

    private static float Degrees(float y, float x) => MathF.Atan2(y, x) * (180f / MathF.PI);
}
