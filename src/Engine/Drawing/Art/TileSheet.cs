namespace Drovane.Engine;

/// <summary>Another drawing that grows on some of the tiles.</summary>
/// <param name="Share">On how many of them, 0 to 1.</param>
internal readonly record struct TileGrowth(string Sprite, float Share);

/// <summary>How a drawing is cut into tiles: left end, middles, right end; top, filling, bottom.</summary>
internal sealed record TileSheet(int Columns, int Rows)
{
    public TileGrowth? Above { get; init; }
    public TileGrowth? Below { get; init; }

    /// <summary>A row of square pieces, one of which may lie in an inner tile.</summary>
    public TileGrowth? Inside { get; init; }
}
