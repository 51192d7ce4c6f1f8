namespace Drovane.Kit;

// Collisions at the sides. All rays begin inside the body.
public partial class Controller
{
    // Kept to everything solid, so that areas on the same body do not touch what it stands on.
    private const float Gap = 0.002f;

    private static readonly Hit[] Found = Scratch.Array<Hit>(8);

    private readonly List<Hit> _contacts = [];
    private Vector2 _centre;
    private Vector2 _half;
    private Hit _left;
    private Hit _right;
    private bool _isInside;
    private float _stoppedSpeed;

    /// <summary>All that it touched in its last frame.</summary>
    public IReadOnlyList<Hit> Contacts => _contacts;

    public Collider? SideCollider(Side side) => OnSide(side).Collider;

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
            if (Feel(_centre + new Vector2(0f, y), towards, reach, mask, out var hit))
                Consider(hit, ref wall);
        }
        return wall.Collider is not null;
    }

    private void Consider(in Hit hit, ref Hit wall)
    {
        if (hit.Distance <= 0f)
            NoteInside(hit);
        else if (Steepness(hit.Normal) > Parameters.MaxSlope && (wall.Collider is null || hit.Distance < wall.Distance))
            wall = hit;
    }

    // What fell on somebody is left by walking on; only plain walls hold fast.
    private void NoteInside(in Hit hit) => _isInside |= PlatformLayers.Still.Has(hit.Object.Layer);

    // The first that a ray enters, after all that it begins in.
    private bool Feel(Vector2 from, Vector2 direction, float reach, LayerMask mask, out Hit hit)
    {
        if (!Physics.Ray(from, direction, reach, mask, out hit, solids: true, but: Object))
            return false;
        if (hit.Distance > 0f)
            return true;

        NoteInside(hit);
        var count = Physics.RayAll(from, direction, reach, mask, Found, solids: true, but: Object);
        for (var i = 1; i < count; i++)
        {
            hit = Found[i];
            if (hit.Distance > 0f)
                return true;
        }
        return false;
    }

    private static float Steepness(Vector2 normal) => MathF.Acos(Math.Clamp(normal.Y, -1f, 1f)) * (180f / MathF.PI);
}
