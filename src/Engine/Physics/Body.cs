namespace Drovane.Engine;

/// <summary>Lets an object fall, slide and bounce: props, casings, crates to push. It moves by casts of its solid box or circle.</summary>
[Order(90)]
public sealed class Body : Component
{
    // Stops this short of what it meets, so that the next cast does not begin inside.
    private const float Gap = 0.002f;
    private const int MostTurns = 3;

    // Slower than this it lies still instead of hopping on.
    private const float LeastBounce = 1.5f;

    private Collider? _collider;
    private SceneObject? _ground;
    private Vector2 _groundAt;

    [Authored("Units a second.")] public Vector2 Velocity { get; set; }

    [Authored("Degrees a second.")] public float Spin { get; set; }

    [Authored("Upward speed gained each second; negative falls.")] public float Gravity { get; set; } = -30f;

    [Authored("Follows its velocity whatever is in the way.")] public bool Kinematic { get; set; }

    [Authored("Part of the speed kept after hitting something.")] public float Bounce { get; set; }

    [Authored("How hard the ground brakes it: 1 stops it as fast as gravity would.")] public float Friction { get; set; } = 0.6f;

    /// <summary>Something solid holds it up.</summary>
    public bool IsResting => _ground.Exists();

    public void Push(Vector2 impulse)
    {
        if (!Kinematic)
            Velocity += impulse;
    }

    protected override void OnCreated() => _collider = Get<Collider>();

    protected override void OnEnabled() => _ground = null;

    // Every frame, not every physics step, so that what is pushed keeps pace with whoever pushes.
    protected override void OnUpdate(float seconds)
    {
        if (seconds <= 0f)
            return;

        if (Spin != 0f)
            Rotation += Spin * seconds;
        if (Kinematic)
        {
            Position += Velocity * seconds;
            return;
        }

        RideGround();
        var before = Velocity;
        Velocity += new Vector2(0f, Gravity * seconds);
        if (_ground is not null)
            Brake(MathF.Abs(Gravity) * Friction * seconds);
        _ground = null;
        Move((before + Velocity) / 2f * seconds);
    }

    private void RideGround()
    {
        if (_ground.Exists() && _ground.Position != _groundAt)
            Position += _ground.Position - _groundAt;
    }

    private void Brake(float by)
    {
        var speed = MathF.Abs(Velocity.X);
        Velocity = Velocity with { X = speed <= by ? 0f : Velocity.X - MathF.Sign(Velocity.X) * by };
    }

    // What is left of the way after a hit goes on along the surface.
    private void Move(Vector2 way)
    {
        for (var turn = 0; turn < MostTurns && way != Vector2.Zero; turn++)
        {
            if (!Meets(way, out var hit))
            {
                Position += way;
                return;
            }

            Position += Vector2.Normalize(way) * MathF.Max(hit.Distance - Gap, 0f);
            way *= 1f - hit.Fraction;
            way -= hit.Normal * MathF.Min(Vector2.Dot(way, hit.Normal), 0f);
            Hit(hit);
        }
    }

    private void Hit(in Hit hit)
    {
        var into = -Vector2.Dot(Velocity, hit.Normal);
        if (into > 0f)
            Velocity += hit.Normal * (into > LeastBounce ? into * (1f + Bounce) : into);
        if (hit.Normal.Y > 0.5f && Velocity.Y <= 0.01f)
            (_ground, _groundAt) = (hit.Object, hit.Object.Position);
    }

    private bool Meets(Vector2 way, out Hit hit)
    {
        hit = default;
        if (_collider is null)
            return false;

        var mask = Layers.Touches(Object.Layer);
        var length = way.Length() + Gap;
        var bounds = _collider.Bounds;
        return _collider is CircleCollider
            ? Physics.Cast(bounds.Center, way, length, bounds.Width / 2f, mask, out hit, solids: true, but: Object)
            : Physics.CastBox(bounds.Center, bounds.Size, 0f, way, length, mask, out hit, solids: true, but: Object);
    }
}
