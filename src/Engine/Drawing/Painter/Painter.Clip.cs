namespace Drovane.Engine;

/// <summary>A corner of a shape: where it is drawn and where on the page it is taken from.</summary>
internal readonly record struct Corner(Vector2 Place, Vector2 Uv)
{
    public static Corner Between(in Corner a, in Corner b, float t) => new(Vector2.Lerp(a.Place, b.Place, t), Vector2.Lerp(a.Uv, b.Uv, t));
}

// Shapes are cut here rather than by the graphics card, so that lists and masks need no draw calls of their own.
public sealed partial class Painter
{
    // Each of the four edges may add one corner to a shape of four.
    private const int MostClippedCorners = 8;

    private readonly Stack<Box?> _clips = new();
    private Box? _clip;

    /// <summary>Cuts off what lies outside, within the areas pushed before.</summary>
    public void PushClip(in Box area)
    {
        _clips.Push(_clip);
        _clip = _clip is { } outer ? new Box(Vector2.Max(outer.Min, area.Min), Vector2.Min(outer.Max, area.Max)) : area;
    }

    public void PopClip() => _clip = _clips.Pop();

    private ReadOnlySpan<Corner> Clip(ReadOnlySpan<Corner> corners, Span<Corner> room)
    {
        var clip = _clip!.Value;
        var bounds = Box.Empty;
        foreach (var corner in corners)
            bounds = bounds.With(corner.Place);
        if (clip.IsEmpty || !clip.Meets(bounds))
            return [];
        if (clip.Holds(bounds.Min) && clip.Holds(bounds.Max))
            return corners;

        Span<Corner> other = stackalloc Corner[MostClippedCorners];
        var count = Cut(corners, other, Vector2.UnitX, clip.Left);
        count = Cut(other[..count], room, -Vector2.UnitX, -clip.Right);
        count = Cut(room[..count], other, Vector2.UnitY, clip.Bottom);
        count = Cut(other[..count], room, -Vector2.UnitY, -clip.Top);
        return room[..count];
    }

    /// <summary>Keeps what lies at least <paramref name="least"/> far in a direction.</summary>
    private static int Cut(ReadOnlySpan<Corner> from, Span<Corner> to, Vector2 direction, float least)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % from.Length]);
            var (inA, inB) = (Vector2.Dot(a.Place, direction) - least, Vector2.Dot(b.Place, direction) - least);
            if (inA >= 0f)
                to[count++] = a;
            if (inA >= 0f != inB >= 0f)
                to[count++] = Corner.Between(a, b, inA / (inA - inB));
        }
        return count;
    }
}
