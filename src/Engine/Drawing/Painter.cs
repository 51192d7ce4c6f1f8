namespace Drovane.Engine;

public enum Blend
{
    Normal,
    Add,
    Multiply,
}

/// <summary>Takes quads in the order in which they are to be seen. Room and canvas both draw through it.</summary>
public sealed class Painter
{
    /// <summary>A rectangle of one region, at a place given as a matrix.</summary>
    /// <param name="flash">Towards this colour by its alpha; alpha 1 gives a silhouette.</param>
    public void Quad(in Region region, in Box rect, in Matrix3x2 place, in Color color, in Color flash = default, Blend blend = Blend.Normal) { }

    /// <summary>Cuts off what lies outside, within the areas pushed before.</summary>
    public void PushClip(in Box area) { }

    public void PopClip() { }
}
