namespace Drovane.Engine;

/// <summary>A rectangle on a canvas, placed by layout.</summary>
[Node]
public class Widget : Component
{
    /// <summary>Someone moved the object by hand: layouts keep that.</summary>
    internal void ShiftBy(Vector2 by) { }
}
