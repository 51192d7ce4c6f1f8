namespace Drovane.Engine;

/// <summary>A shape that casts find and that touches others.</summary>
[Order(-1000)]
public abstract class Collider : Component
{
    private Box _bounds;
    private bool _solid;
    private Vector2 _offset;
    private LayerMask _skip;

    /// <summary>Solids stop what moves by casts; the others are areas.</summary>
    [Authored("Stops what moves; otherwise an area.")]
    public bool Solid
    {
        get => _solid;
        set
        {
            if (_solid == value)
                return;

            _solid = value;
            if (Bank is null)
                return;

            Touches.End(this);
            Physics.Remove(this);
            Physics.Add(this);
        }
    }

    [Authored("Place of the middle on the object.")]
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            _offset = value;
            ShapeChanged();
        }
    }

    /// <summary>No touches with these layers; casts see it all the same.</summary>
    [Authored("Layers it does not touch; casts see it all the same.")]
    public LayerMask Skip
    {
        get => _skip;
        set => _skip = value;
    }

    /// <summary>The upright box around it, at its present place.</summary>
    public Box Bounds
    {
        get
        {
            // Only what is switched on is told that it moved.
            if (IsStale || Bank is null)
            {
                _bounds = Measure();
                IsStale = false;
            }
            return _bounds;
        }
    }

    /// <summary>Where physics keeps its bounds while it is switched on.</summary>
    internal Bank? Bank { get; set; }

    internal int Slot { get; set; }

    /// <summary>Moved since its bounds were last taken.</summary>
    internal bool IsStale { get; set; } = true;

    /// <summary>Its bounds in the bank are out of date and noted there.</summary>
    internal bool IsNoted { get; set; }

    /// <summary>How many others touch it now.</summary>
    internal int TouchCount { get; set; }

    internal abstract int PieceCount { get; }

    /// <summary>The same as its bounds, so that nothing finer needs a look.</summary>
    internal virtual bool IsUprightBox => false;

    /// <summary>The nearest point of the shape; the point itself if it lies inside.</summary>
    public Vector2 Nearest(Vector2 p)
    {
        var nearest = p;
        var least = float.PositiveInfinity;
        for (var i = 0; i < PieceCount; i++)
        {
            var candidate = PieceAt(i).Nearest(p);
            var distance = Vector2.DistanceSquared(candidate, p);
            if (distance < least)
                (nearest, least) = (candidate, distance);
        }
        return nearest;
    }

    public bool Holds(Vector2 p) => Bounds.Holds(p) && Vector2.DistanceSquared(Nearest(p), p) < 1e-10f;

    /// <summary>One convex piece of the shape, in the world.</summary>
    internal abstract Piece PieceAt(int index);

    protected override void OnEnabled()
    {
        (Object.Colliders ??= []).Add(this);
        Physics.Add(this);
    }

    protected override void OnDisabled()
    {
        Object.Colliders?.Remove(this);
        Physics.Remove(this);
    }

    private protected abstract Box Measure();

    private protected void ShapeChanged()
    {
        if (Bank is not null)
            Physics.Moved(this);
    }
}
