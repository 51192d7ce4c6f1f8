using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>Casts, overlaps and touches. Answers are always for present positions.</summary>
public static partial class Physics
{
    /// <summary>
    /// The first that a ray meets. Areas count too, unless only solids are asked for; an object and all below it can be left out.
    /// </summary>
    public static bool Ray(Vector2 from, Vector2 direction, float length, LayerMask mask, out Hit hit,
        bool solids = false, SceneObject? but = null) =>
        First(new Sweep(from, direction, length, 0f), mask, solids, but, out hit);

    /// <summary>The first that a circle meets.</summary>
    public static bool Cast(Vector2 from, Vector2 direction, float length, float radius, LayerMask mask, out Hit hit,
        bool solids = false, SceneObject? but = null) =>
        First(new Sweep(from, direction, length, radius), mask, solids, but, out hit);

    /// <summary>The first that a box meets; it is turned by degrees.</summary>
    public static bool CastBox(Vector2 centre, Vector2 size, float turn, Vector2 direction, float length, LayerMask mask, out Hit hit,
        bool solids = false, SceneObject? but = null) =>
        First(new Sweep(centre, size, turn, direction, length), mask, solids, but, out hit);

    /// <summary>All that a ray meets, nearest first. Returns how many fitted in.</summary>
    public static int RayAll(Vector2 from, Vector2 direction, float length, LayerMask mask, Span<Hit> hits,
        bool solids = false, SceneObject? but = null) =>
        All(new Sweep(from, direction, length, 0f), mask, solids, but, hits);

    public static int CastAll(Vector2 from, Vector2 direction, float length, float radius, LayerMask mask, Span<Hit> hits,
        bool solids = false, SceneObject? but = null) =>
        All(new Sweep(from, direction, length, radius), mask, solids, but, hits);

    public static int CastBoxAll(Vector2 centre, Vector2 size, float turn, Vector2 direction, float length, LayerMask mask, Span<Hit> hits,
        bool solids = false, SceneObject? but = null) =>
        All(new Sweep(centre, size, turn, direction, length), mask, solids, but, hits);

    /// <summary>Everything that overlaps a circle. Returns how many fitted in.</summary>
    public static int Overlap(Vector2 centre, float radius, LayerMask mask, Span<Collider> found) =>
        Overlap(Piece.Circle(centre, radius), mask, found);

    public static int OverlapBox(Vector2 centre, Vector2 size, float turn, LayerMask mask, Span<Collider> found)
    {
        var (sin, cos) = turn == 0f ? (0f, 1f) : MathF.SinCos(turn * (MathF.PI / 180f));
        return Overlap(Piece.Box(centre, size / 2f, new(cos, sin)), mask, found);
    }

    /// <summary>Everything that overlaps a collider, on all layers.</summary>
    public static int Overlap(Collider collider, Span<Collider> found)
    {
        var count = 0;
        foreach (var other in Near(collider.Bounds, LayerMask.All))
            if (count < found.Length && other != collider && Overlaps(collider, other))
                found[count++] = other;
        return count;
    }

    /// <summary>Adds the components on or above all colliders within a circle, each once.</summary>
    public static void Find<T>(Vector2 centre, float radius, LayerMask mask, List<T> found) where T : class
    {
        var circle = Piece.Circle(centre, radius);
        foreach (var collider in Near(circle.Bounds, mask))
            if (Overlaps(collider, circle) && collider.GetAbove<T>() is { } component && !found.Contains(component))
                found.Add(component);
    }

    /// <summary>Hands an object a touch, or the end of one, that its own casts found.</summary>
    public static void Tell(SceneObject o, Collider collider, bool begins) =>
        Touches.Tell(o, collider, begins ? TouchStep.Begin : TouchStep.End);

    /// <summary>Whether two shapes overlap whose bounds do.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static bool Overlaps(Collider a, Collider b)
    {
        // PERF: nearly all pairs are shots and upright boxes.
        if (a is CircleCollider && b is CircleCollider)
            return OverlapsRound(a.Bounds, b.Bounds);
        if (a.IsUprightBox && b.IsUprightBox)
            return true;
        if (a.IsUprightBox && b is CircleCollider)
            return Overlaps(a.Bounds, b.Bounds);
        if (a is CircleCollider && b.IsUprightBox)
            return Overlaps(b.Bounds, a.Bounds);

        for (var i = 0; i < a.PieceCount; i++)
            if (Overlaps(b, a.PieceAt(i)))
                return true;

        return false;
    }

    private static bool OverlapsRound(in Box aroundOne, in Box aroundOther)
    {
        var reach = (aroundOne.Width + aroundOther.Width) / 2f;
        return Vector2.DistanceSquared(aroundOne.Center, aroundOther.Center) < reach * reach;
    }

    private static bool Overlaps(in Box box, in Box aroundCircle)
    {
        var centre = aroundCircle.Center;
        var radius = aroundCircle.Width / 2f;
        return Vector2.DistanceSquared(box.Nearest(centre), centre) < radius * radius;
    }

    private static bool Overlaps(Collider collider, in Piece piece)
    {
        for (var i = 0; i < collider.PieceCount; i++)
            if (Piece.Difference(collider.PieceAt(i), piece).Depth() > 0f)
                return true;

        return false;
    }

    private static int Overlap(in Piece piece, LayerMask mask, Span<Collider> found)
    {
        var count = 0;
        foreach (var collider in Near(piece.Bounds, mask))
            if (count < found.Length && Overlaps(collider, piece))
                found[count++] = collider;
        return count;
    }

    private static bool First(in Sweep sweep, LayerMask mask, bool solids, SceneObject? but, out Hit first)
    {
        first = default;
        var found = false;
        foreach (var collider in Near(sweep, mask, solids))
            if (!IsLeftOut(collider, but) && sweep.Meets(collider, out var hit) && (!found || hit.Distance < first.Distance))
                (first, found) = (hit, true);
        return found;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static int All(in Sweep sweep, LayerMask mask, bool solids, SceneObject? but, Span<Hit> hits)
    {
        var count = 0;
        foreach (var collider in Near(sweep, mask, solids))
        {
            if (IsLeftOut(collider, but) || !sweep.Meets(collider, out var hit))
                continue;

            var place = count;
            while (place > 0 && hits[place - 1].Distance > hit.Distance)
                place--;
            if (place == hits.Length)
                continue;

            count = Math.Min(count + 1, hits.Length);
            hits[place..(count - 1)].CopyTo(hits[(place + 1)..]);
            hits[place] = hit;
        }
        return count;
    }

    private static bool IsLeftOut(Collider collider, SceneObject? but) =>
        but is not null && (collider.Object == but || collider.Object.IsBelow(but));
}
