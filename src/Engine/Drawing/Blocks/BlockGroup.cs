namespace Drovane.Engine;

/// <summary>Blocks of one sheet that are drawn together, cut into square pieces so that one change costs little.</summary>
internal sealed class BlockGroup(Block first)
{
    /// <summary>World units along the side of a piece.</summary>
    public const int PieceSize = 8;

    // A piece also shows what sticks out of blocks beside it: grass, vines, ink and shadow.
    private const float Reach = 3f;

    private readonly Dictionary<(int X, int Y), BlockPiece> _pieces = [];
    private readonly GroundArt _art = new(first.Sprite!) { Pattern = first.Pattern };

    /// <summary>Draws the whole group in its place in the order.</summary>
    public Block First { get; } = first;

    public List<Block> Blocks { get; } = [];

    public bool Takes(Block block) =>
        !First.IsAlone && !block.IsAlone && block.Sprite == First.Sprite && block.Sort == First.Sort && block.Order == First.Order
        && block.Object.ShownPalette == First.Object.ShownPalette && block.Color == First.Color && block.Blend == First.Blend
        && block.Pattern == First.Pattern;

    /// <summary>Cuts the group anew and keeps the pieces around which nothing has changed.</summary>
    /// <param name="before">The pieces of the group that was here before.</param>
    public void Cut(BlockGroup? before)
    {
        var origin = First.IsAlone ? First.Position - First.Home : Vector2.Zero;
        foreach (var block in Blocks)
        {
            var area = block.Area.Moved(-origin).Grown(Reach);
            for (var y = Floor(area.Bottom); y <= Floor(area.Top); y++)
                for (var x = Floor(area.Left); x <= Floor(area.Right); x++)
                    if (!_pieces.ContainsKey((x, y)))
                        Add(x, y, origin, before);
        }
    }

    public void Draw(Painter painter, in View view)
    {
        var place = (First.IsAlone ? Matrix3x2.CreateTranslation(First.Position - First.Home) : Matrix3x2.Identity) * view.FromWorld;
        var tint = First.Tint;
        var detail = Painter.DetailFor(First.Sprite!, 1f, new Vector2(place.M11, place.M12).Length() / View.UnitsPerCell);
        var seen = view.Seen.Moved(First.IsAlone ? First.Home - First.Position : Vector2.Zero);
        foreach (var piece in _pieces.Values)
        {
            if (piece.Area.Meets(seen))
                piece.Draw(painter, place, tint, detail);
            else if (piece.Area.Meets(seen.Grown(PieceSize)))
                piece.Prepare(tint, detail);
        }
    }

    private static int Floor(float at) => (int)MathF.Floor(at / PieceSize);

    private void Add(int x, int y, Vector2 origin, BlockGroup? before)
    {
        var area = new Box(x * PieceSize, y * PieceSize, (x + 1) * PieceSize, (y + 1) * PieceSize);
        var near = area.Grown(Reach);
        var blocks = Blocks.Select(b => b.Area.Moved(-origin)).Where(b => b.Meets(near)).ToList();
        _pieces[(x, y)] = before?._pieces.GetValueOrDefault((x, y)) is { } old && old.Shows(_art, blocks)
            ? old
            : new BlockPiece(_art, area, blocks);
    }
}
