/*
 * Gives physics a disc around the offset point, as a one-cornered piece with a radius for exact
 * tests and as a square box for the rough search.
 */
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>A disc; the larger scale of its object counts.</summary>
public sealed class CircleCollider : Collider
{
    private float _radius = 0.5f;

    [Authored("Half the width.")]
    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            ShapeChanged();
        }
    }

    internal override int PieceCount => 1;

    private float WorldRadius
    {
        get
        {
            var scale = Vector2.Abs(Object.Scale);
            return _radius * MathF.Max(scale.X, scale.Y);
        }
    }

    internal override Piece PieceAt(int index) => Piece.Circle(Object.ToWorld(Offset), WorldRadius);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private protected override Box Measure()
    {
        var centre = Object.ToWorld(Offset);
        // The box has to stay square and exactly two radii wide, because Physics.Overlaps takes
        // the radius back from its width instead of asking for the piece.
        var reach = new Vector2(WorldRadius);
        return new(centre - reach, centre + reach);
    }
}
