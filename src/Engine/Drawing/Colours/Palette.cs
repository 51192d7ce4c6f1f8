namespace Drovane.Engine;

/// <summary>Other colours for the swatches of drawings, by name. A swatch that is missing keeps its own.</summary>
public sealed class Palette
{
    private readonly Dictionary<string, Color> _colors = new(StringComparer.OrdinalIgnoreCase);

    internal Palette(string name) => Name = name;

    public string Name { get; }

    /// <summary>Comes after the swatches.</summary>
    internal Dye? Dye { get; init; }

    internal IReadOnlyDictionary<string, Color> Swatches => _colors;

    internal void Set(string swatch, Color color) => _colors[swatch] = color;

    public bool Find(string swatch, out Color color) => _colors.TryGetValue(swatch, out color);
}
