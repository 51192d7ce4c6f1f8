/*
 * Answers whether two convex shapes overlap, and where a moving one meets another, by one
 * reduction: Difference makes a single piece of the two, which is then tested against the point
 * (0, 0). Depth tells how far they overlap, Enter how far the mover gets before they meet. Circle,
 * Line and Box start their corners at the lowest one; Difference merges edges in that order, and
 * the signs in Depth, Nearest and Enter rely on the counter-clockwise run. Corners form only the
 * core, and the radius is added around it in the results.
 */
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>A convex shape of up to eight corners, counter-clockwise, rounded by a radius.</summary>
internal struct Piece
{
    // Closer than this counts as touching from outside, so that what slides along a wall is not stuck to it.
    public const float Skin = 1e-4f;

    private Corners _corners;

    public int Count { get; private set; }

    public float Radius { get; private set; }

    public readonly Vector2 this[int index] => _corners[index];

    public readonly Box Bounds
    {
        get
        {
            // Engine.Box is spelled out because Box alone means the method below in this struct.
            var bounds = Engine.Box.Empty;
            for (var i = 0; i < Count; i++)
                bounds = bounds.With(_corners[i]);
            return bounds.Grown(Radius);
        }
    }

    public static Piece Circle(Vector2 centre, float radius)
    {
        var piece = new Piece { Count = 1, Radius = radius };
        piece._corners[0] = centre;
        return piece;
    }

    public static Piece Line(Vector2 from, Vector2 to)
    {
        var piece = new Piece { Count = 2 };
        (piece._corners[0], piece._corners[1]) = Later(from, to) ? (to, from) : (from, to);
        return piece;
    }

    /// <summary>A rectangle whose x axis points along <paramref name="right"/>.</summary>
    public static Piece Box(Vector2 centre, Vector2 half, Vector2 right)
    {
        // Right has to be of length 1, and half must not have just one negative side, or the
        // corners would run clockwise and inside would count as outside.
        var x = right * half.X;
        var y = new Vector2(-right.Y, right.X) * half.Y;
        var piece = new Piece { Count = 4 };
        piece._corners[0] = centre - x - y;
        piece._corners[1] = centre + x - y;
        piece._corners[2] = centre + x + y;
        piece._corners[3] = centre - x + y;
        piece.StartLowest();
        return piece;
    }

    /// <summary>All differences between a point of one piece and a point of the other: they meet where this holds (0, 0).</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Piece Difference(in Piece target, in Piece mover)
    {
        // A circle of radius 1 at (5, 0) and a mover of radius 0.5 at (1, 0) give the corner (4,
        // 0) with radius 1.5, so a ray along (1, 0) enters at 2.5.
        var result = new Piece { Radius = target.Radius + mover.Radius };
        if (mover.Count == 1)
        {
            result.Count = target.Count;
            for (var i = 0; i < target.Count; i++)
                result._corners[i] = target[i] - mover[0];
            return result;
        }

        // Negating is a half turn: the corners still run counter-clockwise, but the lowest has
        // become the highest, so the start has to be found again.
        var flipped = new Piece { Count = mover.Count };
        for (var i = 0; i < mover.Count; i++)
            flipped._corners[i] = -mover[i];
        flipped.StartLowest();

        // Both run counter-clockwise from their lowest corner: merging their edges by direction gives the sum.
        int a = 0, b = 0;
        while (a < target.Count || b < flipped.Count)
        {
            result._corners[result.Count++] = target[a % target.Count] + flipped[b % flipped.Count];
            if (result.Count == Corners.Length)
                break;

            // The edge that turns less comes first. Parallel edges give 0 and advance both, so two
            // upright boxes yield four corners, not eight; the zero edge of a single corner is
            // passed over in the same way.
            var turn = a >= target.Count ? -1f : b >= flipped.Count ? 1f : Cross(target.Edge(a), flipped.Edge(b));
            if (turn >= 0f && a < target.Count)
                a++;
            if (turn <= 0f && b < flipped.Count)
                b++;
        }
        return result;
    }

    /// <summary>Where a ray from (0, 0) enters this piece. Inside means distance 0 and a normal against the ray.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public readonly bool Enter(Vector2 direction, float length, out float distance, out Vector2 normal)
    {
        // Distance doubles as the limit: each test below accepts only something nearer, so the
        // first entry wins whatever the order of the corners. Direction has to be of length 1.
        distance = length;
        normal = default;
        if (Depth() > Skin)
        {
            (distance, normal) = (0f, -direction);
            return true;
        }

        var found = false;
        for (var i = 0; i < Count; i++)
        {
            if (Radius > 0f)
                found |= EnterCorner(_corners[i], direction, ref distance, ref normal);
            if (Count > 1)
                found |= EnterEdge(i, direction, ref distance, ref normal);
        }
        return found;
    }

