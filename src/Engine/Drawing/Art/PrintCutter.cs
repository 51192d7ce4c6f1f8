namespace Drovane.Engine;

/// <summary>A rectangle of a baked picture: where it lies in the atlas, and what it covers.</summary>
internal readonly record struct PrintPiece(Region Region, Box Box);

/// <summary>Brings baked pixels into the atlas. Large ones with much empty room are cut up, so that nothing is drawn there.</summary>
internal static class PrintCutter
{
    private const float WorthIt = 0.75f;

    public static PrintPiece[] Place(BakedPixels baked, PrintKind kind)
    {
        var whole = new PixelArea(0, 0, baked.Width, baked.Height);
        var step = StepFor(kind, Math.Min(baked.Width, baked.Height));
        if (step == 0)
            return [Piece(baked, whole)];

        var cuts = Cut(baked, step);
        return cuts.Sum(c => c.Width * c.Height) > baked.Width * baked.Height * WorthIt
            ? [Piece(baked, whole)]
            : [.. cuts.Select(c => Piece(baked, c))];
    }

    // Parts of figures and small pictures may be turned, and then cuts could show.
    private static int StepFor(PrintKind kind, int size) => kind switch
    {
        PrintKind.Cover => 16,
        PrintKind.Whole when size >= 160 => 32,
        _ => 0,
    };

    /// <summary>Rows of squares with something in them, side by side as one.</summary>
    private static List<PixelArea> Cut(BakedPixels baked, int step)
    {
        var cuts = new List<PixelArea>();
        for (var y = 0; y < baked.Height; y += step)
        {
            var (height, from) = (Math.Min(step, baked.Height - y), -1);
            for (var x = 0; x <= baked.Width; x += step)
            {
                var isEmpty = x >= baked.Width || IsEmpty(baked, new(x, y, Math.Min(step, baked.Width - x), height));
                if (!isEmpty && from < 0)
                    from = x;
                if (from >= 0 && (isEmpty || x + step > baked.Width))
                {
                    cuts.Add(new(from, y, (isEmpty ? Math.Min(x, baked.Width) : baked.Width) - from, height));
                    from = -1;
                }
            }
        }
        return cuts;
    }

    private static bool IsEmpty(BakedPixels baked, PixelArea area)
    {
        for (var y = area.Y; y < area.Y + area.Height; y++)
            if (baked.Pixels.AsSpan((y * baked.Width + area.X) * 4, area.Width * 4).ContainsAnyExcept((byte)0))
                return false;

        return true;
    }

    private static PrintPiece Piece(BakedPixels baked, PixelArea area)
    {
        var unit = baked.Box.Size / new Vector2(baked.Width, baked.Height);
        return new(Atlas.Add(baked.Width, baked.Height, baked.Pixels, area, baked.Joins), new(
            baked.Box.Left + area.X * unit.X, baked.Box.Top - (area.Y + area.Height) * unit.Y,
            baked.Box.Left + (area.X + area.Width) * unit.X, baked.Box.Top - area.Y * unit.Y));
    }
}
