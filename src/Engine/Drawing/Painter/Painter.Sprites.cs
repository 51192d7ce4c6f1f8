namespace Drovane.Engine;

public sealed partial class Painter
{
    // A picture may be enlarged by this much before it is baked anew, larger.
    private const float MostRestStretch = 1.15f;
    private const float MostStretch = 1.5f;

    /// <summary>A whole sprite stretched over a rectangle. What sticks out of the drawing, such as its ink, sticks out here too.</summary>
    /// <param name="units">Canvas units for one unit of the rectangle, when nothing enlarges it.</param>
    internal void Picture(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint, float units = 1f)
    {
        var key = new PrintKey(PrintKind.Whole, Detail(sprite, rect, place, units), tint.Palette, tint.Grey);
        if (sprite.Prints.Find(key) is { } print)
            foreach (var piece in print.Pieces)
                Quad(piece.Region, Within(rect, sprite, piece.Box), place, tint.Color, tint.Flash, tint.Blend);
    }

    /// <summary>The shape of a sprite in one colour, wider than its ink by some canvas units.</summary>
    internal void Silhouette(Sprite sprite, in Box rect, in Matrix3x2 place, in Color color, float width, float units = 1f)
    {
        var key = new PrintKey(PrintKind.Ink, Detail(sprite, rect, place, units), Grown: width * sprite.Size.X / (rect.Width * units));
        if (sprite.Prints.Find(key) is { } print)
            foreach (var piece in print.Pieces)
                Quad(piece.Region, Within(rect, sprite, piece.Box), place, color);
    }

    /// <summary>Stretched over all that is seen.</summary>
    internal void Cover(Sprite sprite, in View view, in Tint tint)
    {
        if (sprite.Prints.Find(new(PrintKind.Cover, DetailFor(sprite, 1f, 1f), tint.Palette, tint.Grey)) is { } print)
            foreach (var piece in print.Pieces)
                Quad(piece.Region, Within(view.Seen, sprite, piece.Box), view.FromWorld, tint.Color, tint.Flash, tint.Blend);
    }

    /// <summary>Exactly the rectangle of the drawing, without what sticks out, cut off at an area.</summary>
    internal void ExactWithin(Sprite sprite, in Box rect, in Box area, in Matrix3x2 place, in Tint tint, float units = View.UnitsPerCell)
    {
        var shown = new Box(Vector2.Max(rect.Min, area.Min), Vector2.Min(rect.Max, area.Max));
        if (!shown.IsEmpty && FindExact(sprite, Detail(sprite, rect, place, units), tint) is { } print)
            Part(print, new((shown.Min - rect.Min) / rect.Size * sprite.Size, (shown.Max - rect.Min) / rect.Size * sprite.Size), shown,
                place, tint);
    }

    /// <summary>A frame around a rectangle: the borders keep their size, the middle is stretched.</summary>
    /// <param name="border">Size of the borders as a share of the drawn one.</param>
    internal void Frame(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint, float border = 1f)
    {
        if (sprite.Slice is not { } slice)
        {
            ExactWithin(sprite, rect, rect, place, tint, 1f);
            return;
        }

        // A rectangle smaller than its borders shrinks them.
        border = MathF.Min(border, MathF.Min(rect.Width / (slice.Left + slice.Right), rect.Height / (slice.Top + slice.Bottom)));
        if (FindExact(sprite, DetailFor(sprite, border, border * LengthOf(place)), tint) is not { } print)
            return;

        var size = sprite.Size;
        ReadOnlySpan<float> fromX = [0f, slice.Left, size.X - slice.Right, size.X];
        ReadOnlySpan<float> fromY = [0f, slice.Bottom, size.Y - slice.Top, size.Y];
        ReadOnlySpan<float> toX = [rect.Left, rect.Left + slice.Left * border, rect.Right - slice.Right * border, rect.Right];
        ReadOnlySpan<float> toY = [rect.Bottom, rect.Bottom + slice.Bottom * border, rect.Top - slice.Top * border, rect.Top];
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
                if (toX[x + 1] > toX[x] && toY[y + 1] > toY[y])
                    Part(print, new(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]), new(toX[x], toY[y], toX[x + 1], toY[y + 1]), place,
                        tint);
    }

    /// <summary>Pixels for one unit of the file, in steps of two, so that movement needs no new picture.</summary>
    /// <param name="rest">How much the drawing is enlarged at rest.</param>
    /// <param name="now">How much it is enlarged at this moment.</param>
    internal static float DetailFor(Sprite sprite, float rest, float now)
    {
        var step = MathF.Pow(2f, MathF.Ceiling(MathF.Log2(MathF.Max(rest, 0.1f) / MostRestStretch)));
        while (step * MostStretch < now)
            step *= 2f;
        return step * sprite.Art.Fineness * Atlas.PixelsPerUnit;
    }

    private static float Detail(Sprite sprite, in Box rect, in Matrix3x2 place, float units)
    {
        var stretch = MathF.Max(rect.Width / sprite.Size.X, rect.Height / sprite.Size.Y);
        var detail = DetailFor(sprite, stretch * units, stretch * LengthOf(place));
        // A narrow drawing that is stretched far would be larger than a page of the atlas.
        var longest = MathF.Max(sprite.Size.X, sprite.Size.Y) + 4f * Baker.OuterInk;
        while (longest * detail > Graphics.PageSize && float.IsFinite(detail))
            detail /= 2f;
        return detail;
    }

    private static float LengthOf(in Matrix3x2 place) => new Vector2(place.M11, place.M12).Length();

    private static PrintPiece? FindExact(Sprite sprite, float detail, in Tint tint) =>
        sprite.Prints.Find(new(PrintKind.Exact, detail, tint.Palette, tint.Grey)) is { Pieces: [var whole] } ? whole : null;

    private static Box Within(in Box rect, Sprite sprite, in Box part)
    {
        var scale = rect.Size / sprite.Size;
        return new(rect.Min + part.Min * scale, rect.Min + part.Max * scale);
    }

    private void Part(in PrintPiece whole, in Box from, in Box to, in Matrix3x2 place, in Tint tint)
    {
        var (a, b) = ((from.Min - whole.Box.Min) / whole.Box.Size, (from.Max - whole.Box.Min) / whole.Box.Size);
        var (corner, size) = (whole.Region.UvMin, whole.Region.UvMax - whole.Region.UvMin);
        var region = new Region(whole.Region.Page, corner + new Vector2(a.X, 1f - b.Y) * size, corner + new Vector2(b.X, 1f - a.Y) * size);
        Quad(region, to, place, tint.Color, tint.Flash, tint.Blend);
    }
}
