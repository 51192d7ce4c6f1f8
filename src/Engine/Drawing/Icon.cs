namespace Drovane.Engine;

/// <summary>A sprite put together from a plate, a glyph and, if wanted, a seal with a mark and the pips of a rarity.</summary>
public sealed class Icon : Definition, IDescribes<Sprite>
{
    private const float Size = 96f;
    private const float GlyphShare = 0.62f;
    private const float SealShare = 0.41f;
    private const float MarkShare = 0.205f;
    private const float PipShare = 0.15f;

    private static readonly Dictionary<(string? Plate, string Glyph, string? Mark, int Pips), Sprite> Made = [];

    [Authored("The set of swatches for plate and glyph: an element or a rarity. Left out: the glyph alone.")] public string? Plate { get; init; }
    [Authored("The drawing on it.", Required = true)] public string Glyph { get; init; } = "";
    [Authored("The sign on the seal in the corner.")] public string? Mark { get; init; }
    [Authored("Diamonds on the lower edge, from 1 for common to 5.")] public int Pips { get; init; }

    /// <summary>The sprite for such an icon, the same one each time. A drawing that is missing is left out and logged.</summary>
    public static Sprite Get(string? plate, string glyph, string? mark = null, int pips = 0)
    {
        if (Made.TryGetValue((plate, glyph, mark, pips), out var known))
            return known;

        var art = new Artwork { Id = $"{plate} {glyph} {mark}", Corner = Vector2.Zero, Size = new(Size) };
        var palette = Palettes.Find(plate);
        if (plate is not null)
        {
            Add(art, "Kit/Plate", new(0.5f), 1f, palette);
            Add(art, "Icons/Shine", new(0.5f), 1f, palette);
        }
        Add(art, "Glyphs/" + glyph, new(0.5f, pips > 0 ? 0.48f : 0.49f), GlyphShare, palette);
        for (var i = 0; i < pips; i++)
            Add(art, "Icons/Pip", new(0.5f + (i - (pips - 1) / 2f) * 0.104f, 0.94f), PipShare, palette);
        if (mark is not null)
        {
            Add(art, "Icons/Seal", new(0.82f), SealShare, null);
            Add(art, "Marks/" + mark, new(0.82f), MarkShare, null);
        }
        return Made[(plate, glyph, mark, pips)] = new Sprite(art.Id, art);
    }

    Sprite IDescribes<Sprite>.Make() => Get(Plate, Glyph, Mark, Pips);

    private static void Add(Artwork art, string sprite, Vector2 middle, float share, Palette? palette)
    {
        if (Assets.Get<Sprite>(sprite) is { } part)
            art.Layers.Add(new(part.Art, middle * Size, share * Size / part.Size.X, palette));
        else
            Log.Warning($"Icon: there is no drawing '{sprite}'");
    }
}
