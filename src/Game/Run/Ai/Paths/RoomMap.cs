using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>All places to stand in a room, and which can be reached from which by one jump or fall.</summary>
internal sealed class RoomMap
{
    private const float HeroHeight = 1.5f;
    private const float LeastWidth = 0.6f;
    private const float JumpUp = 3.2f;
    private const float MostShift = 0.5f;
    private const float SpringRoom = 0.3f;

    private static readonly LayerMask Solids = LayerMask.Of("Platforms, MovingPlatforms, PlatformsPlayerOnly");
    private static readonly LayerMask Planks = LayerMask.Of("OneWayPlatforms, MovingOneWayPlatforms");

    private readonly List<Ledge> _ledges = [];
    private readonly List<Box> _walls;
    private readonly List<Box> _springs;
    private readonly Dictionary<Ledge, List<Ledge>> _next = [];
    private readonly Dictionary<(Ledge From, Ledge To), Ledge?> _steps = [];
    private readonly List<(MovingPlatform Platform, Vector2 At)> _moving = [];
    private readonly List<(Collider Ground, bool WasThere)> _ground = [];

    public RoomMap()
    {
        var colliders = new List<Collider>();
        // Coal that is broken now comes back.
        Scenes.FindAll(colliders, inactive: true);
        // A bar that comes and goes on the beat is gone before the jump after next. No way needs one.
        colliders.RemoveAll(static c => Planks.Has(c.Object.Layer) && c.GetAbove<ClipPlayer>() is not null);
        _walls = [.. colliders.Where(c => c is { Solid: true, Running: true } && Solids.Has(c.Object.Layer)).Select(c => c.Bounds)];
        // Nobody stands on a spring: the way leads over it.
        _springs = [.. colliders.Where(c => c.Running && c.Get<JumpPad>() is not null).Select(c => c.Bounds.Grown(SpringRoom))];
        foreach (var wall in _walls)
            AddTop(wall, isPlank: false);
        foreach (var plank in colliders.Where(c => c is { Solid: true, Running: true } && Planks.Has(c.Object.Layer)))
            AddTop(plank.Bounds, isPlank: true);
        foreach (var collider in colliders)
            if (collider.Get<MovingPlatform>() is { } platform)
                _moving.Add((platform, platform.Position));
        foreach (var collider in colliders)
            if (collider.Solid && (Solids.Has(collider.Object.Layer) || Planks.Has(collider.Object.Layer)))
                _ground.Add((collider, collider.Running));
        Join();
        for (var i = 0; i < _ledges.Count; i++)
            _ledges[i] = _ledges[i] with
            {
                IsLeftShut = IsShut(_ledges[i], _ledges[i].Left, -1f),
                IsRightShut = IsShut(_ledges[i], _ledges[i].Right, 1f),
            };
        foreach (var from in _ledges)
            _next[from] = [.. _ledges.Where(to => to != from && CanReach(from, to))];
    }

    public IReadOnlyList<Ledge> Ledges => _ledges;

    /// <summary>A platform is no longer where it was drawn, a crate is broken, or ice has grown back.</summary>
    public bool IsOutdated
    {
        get
        {
            foreach (var (platform, at) in _moving)
                if (platform.Exists() && Vector2.DistanceSquared(platform.Position, at) > MostShift * MostShift)
                    return true;
            foreach (var (ground, wasThere) in _ground)
                if (ground.Running != wasThere)
                    return true;

            return false;
        }
    }

    /// <summary>The ledge under someone's feet, or the next one below.</summary>
    public Ledge? Below(Vector2 feet)
    {
        Ledge? best = null;
        foreach (var ledge in _ledges)
            if (feet.X >= ledge.Left - 0.4f && feet.X <= ledge.Right + 0.4f && ledge.Y <= feet.Y + 0.3f
                && (best is null || ledge.Y > best.Y))
                best = ledge;
        return best;
    }

    /// <summary>For whoever stands where the map takes the gap above for too low.</summary>
    public Ledge? Nearest(Vector2 feet) => _ledges.MinBy(ledge => Vector2.DistanceSquared(feet, new(ledge.Clamp(feet.X), ledge.Y)));

    public bool IsInWall(Box body)
    {
        foreach (var wall in _walls)
            if (wall.Meets(body))
                return true;

        return false;
    }

