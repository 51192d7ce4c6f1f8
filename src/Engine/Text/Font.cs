namespace Drovane.Engine;

/// <summary>A named font: its files are asked for a letter one after the other.</summary>
internal sealed class Font(string name)
{
    private readonly HashSet<string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Face> _faces = [];

    public string Name { get; } = name;

    /// <summary>The name that its heavier cut has, if there is one.</summary>
    public string BoldName { get; } = name + " Bold";

    /// <summary>The line around the letters, as a share of their size.</summary>
    public float Outline { get; init; } = 0.2f;

    /// <summary>Counts up when letters may look different.</summary>
    public int Version { get; private set; }

    public float CapHeight => _faces.Count > 0 ? _faces[0].CapHeight : 0.7f;

    public void Add(string file)
    {
        if (!_files.Add(file))
            return;

        if (Face.Open(file) is { } face)
        {
            _faces.Add(face);
            Changed();
        }
        else
            Log.Warning($"Fonts: '{file}' of the font {Name} is missing or damaged");
    }

    public void Changed() => Version++;

    /// <summary>Finds the letter in these files only.</summary>
    public bool Find(int rune, out Face face, out ushort glyph)
    {
        foreach (var candidate in _faces)
            if ((glyph = candidate.Glyph(rune)) != 0)
            {
                face = candidate;
                return true;
            }

        (face, glyph) = (null!, 0);
        return false;
    }
}
