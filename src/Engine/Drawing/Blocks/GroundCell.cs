using SkiaSharp;

namespace Drovane.Engine;

/// <summary>One tile of ground, in canvas units counted downwards, with the sides on which the ground ends.</summary>
internal readonly record struct GroundCell(SKRect Area, bool Left, bool Up, bool Right, bool Down, int X, int Y)
{
    public bool IsInner => !Left && !Up && !Right && !Down;

    /// <summary>A number from 0 to 1 that is always the same at this place.</summary>
    public float Chance(int seed)
    {
        var hash = (uint)(X * 374761393 + Y * 668265263 + seed * 1274126177);
        hash = (hash ^ hash >> 13) * 1274126177u;
        return ((hash ^ hash >> 16) & 0xffff) / 65536f;
    }

    /// <summary>The tiles of the sheet that fill it: where the corner of each lies, and the part of it that is seen.</summary>
    public IEnumerable<(int Column, int Row, SKPoint At, SKRect Seen)> Tiles(TileSheet sheet)
    {
        foreach (var (column, left, right) in Columns(sheet.Columns - 1))
            foreach (var (row, top, bottom, at) in Rows(sheet.Rows - 1))
                yield return (column, row, new(Area.Left, at), new(left, top, right, bottom));
    }

    // Ground one tile wide is half a left end and half a right one.
    private IEnumerable<(int Column, float Left, float Right)> Columns(int last)
    {
        if (Left && Right && last > 0)
            return [(0, Area.Left, Area.MidX), (last, Area.MidX, Area.Right)];

        var middle = last < 2 ? last : Chance(3) is var chance && chance < 0.5f ? 1
            : 1 + (int)((chance - 0.5f) * 2f * (last - 1)) % (last - 1);
        return [(Left ? 0 : Right ? last : middle, Area.Left, Area.Right)];
    }

    // Ground one tile high takes its lower third from the bottom row. A tile cut off below is measured from the lower edge.
    private IEnumerable<(int Row, float Top, float Bottom, float At)> Rows(int last)
    {
        const float size = View.UnitsPerCell;
        if (last == 0)
            return [(0, Area.Top, Area.Top + size, Area.Top)];

        var split = Area.Bottom - size / 3f;
        if (Up && Down)
            return [(0, Area.Top, split, Area.Top), (last, split, Area.Bottom, Area.Bottom - size)];

        return [Up ? (0, Area.Top, Area.Bottom, Area.Top) : (Down ? last : last / 2, Area.Top, Area.Bottom, Area.Bottom - size)];
    }
}
