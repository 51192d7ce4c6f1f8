namespace Drovane.Engine;

/// <summary>A shape that casts find and that touches others.</summary>
public abstract class Collider : Component
{
    /// <summary>Solids stop what moves by casts; the others are areas.</summary>
    [Authored("Stops what moves; otherwise an area.")] public bool Solid { get; set; }

    [Authored("Place of the middle on the object.")] public Vector2 Offset { get; set; }

    /// <summary>The upright box around it, at its present place.</summary>
    public abstract Box Bounds { get; }
}
