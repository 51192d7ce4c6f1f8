/*
 * Reads the palette table once, when the class is first used, into static lookups by name and from
 * colour back to name. Drawings then pass their colours through Exchange, which goes from colour
 * to name to the palette's swatch, so only colours that exactly equal a named one can be swapped.
 */
using System.Xml.Linq;

namespace Drovane.Engine;

/// <summary>The named colours and sets of swatches from content/palettes.xml.</summary>
public static class Palettes
{
    private const string File = "palettes.xml";

    private static readonly Palette Colors = new("");
    private static readonly Dictionary<Color, string> Names = [];
    private static readonly Dictionary<string, Palette> Named = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Compares case, unlike Named, so two spellings of a missing name are logged separately.
    /// </summary>
    private static readonly HashSet<string> Unknown = [];

    /// <summary>
    /// A fault thrown here surfaces as a TypeInitializationException, and again at each later use
    /// of the class.
    /// </summary>
    static Palettes()
    {
        foreach (var row in ContentTable.Rows(File))
        {
            // Several Colors rows merge into one set, whereas a repeated palette name replaces the
            // earlier palette whole.
            if (row.Name.LocalName == "Colors")
                Read(row, Colors);
            else if (row.Attribute("Name")?.Value is { } name)
                Read(row, Named[name] = new Palette(name));
            else
                throw ContentTable.Fault(File, row, "a palette needs a Name");
        }
        // When two names share a colour, TryAdd keeps the first, and palettes can replace that
        // colour only under that name.
        foreach (var (name, color) in Colors.Swatches)
            Names.TryAdd(color, name);
    }

    /// <summary>A colour by its name, such as "fire".</summary>
    public static bool FindColor(string name, out Color color) => Colors.Find(name, out color);

    /// <summary>A set of swatches. Null for no name; an unknown one is logged once.</summary>
    public static Palette? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (Named.TryGetValue(name, out var palette))
            return palette;

        if (Unknown.Add(name))
            Log.Warning($"Palettes: no palette is named '{name}', the drawings keep their own colours");
        return null;
    }

    public static IEnumerable<string> All => Named.Keys;

    public static bool Has(string name) => Named.ContainsKey(name);

    /// <summary>What a palette has in place of a named colour; any other stays.</summary>
    internal static Color Exchange(in Color color, Palette palette)
    {
        // The lookup ignores alpha: a named colour at alpha 0.5 is found as its opaque self, and
        // its replacement is faded by 0.5.
        var own = Names.TryGetValue(color.WithAlpha(1f), out var name) && palette.Find(name, out var other) ? other.Faded(color.A) : color;
        // The dye comes last, so it also turns colours that have no name or no swatch.
        return palette.Dye?.ReplaceHue(own) ?? own;
    }

    private static void Read(XElement row, Palette palette)
    {
        foreach (var swatch in row.Attributes())
            if (swatch.Name.LocalName != "Name")
                palette.Set(swatch.Name.LocalName,
                    Color.TryParse(swatch.Value, out var color) ? color
                        : throw ContentTable.Fault(File, row, $"'{swatch.Value}' is no colour"));
    }
}
