namespace Drovane.Kit;

// One frame, step by step.
public partial class Controller
{
    private const float ImpulseFade = 8f;

    // Pressed together by this share of its size, it counts as crushed.
    private const float CrushShare = 0.2f;

    // What moves further in one frame was put elsewhere.
    private const float MostRide = 2f;

    private const float MostPushSpeed = 3f;

    // Below this a body at rest would tremble.
    private const float Least = 1e-4f;

    private Vector2 _goodPosition;
    private Vector2 _groundAt;
    private Vector2 _groundMoved;

    /// <summary>Length of this frame.</summary>
    protected float Seconds { get; private set; }

    /// <summary>−1 to the left, 1 to the right: where it moves or moved last.</summary>
    protected int Direction { get; private set; } = 1;

    protected virtual void EveryFrame()
    {
        FrameStart();
        RidePlatform();
        SetRays();
        MoveDirection();
        if (CastBothSides)
            CastRaysToTheSides(-Direction);
        CastRaysToTheSides(Direction);
        CastRaysBelow();
        CastRaysAbove();
        Move();
        CrushCheck();
        KeepGoodPosition();
        UpdateState();
        HandleContacts();
        FrameEnd();
    }

    /// <summary>Gravity and added forces. The mean of old and new speed makes the height of a jump exact.</summary>
    protected virtual void FrameStart()
    {
        State.BeginFrame();
        _contacts.Clear();
        _left = _right = _above = default;
        _isInside = false;
        _stoppedSpeed = 0f;
        var before = Speed;
        if (HasGravity && !_isHeld)
            Fall();
        _isHeld = false;
        Speed = Speed with { X = Math.Clamp(Speed.X, -Parameters.MaxSpeed.X, Parameters.MaxSpeed.X) };
        Planned = ((before + Speed) / 2f + _additionalForce + _impulse) * Seconds + _displacement;

        _additionalForce = _displacement = default;
        _impulse = _impulse.LengthSquared() < 0.01f ? default : _impulse * MathF.Exp(-ImpulseFade * Seconds);
        _oneWayOffLeft = MathF.Max(_oneWayOffLeft - Seconds, 0f);
    }

    protected virtual void RidePlatform()
    {
        _groundMoved = default;
        if (!StandingOn.Exists())
            return;

        var moved = StandingOn.Position - _groundAt;
        if (moved.LengthSquared() > MostRide * MostRide)
            return;

        // Up and down it follows by looking for the ground.
        _groundMoved = moved;
        Planned += new Vector2(moved.X, 0f);
    }

    protected virtual void MoveDirection()
    {
        if (MathF.Abs(Planned.X) > Least)
            Direction = MathF.Sign(Planned.X);
    }

    protected virtual void Move()
    {
        if (MathF.Abs(Planned.X) < Least)
            Planned = Planned with { X = 0f };
        if (MathF.Abs(Planned.Y) < Least)
            Planned = Planned with { Y = 0f };
        if (Planned != Vector2.Zero)
            Position += Planned;
    }

    /// <summary>Solid on two opposite sides, and at least one of them moves.</summary>
    protected virtual void CrushCheck() =>
        State.IsCrushed = IsPressed(_left, _right, _half.X) || IsPressed(_below, _above, _half.Y);

    protected virtual void KeepGoodPosition()
    {
        if (!_isInside)
        {
            if (!State.IsCrushed)
                _goodPosition = Position;
        }
        else if (EnsureGoodPosition && !State.IsCrushed)
            Position = _goodPosition;
    }

    protected virtual void UpdateState()
    {
        State.IsFalling = !State.IsGrounded && Speed.Y < 0f;
        State.IsJumping = !State.IsGrounded && Speed.Y > 0f;
    }

    /// <summary>Pushes the bodies it ran into and tells what wants to know.</summary>
    protected virtual void HandleContacts()
    {
        foreach (var contact in _contacts)
        {
            // Most of what is touched is plain ground.
            if (PlatformLayers.Still.Has(contact.Object.Layer))
                continue;

            if (contact.Normal.X != 0f && contact.Object.Get<Body>() is { Kinematic: false } body)
                Push(body, -MathF.Sign(contact.Normal.X));
            contact.Object.Get<IHearContacts>()?.OnContact(this);
        }
    }

    protected virtual void FrameEnd()
    {
        if (StandingOn is { } ground)
            _groundAt = ground.Position;
    }

    // Gravity pulls up to a highest speed; whoever was thrown down faster keeps it.
    private void Fall()
    {
        var pull = Parameters.Gravity * (Speed.Y < 0f ? Parameters.FallMultiplier : 1f) * Seconds;
        var most = -Parameters.MaxSpeed.Y;
        if (Speed.Y > most)
            Speed = Speed with { Y = MathF.Max(Speed.Y + pull, most) };
    }

    // Both go on at one speed, so that whoever pushes does not bump against it again and again.
    private void Push(Body body, float direction)
    {
        var wanted = MathF.Min(_stoppedSpeed * direction, MostPushSpeed);
        if (wanted <= 0f)
            return;

        var speed = body.Velocity.X * direction;
        if (speed < wanted)
            body.Push(new(MathF.Min(Parameters.PushForce * Seconds, wanted - speed) * direction, 0f));
        Speed = Speed with { X = body.Velocity.X };
    }

    private static bool IsPressed(in Hit one, in Hit other, float half) =>
        one.Collider is not null && other.Collider is not null
        && one.Distance + other.Distance < half * 2f * (1f - CrushShare)
        && !(PlatformLayers.Still.Has(one.Object.Layer) && PlatformLayers.Still.Has(other.Object.Layer));
}
