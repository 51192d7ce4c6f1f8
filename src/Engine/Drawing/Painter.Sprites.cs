namespace Drovane.Engine;

public sealed partial class Painter
{
    /// <summary>A whole sprite stretched over a rectangle. What sticks out of the drawing, such as its ink, sticks out here too.</summary>
    internal void Picture(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint) { }

    /// <summary>A frame around a rectangle: the borders keep their size, the middle is stretched.</summary>
    /// <param name="border">Size of the borders as a share of the drawn one.</param>
    internal void Frame(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint, float border = 1f) { }
}
