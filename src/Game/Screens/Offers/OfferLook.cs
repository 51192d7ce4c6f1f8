namespace Drovane.Screens.Offers;

/// <summary>The look that a table gives an offer: shadow, light, picture and one more part, with semicolons.</summary>
public sealed class OfferLook(string? look)
{
    private readonly string[] _parts = (look ?? "").Split(';');

    public Color BgColorGradient => GetColor(0, "#00000059");

    public Color BgColorSolid => GetColor(1, "#F1F1F1");

    public Sprite? CustomPicture => GetPart(2) is { } name ? AssetRepositoryConverters.GetIcon(name) : null;

    public string? GetPart(int index) => _parts.ElementAtOrDefault(index) is { Length: > 0 } part ? part : null;

    /// <summary>What is missing, or no colour, gives the usual one.</summary>
    public Color GetColor(int index, string usual) =>
        Color.TryParse(GetPart(index) ?? usual, out var color) || Color.TryParse(usual, out color) ? color : Color.White;
}
