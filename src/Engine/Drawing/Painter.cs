namespace Drovane.Engine;

public enum Blend
{
    Normal,
    Add,
    Multiply,
}

/// <summary>Takes quads in the order in which they are to be seen, in canvas units from the lower left. Room and canvas both draw through it.</summary>
public sealed class Painter
{
    /// <summary>A rectangle of one region, at a place given as a matrix.</summary>
    /// <param name="flash">Towards this colour by its alpha; alpha 1 gives a silhouette.</param>
    public void Quad(in Region region, in Box rect, in Matrix3x2 place, in Color color, in Color flash = default, Blend blend = Blend.Normal) { }

    /// <summary>A whole sprite stretched over a rectangle. What sticks out of the drawing, such as its ink, sticks out here too.</summary>
    internal void Picture(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint) { }

    /// <summary>A frame around a rectangle: the borders keep their size, the middle is stretched.</summary>
    /// <param name="border">Size of the borders as a share of the drawn one.</param>
    internal void Frame(Sprite sprite, in Box rect, in Matrix3x2 place, in Tint tint, float border = 1f) { }

    /// <summary>Cuts off what lies outside, within the areas pushed before.</summary>
    public void PushClip(in Box area) { }

    public void PopClip() { }
}
