namespace Drovane.Engine;

/// <summary>Places its children in lines of equal cells.</summary>
public sealed class Grid : Group
{
    public Grid() => Align = Align.TopLeft;

    [Authored("Cells in a line. 0: as many as fit.")]
    public int Columns { get; set => Change(ref field, value); }

    [Authored("Cells in a column; they then go down first.")]
    public int Rows { get; set => Change(ref field, value); }

    [Authored("Left out: an equal share of the width, or the widest child.")]
    public float? CellWidth { get; set => Change(ref field, value); }

    [Authored("Left out: the highest child.")]
    public float? CellHeight { get; set => Change(ref field, value); }

    [Authored("Where the first child stands.")]
    public Align Corner { get; set => Change(ref field, value); } = Align.TopLeft;

    public override Vector2 Measure(float width = float.PositiveInfinity)
    {
        var count = Count();
        var cell = Cell(width - 2f * Pad);
        var columns = ColumnsFor(count, cell.X, width - 2f * Pad);
        var lines = (count + columns - 1) / columns;
        return new Vector2(Length(Math.Min(columns, count), cell.X), Length(lines, cell.Y)) + new Vector2(2f * Pad);
    }

    internal override void ArrangeChildren()
    {
        ArrangeFree();
        var count = Count();
        if (count == 0)
            return;

        var inside = Inside;
        var cell = Cell(inside.Width);
        var columns = ColumnsFor(count, cell.X, inside.Width);
        var lines = (count + columns - 1) / columns;
        var share = Align.Share();
        var bottom = inside.Bottom + (inside.Height - Length(lines, cell.Y)) * share.Y;
        var index = 0;
        foreach (var o in Object.ChildList)
        {
            if (LaidOut(o) is not { Free: false } child)
                continue;

            var (column, line) = Rows > 0 ? (index / lines, index % lines) : (index % columns, index / columns);
            var inLine = Rows > 0 ? columns : Math.Min(columns, count - line * columns);
            if (Corner is Align.TopRight or Align.BottomRight or Align.Right)
                column = inLine - 1 - column;
            if (Corner is Align.TopLeft or Align.TopRight or Align.Top)
                line = lines - 1 - line;
            var left = inside.Left + (inside.Width - Length(inLine, cell.X)) * share.X;
            var corner = new Vector2(left + column * (cell.X + Space), bottom + line * (cell.Y + Space));
            child.PlaceIn(new Box(corner, corner + cell).Grown(-child.Margin), Align.Middle,
                child is { Width: null, Left: null, Right: null }, child is { Height: null, Top: null, Bottom: null });
            index++;
        }
    }

    private int Count()
    {
        var count = 0;
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { Free: false })
                count++;
        return count;
    }

    private Vector2 Cell(float width)
    {
        var shared = CellWidth ?? (Columns > 0 && float.IsFinite(width) ? (width - (Columns - 1) * Space) / Columns : null);
        if (shared is { } w && CellHeight is { } h)
            return new(w, h);

        var largest = Vector2.Zero;
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { Free: false } child)
                largest = Vector2.Max(largest, child.Outer((shared ?? width) - 2f * child.Margin) + new Vector2(2f * child.Margin));
        return new(shared ?? largest.X, CellHeight ?? largest.Y);
    }

    private int ColumnsFor(int count, float cell, float width)
    {
        if (Rows > 0)
            return Math.Max(1, (count + Rows - 1) / Rows);
        if (Columns > 0)
            return Columns;

        return float.IsFinite(width) ? Math.Max(1, (int)((width + Space + 0.01f) / MathF.Max(1f, cell + Space))) : Math.Max(1, count);
    }

    private float Length(int cells, float size) => cells * size + Math.Max(0, cells - 1) * Space;
}
