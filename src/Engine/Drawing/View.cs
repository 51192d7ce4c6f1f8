namespace Drovane.Engine;

/// <summary>From where the room is seen.</summary>
/// <param name="FromWorld">From world units to the painter's canvas units.</param>
/// <param name="Seen">What is seen of the world.</param>
/// <param name="Focus">The place that layers with parallax follow.</param>
internal readonly record struct View(Matrix3x2 FromWorld, Box Seen, Vector2 Focus)
{
    /// <summary>Canvas units of one world unit when nothing is enlarged.</summary>
    public const float UnitsPerCell = 60f;
}
