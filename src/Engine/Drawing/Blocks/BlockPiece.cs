/*
 * Holds one square of a block group and has its picture baked through a `PrintSet` when first
 * asked; until that is ready, `Draw` paints nothing.
 */
namespace Drovane.Engine;

/// <summary>A square of ground as one baked picture.</summary>
internal sealed class BlockPiece(GroundArt art, Box area, List<Box> blocks)
{
    private readonly PrintSet _prints = new(key => new GroundBaker(art, area, blocks, key).Bake());

    public Box Area => area;

    /// <summary>
    /// The order of the boxes counts too. If this holds, the group keeps the piece together with
    /// its baked prints.
    /// </summary>
    public bool Shows(GroundArt otherArt, List<Box> others) => otherArt == art && others.SequenceEqual(blocks);

    public void Draw(Painter painter, in Matrix3x2 place, in Tint tint, float detail)
    {
        if (_prints.Find(KeyFor(tint, detail)) is { } print)
            foreach (var piece in print.Pieces)
                painter.Quad(piece.Region, piece.Box, place, tint.Color, tint.Flash, tint.Blend);
    }

    /// <summary>Has it baked ahead, since the camera comes near.</summary>
    public void Prepare(in Tint tint, float detail) => _prints.Prepare(KeyFor(tint, detail));

    /// <summary>
    /// Colour, flash and blend stay out of the key: they are applied to the quads, so changing them
    /// bakes nothing anew.
    /// </summary>
    private static PrintKey KeyFor(in Tint tint, float detail) => new(PrintKind.Whole, detail, tint.Palette, tint.Grey);
}