    /// <summary>How deep (0, 0) lies inside; negative outside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public readonly float Depth()
    {
        // Points and lines have no inside. For the rest, (0, 0) is inside only if it lies to the
        // right of no edge.
        var inside = Count > 2;
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < Count; i++)
        {
            var corner = _corners[i];
            var edge = Edge(i);
            if (Cross(edge, -corner) < 0f)
                inside = false;
            var length = edge.LengthSquared();
            // Single or repeated corners have an edge of length 0, which must not be divided by.
            var along = length > 0f ? Math.Clamp(Vector2.Dot(-corner, edge) / length, 0f, 1f) : 0f;
            nearest = MathF.Min(nearest, (corner + edge * along).LengthSquared());
        }
        nearest = MathF.Sqrt(nearest);
        return inside ? nearest + Radius : Radius - nearest;
    }

    public readonly Vector2 Nearest(Vector2 p)
    {
        var inside = Count > 2;
        var nearest = _corners[0];
        var least = float.PositiveInfinity;
        for (var i = 0; i < Count; i++)
        {
            var corner = _corners[i];
            var edge = Edge(i);
            if (Cross(edge, p - corner) < 0f)
                inside = false;
            var length = edge.LengthSquared();
            var candidate = corner + edge * (length > 0f ? Math.Clamp(Vector2.Dot(p - corner, edge) / length, 0f, 1f) : 0f);
            var distance = Vector2.DistanceSquared(candidate, p);
            if (distance < least)
                (nearest, least) = (candidate, distance);
        }
        // Past this return least is above 0, so the division below is sound. A core point (0, 0)
        // with radius 1 and p at (3, 0) gives (1, 0).
        if (inside || least <= Radius * Radius)
            return p;

        return nearest + (p - nearest) * (Radius / MathF.Sqrt(least));
    }

    private readonly bool EnterCorner(Vector2 corner, Vector2 direction, ref float distance, ref Vector2 normal)
    {
        var ahead = Vector2.Dot(corner, direction);
        if (ahead <= 0f)
            return false;

        // The squared distance of the corner from the line of the ray, by Pythagoras; at or beyond
        // the radius the ray misses or only grazes.
        var beside = corner.LengthSquared() - ahead * ahead;
        var reach = Radius * Radius - beside;
        if (reach <= 0f)
            return false;

        var at = MathF.Max(ahead - MathF.Sqrt(reach), 0f);
        if (at >= distance)
            return false;

        distance = at;
        normal = Vector2.Normalize(direction * at - corner);
        return true;
    }

    private readonly bool EnterEdge(int index, Vector2 direction, ref float distance, ref Vector2 normal)
    {
        var corner = _corners[index];
        var edge = Edge(index);
        var length = edge.Length();
        if (length == 0f)
            return false;

        edge /= length;
        // To the right of an edge is outside, as the corners run counter-clockwise: the edge (1,
        // 0) at the bottom faces (0, −1).
        var outward = new Vector2(edge.Y, -edge.X);
        var towards = Vector2.Dot(direction, outward);
        // Moving along the edge or away from it cannot enter here, and the division below needs a
        // value clearly different from 0.
        if (towards >= -1e-6f)
            return false;

        var at = (Vector2.Dot(corner, outward) + Radius) / towards;
        // Behind the edge already, but only by a hair.
        if (at < 0f && at * towards < Skin)
            at = 0f;
        if (at < 0f || at >= distance)
            return false;

        // Both ends are longer by Skin, so that rounding does not let a ray slip through where two
        // edges meet.
        var along = Vector2.Dot(direction * at - corner, edge);
        if (along < -Skin || along > length + Skin)
            return false;

        (distance, normal) = (at, outward);
        return true;
    }

    /// <summary>
    /// The last edge leads back to the first corner, so a line has two edges, one facing each side.
    /// </summary>
    private readonly Vector2 Edge(int index) => _corners[index + 1 < Count ? index + 1 : 0] - _corners[index];

    private void StartLowest()
    {
        var first = 0;
        for (var i = 1; i < Count; i++)
            if (Later(_corners[first], _corners[i]))
                first = i;
        if (first == 0)
            return;

        // The corners are stored in the struct itself, so this is a true copy and the loop can
        // overwrite them while it reads.
        var copy = _corners;
        for (var i = 0; i < Count; i++)
            _corners[i] = copy[(first + i) % Count];
    }

    /// <summary>
    /// Equal heights are settled by x, so that an edge along +x comes first and not last in the
    /// merge.
    /// </summary>
    private static bool Later(Vector2 a, Vector2 b) => a.Y > b.Y || (a.Y == b.Y && a.X > b.X);

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    [InlineArray(Length)]
    private struct Corners
    {
        public const int Length = 8;

        private Vector2 _first;
    }
}
