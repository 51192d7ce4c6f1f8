using SkiaSharp;

namespace Drovane.Engine;

/// <summary>Letters that no font of the game has, taken from the machine's own fonts: names in other scripts.</summary>
internal static class SystemFonts
{
    private static readonly string[] LinuxFolders =
        ["/usr/share/fonts", "/usr/local/share/fonts", Path
            .Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts")];

    private static readonly Dictionary<int, Face?> Found = [];
    private static readonly List<Face> Used = [];

    public static Face? For(int rune)
    {
        if (Found.TryGetValue(rune, out var face))
            return face;

        face = Used.Find(f => f.Glyph(rune) != 0);
        if (face is null && Search(rune) is { } type)
            Used.Add(face = Face.Of(type));
        return Found[rune] = face;
    }

    // On Linux the drawing library is built without the service that knows the installed fonts.
    private static SKTypeface? Search(int rune)
    {
        if (!OperatingSystem.IsLinux())
            return SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, rune);

        SKTypeface? best = null;
        foreach (var folder in LinuxFolders.Where(Directory.Exists))
            foreach (var file in Directory.EnumerateFiles(folder, "*.?t?", SearchOption.AllDirectories))
            {
                if (SKTypeface.FromFile(file) is not { } type)
                    continue;

                using var font = type.ToFont();
                if (font.ContainsGlyph(rune) && type.FontWeight > (best?.FontWeight ?? 0) && !type.IsItalic)
                    (best, type) = (type, best);
                type?.Dispose();
                if (best?.FontWeight >= (int)SKFontStyleWeight.Bold)
                    return best;
            }

        return best;
    }
}
