namespace Drovane.Engine;

/// <summary>Places its children one after the other.</summary>
public abstract class Group : Widget
{
    [Authored("Space between the children.")]
    public float Space { get; set => Change(ref field, value); }

    [Authored("Space between the edge and the children.")]
    public float Pad { get; set => Change(ref field, value); }

    [Authored("Where the children stand when there is room left.")]
    public Align Align { get; set => Change(ref field, value); }

    private protected Box Inside => new(Rect.Min + new Vector2(Pad), Rect.Max - new Vector2(Pad));

    private protected void ArrangeFree()
    {
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { Free: true } child)
                child.PlaceIn(Rect, Align.Middle);
    }
}

/// <summary>A group in one line. What it does along the line is the same in both directions.</summary>
public abstract class LineGroup : Group
{
    private protected abstract bool IsAcross { get; }

    public override Vector2 Measure(float width = float.PositiveInfinity)
    {
        var (along, beside, count) = (0f, 0f, 0);
        foreach (var o in Object.ChildList)
        {
            if (LaidOut(o) is not { Free: false } child)
                continue;

            var size = child.Outer(width - 2f * (Pad + child.Margin)) + new Vector2(2f * child.Margin);
            along += Along(size);
            beside = MathF.Max(beside, Beside(size));
            count++;
        }
        along += Space * Math.Max(0, count - 1);
        return (IsAcross ? new Vector2(along, beside) : new(beside, along)) + new Vector2(2f * Pad);
    }

    internal override void ArrangeChildren()
    {
        var inside = Inside;
        var (left, grow) = Rest(inside);
        var share = Align.Share();
        var shrinkable = left < 0f ? Shrinkable(inside) : 0f;
        var kept = shrinkable > 0f ? MathF.Max(0f, 1f + left / shrinkable) : 1f;
        left += shrinkable * (1f - kept);
        var at = grow > 0f ? 0f : left * (IsAcross ? share.X : 1f - share.Y);
        foreach (var o in Object.ChildList)
        {
            if (LaidOut(o) is not { Free: false } child)
                continue;

            var own = child.Grow > 0f ? Math.Max(0f, left) * child.Grow / grow : Length(child, inside);
            var length = (child.CanShrink(IsAcross) ? own * kept : own) + 2f * child.Margin;
            var slot = IsAcross
                ? new Box(inside.Left + at, inside.Bottom, inside.Left + at + length, inside.Top)
                : new Box(inside.Left, inside.Top - at - length, inside.Right, inside.Top - at);
            child.PlaceIn(slot.Grown(-child.Margin), Align, IsAcross, !IsAcross);
            at += length + Space;
        }
        ArrangeFree();
    }

    // What the children that don't grow leave over, and the sum of all that do.
    private (float Room, float Grow) Rest(in Box inside)
    {
        var (room, grow, count) = (Along(inside.Size), 0f, 0);
        foreach (var o in Object.ChildList)
        {
            if (LaidOut(o) is not { Free: false } child)
                continue;

            room -= 2f * child.Margin + (child.Grow > 0f ? 0f : Length(child, inside));
            grow += child.Grow;
            count++;
        }
        return (room - Space * Math.Max(0, count - 1), grow);
    }

    private float Shrinkable(in Box inside)
    {
        var length = 0f;
        foreach (var o in Object.ChildList)
            if (LaidOut(o) is { Free: false } child && child.CanShrink(IsAcross))
                length += Length(child, inside);
        return length;
    }

    private float Length(Widget child, in Box inside) => Along(child.OwnSize(inside.Width - 2f * child.Margin));

    private float Along(Vector2 size) => IsAcross ? size.X : size.Y;

    private float Beside(Vector2 size) => IsAcross ? size.Y : size.X;
}

/// <summary>From left to right.</summary>
public sealed class Row : LineGroup
{
    [Authored("Left and Right do not lead out of it.")]
    public bool HoldsSideKeys { get; init; }

    private protected override bool IsAcross => true;
}

/// <summary>From top to bottom.</summary>
public sealed class Column : LineGroup
{
    private protected override bool IsAcross => false;
}
