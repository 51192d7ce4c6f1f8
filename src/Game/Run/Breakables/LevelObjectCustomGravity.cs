namespace Drovane.Run.Breakables;

/// <summary>Lets a thing fall until it lies on something.</summary>
public sealed class LevelObjectCustomGravity : Component
{
    private Collider _collider = null!;

    [Authored("Upward speed gained each second; negative falls.")] public float Gravity { get; init; } = -30f;

    [Authored("Times this.")] public float FallMultiplier { get; init; } = 1f;

    [Authored("How far below its lower corners it looks for ground.")] public float GroundedRaycastLength { get; init; } = 1f;

    [Authored("What holds it up.")] public LayerMask GroundedLayerMask { get; init; }

    [Authored("Falls for ever.")] public bool DisableGroundedCheck { get; init; }

    public bool Grounded { get; private set; }

    public Vector2 Speed { get; private set; }

    protected override void OnCreated() => _collider = Require<Collider>();

    protected override void OnUpdate(float seconds)
    {
        if (!DisableGroundedCheck)
            Grounded = IsOnGround();
        if (Grounded)
            return;

        Speed += new Vector2(0f, Gravity * FallMultiplier * seconds);
        Position += Object.Right * (Speed.X * seconds) + Object.Up * (Speed.Y * seconds);
    }

    private bool IsOnGround()
    {
        var bounds = _collider.Bounds;
        return Physics.Ray(bounds.Min, -Vector2.UnitY, GroundedRaycastLength, GroundedLayerMask, out _)
            || Physics.Ray(new(bounds.Right, bounds.Bottom), -Vector2.UnitY, GroundedRaycastLength, GroundedLayerMask, out _);
    }
}
