/*
 * Gives physics an open chain of lines, one piece between each two neighbouring points; the last
 * point is not joined to the first.
 */
namespace Drovane.Engine;

/// <summary>A line through several points: slopes and outlines.</summary>
public sealed class EdgeCollider : Collider
{
    private List<Vector2> _points = [];

    [Authored("The corners of the line, in order.", Required = true)]
    public List<Vector2> Points
    {
        get => _points;
        set
        {
            _points = value;
            ShapeChanged();
        }
    }

    /// <summary>
    /// Five points make four lines; the floor of 0 keeps an empty list from giving −1.
    /// </summary>
    internal override int PieceCount => Math.Max(_points.Count - 1, 0);

    internal override Piece PieceAt(int index) =>
        Piece.Line(Object.ToWorld(_points[index] + Offset), Object.ToWorld(_points[index + 1] + Offset));

    private protected override Box Measure()
    {
        var bounds = Box.Empty;
        foreach (var point in _points)
            bounds = bounds.With(Object.ToWorld(point + Offset));
        return bounds;
    }
}
