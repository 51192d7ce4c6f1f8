namespace Drovane.Engine;

/// <summary>The fonts by name: Label for headings and buttons, Text for reading, Damage for numbers in a fight.</summary>
public static class Fonts
{
    private const string Folder = "fonts";

    private static readonly Dictionary<string, Font> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Label"] = new("Label"),
        ["Text"] = new("Text") { Outline = 0f },
        ["Text Bold"] = new("Text Bold") { Outline = 0f },
        ["Damage"] = new("Damage"),
    };

    static Fonts()
    {
        Add("Label", "OpenSans_SemiCondensed-ExtraBold.ttf");
        Add("Text", "OpenSans_SemiCondensed-Bold.ttf");
        Add("Text Bold", "OpenSans_SemiCondensed-ExtraBold.ttf");
        Add("Damage", "OpenSans_Condensed-ExtraBold.ttf");
    }

    /// <summary>Adds files to a font, to be asked for letters that the earlier ones lack. A new name makes a new font.</summary>
    public static void Add(string name, params ReadOnlySpan<string> files)
    {
        if (!All.TryGetValue(name, out var font))
            All[name] = font = new(name);
        foreach (var file in files)
            font.Add(Path.Combine(AppContext.BaseDirectory, Folder, file));
    }

    /// <summary>Whether a font has all letters of a text.</summary>
    public static bool Has(string name, string text)
    {
        var font = Named(name);
        foreach (var rune in text.EnumerateRunes())
            if (!IsInvisible(rune.Value) && !font.Find(rune.Value, out _, out _))
                return false;

        return true;
    }

    /// <summary>Has every text look for its letters once more.</summary>
    internal static void ReadAgain()
    {
        foreach (var font in All.Values)
            font.Changed();
    }

    /// <summary>An unknown name is told once and shown as a label.</summary>
    internal static Font Named(string name)
    {
        if (All.TryGetValue(name, out var font))
            return font;

        Log.Warning($"Fonts: no font is named '{name}'");
        return All[name] = All["Label"];
    }

    internal static Font Bold(Font font) => All.GetValueOrDefault(font.BoldName, font);

    /// <summary>Marks that join or vary emoji, and line control: they take no room.</summary>
    internal static bool IsInvisible(int rune) => rune is < ' ' or 0xfe0e or 0xfe0f or 0x200b or 0x200d;
}
