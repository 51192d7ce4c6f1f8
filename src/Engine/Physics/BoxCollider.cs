/*
 * Gives physics a turned rectangle in two forms, both from the same scaled half size: a
 * four-cornered piece for exact tests, and the upright box around it for the rough search.
 */
namespace Drovane.Engine;

/// <summary>A rectangle that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    private Vector2 _size = Vector2.One;

    [Authored("Width and height.")]
    public Vector2 Size
    {
        get => _size;
        set
        {
            _size = value;
            ShapeChanged();
        }
    }

    internal override int PieceCount => 1;

    internal override bool IsUprightBox => Object.Right.Y == 0f;

    internal override Piece PieceAt(int index)
    {
        var o = Object;
        var half = Vector2.Abs(_size * o.Scale) / 2f;
        return Piece.Box(o.ToWorld(Offset), half, o.Right);
    }

    private protected override Box Measure()
    {
        var o = Object;
        var half = Vector2.Abs(_size * o.Scale) / 2f;
        var right = o.Right;
        if (right.Y != 0f)
        {
            // Each upright half side is the sum of what both turned half sides reach along it:
            // half (2, 1) with right (0.6, 0.8) gives (2, 2.2).
            right = Vector2.Abs(right);
            half = new(half.X * right.X + half.Y * right.Y, half.X * right.Y + half.Y * right.X);
        }
        var centre = o.ToWorld(Offset);
        return new(centre - half, centre + half);
    }
}