    /// <summary>The ledge to go to first on the shortest way; null when there is none or one is there.</summary>
    public Ledge? Step(Ledge from, Ledge to)
    {
        if (from == to)
            return null;

        if (!_steps.TryGetValue((from, to), out var step))
            _steps[(from, to)] = step = Search(from, to);
        return step;
    }

    // From the end, so that the first ledge met is the next step.
    private Ledge? Search(Ledge from, Ledge to)
    {
        var seen = new HashSet<Ledge> { to };
        var open = new Queue<Ledge>([to]);
        while (open.TryDequeue(out var ledge))
            foreach (var before in _ledges)
            {
                if (!_next[before].Contains(ledge) || !seen.Add(before))
                    continue;
                if (before == from)
                    return ledge;
                open.Enqueue(before);
            }
        return null;
    }

    // What stands on a top, or hangs too low above it, cuts it into pieces.
    private void AddTop(Box box, bool isPlank)
    {
        var pieces = new List<(float Left, float Right)> { (box.Left, box.Right) };
        foreach (var wall in _walls)
            if (wall.Bottom < box.Top + HeroHeight && wall.Top > box.Top + 0.05f)
                Cut(pieces, wall);
        foreach (var spring in _springs)
            if (spring.Bottom < box.Top + SpringRoom && spring.Top > box.Top)
                Cut(pieces, spring);
        foreach (var (left, right) in pieces)
            if (right - left >= LeastWidth)
                _ledges.Add(new(left, right, box.Top, isPlank));
    }

    private static void Cut(List<(float Left, float Right)> pieces, Box by)
    {
        for (var i = pieces.Count - 1; i >= 0; i--)
        {
            var (left, right) = pieces[i];
            if (by.Right <= left || by.Left >= right)
                continue;
            pieces.RemoveAt(i);
            pieces.Add((left, by.Left));
            pieces.Add((by.Right, right));
        }
    }

    private bool IsShut(Ledge ledge, float edge, float side) =>
        IsInWall(Box.Around(new(edge + side * 0.2f, ledge.Y + HeroHeight / 2f), new(0.1f, HeroHeight / 2f)));

    private void Join()
    {
        for (var i = 0; i < _ledges.Count; i++)
            for (var j = _ledges.Count - 1; j > i; j--)
            {
                var (a, b) = (_ledges[i], _ledges[j]);
                if (a.IsPlank != b.IsPlank || MathF.Abs(a.Y - b.Y) > 0.05f || a.Gap(b) > 0.05f)
                    continue;
                _ledges[i] = a with { Left = MathF.Min(a.Left, b.Left), Right = MathF.Max(a.Right, b.Right) };
                _ledges.RemoveAt(j);
                j = _ledges.Count;
            }
    }

    private bool CanReach(Ledge from, Ledge to)
    {
        var up = to.Y - from.Y;
        var gap = from.Gap(to);
        if (up > JumpUp || (gap > 0f && IsWalledOff(from, to)))
            return false;
        if (up <= 0.05f)
            return gap <= 4.2f && (gap > 0f || from.IsPlank || to.Left < from.Left || to.Right > from.Right);

        if (to.IsPlank && gap <= 0.1f && IsCovered(from.Clamp(to.Clamp(from.Middle)), from.Y, to.Y))
            return false;

        // A solid ledge above needs a free edge beside it to come up at.
        var hasEdge = to.IsPlank || gap > 0f
            || (from.Left < to.Left - 0.5f && !to.IsLeftShut) || (from.Right > to.Right + 0.5f && !to.IsRightShut);
        return hasEdge && gap <= 4.2f - up * 0.5f;
    }

    // Where the ledge below ends before the planks begin, one bumps one's head on what is solid beside them.
    private bool IsCovered(float x, float from, float to) => IsInWall(new(x - 0.25f, from + 0.1f, x + 0.25f, to));

    private bool IsWalledOff(Ledge from, Ledge to)
    {
        var (left, right) = from.Right <= to.Left ? (from.Right, to.Left) : (to.Right, from.Left);
        foreach (var wall in _walls)
            if (wall.Right > left + 0.05f && wall.Left < right - 0.05f && wall.Bottom < from.Y + HeroHeight
                && wall.Top > MathF.Max(from.Y, to.Y) + 0.3f)
                return true;

        return false;
    }
}
