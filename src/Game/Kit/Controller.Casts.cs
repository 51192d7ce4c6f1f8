namespace Drovane.Kit;

// What it feels on its four sides. All rays begin inside the body.
public partial class Controller
{
    // Kept to everything solid, so that areas on the same body do not touch what it stands on.
    private const float Gap = 0.002f;

    // A one-way platform this little above the feet still carries.
    private const float Forgiveness = 0.02f;

    // A slope is stood on with the middle of the body, flat ground with its edges too.
    private const float FlatEnough = 0.999f;

    private static readonly Hit[] Found = new Hit[8];

    private readonly List<Hit> _contacts = [];
    private Vector2 _centre;
    private Vector2 _half;
    private Hit _left;
    private Hit _right;
    private Hit _above;
    private Hit _below;
    private bool _isInside;
    private float _stoppedSpeed;

    public Collider? StandingOnCollider { get; protected set; }

    public SceneObject? StandingOn => StandingOnCollider?.Object;

    /// <summary>Degrees of the ground; 0 is flat.</summary>
    public float SlopeAngle { get; private set; }

    /// <summary>Degrees of what stops it at a side; 90 is upright, 0 nothing.</summary>
    public float SideAngle { get; private set; }

    /// <summary>All that it touched in its last frame.</summary>
    public IReadOnlyList<Hit> Contacts => _contacts;

    public Collider? SideCollider(Side side) => OnSide(side).Collider;

    /// <summary>From the side of the body to what is there; endless if nothing is near.</summary>
    public float SideDistance(Side side) =>
        OnSide(side) is { Collider: not null } hit ? MathF.Max(hit.Distance - _half.X, 0f) : float.PositiveInfinity;

    /// <summary>Notes where the body is now; all rays of this frame begin there.</summary>
    protected virtual void SetRays()
    {
        var bounds = Bounds;
        _centre = bounds.Center;
        _half = bounds.Size / 2f;
    }

    /// <summary>Stops at what is too steep to walk on.</summary>
    protected virtual void CastRaysToTheSides(int direction)
    {
        var reach = _half.X + MathF.Max(Planned.X * direction, 0f) + RayOffset;
        if (!FindWall(direction, reach, out var wall))
            return;

        Touch(wall);
        SideAngle = Steepness(wall.Normal);
        if (direction < 0)
            (_left, State.IsCollidingLeft) = (wall, true);
        else
            (_right, State.IsCollidingRight) = (wall, true);

        // Less than nothing when something moves into the body: then it is pushed out.
        var room = wall.Distance - _half.X - Gap;
        if (Planned.X * direction <= room)
            return;

        Planned = Planned with { X = room * direction };
        if (Speed.X * direction <= 0f)
            return;

        _stoppedSpeed = Speed.X;
        Speed = Speed with { X = 0f };
    }

    /// <summary>Lands, and keeps to the ground it walked on.</summary>
    protected virtual void CastRaysBelow()
    {
        var before = StandingOnCollider;
        StandingOnCollider = null;
        _below = default;
        SlopeAngle = 0f;
        var reach = _half.Y - Planned.Y + Gap;
        if (State.WasGroundedLastFrame && before is not null && Planned.Y <= 0f)
            reach += RayOffset + MathF.Abs(Planned.X) * MathF.Tan(Parameters.MaxSlope * (MathF.PI / 180f)) + MathF.Max(-_groundMoved.Y, 0f);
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

        var reach = _half.Y + MathF.Max(Planned.Y, 0f) + Gap;
        var mask = PlatformMask & ~PlatformLayers.OneWay;
        for (var i = -RaysDown / 2; i <= RaysDown / 2; i++)
            if (Physics.Ray(Foot(i), Vector2.UnitY, reach, mask, out var hit, solids: true, but: Object) && hit.Distance > 0f
                && (_above.Collider is null || hit.Distance < _above.Distance))
                _above = hit;
        if (_above.Collider is null)
            return;

        Touch(_above);
        State.IsCollidingAbove = true;
        if (Speed.Y > 0f)
            Speed = Speed with { Y = 0f };
        if (!State.IsGrounded)
            Planned = Planned with { Y = MathF.Min(Planned.Y, _above.Distance - _half.Y - Gap) };
    }

    private ref Hit OnSide(Side side) => ref side == Side.Left ? ref _left : ref _right;

    private void Touch(in Hit hit)
    {
        foreach (var contact in _contacts)
            if (contact.Collider == hit.Collider)
                return;

        _contacts.Add(hit);
    }

    private bool FindWall(int direction, float reach, out Hit wall)
    {
        wall = default;
        var mask = PlatformMask & ~PlatformLayers.OneWay;
        var towards = new Vector2(direction, 0f);
        var height = MathF.Max(_half.Y - RayOffset, 0f);
        if (AlternateCasts)
        {
            var count = Physics.CastBoxAll(_centre, new(Gap, height * 2f), 0f, towards, reach, mask, Found, solids: true, but: Object);
            for (var i = 0; i < count; i++)
                Consider(Found[i], ref wall);
            return wall.Collider is not null;
        }

        for (var i = 0; i < RaysSide; i++)
        {
            var y = RaysSide == 1 ? 0f : height * (2f * i / (RaysSide - 1) - 1f);
            if (Physics.Ray(_centre + new Vector2(0f, y), towards, reach, mask, out var hit, solids: true, but: Object))
                Consider(hit, ref wall);
        }
        return wall.Collider is not null;
    }

    private void Consider(in Hit hit, ref Hit wall)
    {
        if (hit.Distance <= 0f)
            _isInside = true;
        else if (Steepness(hit.Normal) > Parameters.MaxSlope && (wall.Collider is null || hit.Distance < wall.Distance))
            wall = hit;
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

    private static float Steepness(Vector2 normal) => MathF.Acos(Math.Clamp(normal.Y, -1f, 1f)) * (180f / MathF.PI);
}
