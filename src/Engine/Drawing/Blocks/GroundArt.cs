namespace Drovane.Engine;

/// <summary>A sheet of tiles with the drawings that grow on it.</summary>
internal sealed record GroundArt(Artwork Sheet, TileSheet Tiles, Artwork? Above, Artwork? Below, Artwork? Inside)
{
    public GroundArt(Sprite sheet) : this(sheet.Art, sheet.Art.Tiles ?? new(1, 1),
        Find(sheet.Art.Tiles?.Above), Find(sheet.Art.Tiles?.Below), Find(sheet.Art.Tiles?.Inside))
    { }

    public int Pattern { get; init; }

    private static Artwork? Find(TileGrowth? growth) => growth is { } g ? Assets.Get<Sprite>(g.Sprite)?.Art : null;
}
