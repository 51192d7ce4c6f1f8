namespace Drovane.Run.Rooms;

/// <summary>Its particles linger the longer, the faster their parent moves, and so become a trail.</summary>
public sealed class ParticleSpeedByParentMapped : Component
{
    private Particles _particles = null!;
    private Vector2 _lastPosition;

    [Authored("Their pace at full speed.")] public float MinSpeed { get; init; } = 0.25f;

    [Authored("Their pace at rest.")] public float MaxSpeed { get; init; } = 2f;

    [Authored("Full speed, in units a second.")] public float MaxParentSpeed { get; init; } = 10f;

    private Vector2 ParentPosition => (Object.Parent ?? Object).Position;

    protected override void OnCreated() => _particles = Require<Particles>();

    protected override void OnEnabled() => _lastPosition = ParentPosition;

    protected override void OnUpdate(float seconds)
    {
        if (seconds <= 0f)
            return;

        var speed = Vector2.Distance(ParentPosition, _lastPosition) / seconds;
        _particles.Pace = float.Lerp(MaxSpeed, MinSpeed, MaxParentSpeed > 0f ? MathF.Min(speed / MaxParentSpeed, 1f) : 0f);
        _lastPosition = ParentPosition;
    }
}
