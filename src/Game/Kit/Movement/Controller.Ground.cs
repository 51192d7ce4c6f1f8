namespace Drovane.Kit;

// Collisions below and above.
public partial class Controller
{
    // A one-way platform this little above the feet still carries.
    private const float Forgiveness = 0.02f;

    // A slope is stood on with the middle of the body, flat ground with its edges too.
    private const float FlatEnough = 0.999f;

    private Hit _above;
    private Hit _below;

    public Collider? StandingOnCollider { get; protected set; }

    public SceneObject? StandingOn => StandingOnCollider?.Object;

    /// <summary>Degrees of the ground; 0 is flat.</summary>
    public float SlopeAngle { get; private set; }

    /// <summary>Lands, and keeps to the ground it walked on.</summary>
    protected virtual void CastRaysBelow()
    {
        var before = StandingOnCollider;
        StandingOnCollider = null;
        _below = default;
        SlopeAngle = 0f;
        var reach = _half.Y - Planned.Y + Gap;
        if (State.WasGroundedLastFrame && before is not null && Planned.Y <= 0f)
            reach += RayOffset + MathF.Abs(Planned.X) * Parameters.MostRise + MathF.Max(-_groundMoved.Y, 0f);
        if (reach <= 0f || !FindGround(reach, before, out _below))
            return;

        Touch(_below);
        Planned = Planned with { Y = _below.Point.Y + Gap - (_centre.Y - _half.Y) };
        Speed = Speed with { Y = 0f };
        StandingOnCollider = _below.Collider;
        SlopeAngle = Steepness(_below.Normal);
        State.IsGrounded = State.IsCollidingBelow = true;
    }

    /// <summary>Stops at ceilings. Nothing passed from below is one.</summary>
    protected virtual void CastRaysAbove()
    {
        // At rest only what moves could come down, and small things need not mind.
        if (Planned.Y <= 0f && (!State.IsGrounded || RaysDown <= 1))
            return;

        if (!FindCeiling() || SlipsPastCorner())
            return;

        Touch(_above);
        State.IsCollidingAbove = true;
        if (Speed.Y > 0f)
            Speed = Speed with { Y = 0f };
        var room = _above.Distance - _half.Y - Gap;
        if (Planned.Y <= room)
            return;

        if (!State.IsGrounded)
        {
            // Held or pressed down, it may land after all.
            Planned = Planned with { Y = room };
            CastRaysBelow();
        }
        if (State.IsGrounded && Planned.Y > room)
            LeaveWedge();
    }

    // A slope that leads up under a ceiling ends where the body no longer fits. Lifts press on.
    private void LeaveWedge()
    {
        if (Planned.X == 0f || !PlatformLayers.Still.Has(_above.Object.Layer) || !PlatformLayers.Still.Has(_below.Object.Layer))
            return;

        Planned = default;
        Speed = default;
    }

    private bool FindCeiling()
    {
        _above = default;
        var reach = _half.Y + MathF.Max(Planned.Y, 0f) + Gap;
        var mask = PlatformMask & ~PlatformLayers.OneWay;
        for (var i = -RaysDown / 2; i <= RaysDown / 2; i++)
            if (Feel(Foot(i), Vector2.UnitY, reach, mask, out var hit) && (_above.Collider is null || hit.Distance < _above.Distance))
                _above = hit;
        return _above.Collider is not null;
    }

    // A head that only grazes the corner of a ledge goes round it, if the way is free.
    private bool SlipsPastCorner()
    {
        if (Speed.Y <= 0f)
            return false;

        var ledge = _above.Collider.Bounds;
        var x = _centre.X + Planned.X;
        var toLeft = x + _half.X - ledge.Left + Gap;
        var toRight = ledge.Right - x + _half.X + Gap;
        var aside = new Vector2(toLeft < toRight ? -toLeft : toRight, 0f);
        if (MathF.Abs(aside.X) > CornerReach
            || Physics.Ray(Foot(0), aside, _half.X + MathF.Abs(aside.X), PlatformMask & ~PlatformLayers.OneWay, out _, solids: true,
                but: Object))
            return false;

        Planned += aside;
        if (!FindCeiling())
            return true;

        Planned -= aside;
        return !FindCeiling();
    }

    private bool FindGround(float reach, Collider? before, out Hit ground)
    {
        var isFound = FindGround(0, reach, before, out ground);
        if (isFound && ground.Normal.Y < FlatEnough)
            return true;

        for (var i = -RaysDown / 2; i <= RaysDown / 2; i++)
            if (i != 0 && FindGround(i, reach, before, out var hit) && hit.Normal.Y >= FlatEnough
                && (!isFound || hit.Distance < ground.Distance))
                (ground, isFound) = (hit, true);
        return isFound;
    }

    private bool FindGround(int ray, float reach, Collider? before, out Hit ground)
    {
        var from = Foot(ray);
        if (!Physics.Ray(from, -Vector2.UnitY, reach, PlatformMask, out ground, solids: true, but: Object))
            return false;
        if (Carries(ground, before))
            return true;

        // The first is passed through, another may carry.
        var count = Physics.RayAll(from, -Vector2.UnitY, reach, PlatformMask, Found, solids: true, but: Object);
        for (var i = 1; i < count; i++)
        {
            ground = Found[i];
            if (Carries(ground, before))
                return true;
        }
        return false;
    }

    private bool Carries(in Hit hit, Collider? before)
    {
        if (hit.Distance <= 0f || Steepness(hit.Normal) > Parameters.MaxSlope)
            return false;
        if (!PlatformLayers.OneWay.Has(hit.Object.Layer))
            return true;
        if (_oneWayOffLeft > 0f)
            return false;

        // One that rises may have come past the feet in this frame.
        var risen = hit.Object.Get<PathMover>()?.Moved.Y ?? 0f;
        return hit.Collider == before || _centre.Y - _half.Y >= hit.Point.Y - MathF.Max(risen, 0f) - Forgiveness;
    }

    // The beginning of a ray up or down: 0 in the middle, the others to its sides, after the way sideways.
    private Vector2 Foot(int ray)
    {
        var x = ray == 0 ? 0f : (_half.X - RayOffset) * ray / (RaysDown / 2);
        return _centre + new Vector2(Planned.X + x, 0f);
    }
}
