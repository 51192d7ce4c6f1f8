using SkiaSharp;

namespace Drovane.Engine;

/// <summary>
/// Letters that no font of the game has, taken from the machine's own fonts: names in other scripts. Hundreds of files may have to be
/// asked for one, so a player's game does it on another thread, and shows the letter when it is found.
/// </summary>
internal static class SystemFonts
{
    private static readonly string[] LinuxFolders =
    [
        "/usr/share/fonts", "/usr/local/share/fonts",
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts"),
    ];

    // A folder that may not be read is passed over.
    private static readonly EnumerationOptions AllFolders = new() { RecurseSubdirectories = true };

    private static readonly Dictionary<int, Face?> Found = [];
    private static readonly List<Face> Used = [];
    private static bool _isSearching;

    public static Face? For(int rune)
    {
        if (Found.TryGetValue(rune, out var face))
            return face;

        if (Used.Find(f => f.Glyph(rune) != 0) is { } used)
            return Found[rune] = used;

        if (Time.Clock is ManualClock)
            return Keep(rune, Perf.Aside(() => Search(rune)));

        if (!_isSearching)
            SearchBeside(rune).WrapErrors();
        return null;
    }

    // One letter after the other: mostly the font of the first has the rest, too.
    private static async Task SearchBeside(int rune)
    {
        _isSearching = true;
        // Should the search fail, it isn't begun anew with each step.
        Found[rune] = null;
        try
        {
            Keep(rune, await Task.Run(() => Search(rune)));
        }
        finally
        {
            _isSearching = false;
            Fonts.ReadAgain();
        }
    }

    private static Face? Keep(int rune, SKTypeface? type)
    {
        var face = type is null ? null : Face.Of(type);
        if (face is not null)
            Used.Add(face);
        return Found[rune] = face;
    }

    // On Linux the drawing library is built without the service that knows the installed fonts.
    private static SKTypeface? Search(int rune)
    {
        if (!OperatingSystem.IsLinux())
            return SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, rune);

        SKTypeface? best = null;
        foreach (var folder in LinuxFolders.Where(Directory.Exists))
            foreach (var file in Directory.EnumerateFiles(folder, "*.?t?", AllFolders))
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
