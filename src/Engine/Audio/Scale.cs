namespace Drovane.Engine;

/// <summary>The steps of a key, each a semitone count above its first.</summary>
public enum Mode
{
    Major,
    Minor,
    Dorian,
    Mixolydian,
    Phrygian,
    Harmonic,
}

/// <summary>Notes as numbers: 69 is A4, 440 hertz, and each semitone counts one.</summary>
internal static class Scale
{
    public const int A4 = 69;

    // A to G, above C.
    private static readonly int[] Letters = [9, 11, 0, 2, 4, 5, 7];
    private static readonly int[][] Modes =
    [
        [0, 2, 4, 5, 7, 9, 11],
        [0, 2, 3, 5, 7, 8, 10],
        [0, 2, 3, 5, 7, 9, 10],
        [0, 2, 4, 5, 7, 9, 10],
        [0, 1, 3, 5, 7, 8, 10],
        [0, 2, 3, 5, 7, 8, 11],
    ];

    public static ReadOnlySpan<int> Steps(Mode mode) => Modes[(int)mode];

    public static float Hertz(float note) => 440f * Ratio(note - A4);

    public static float Note(float hertz) => A4 + 12f * MathF.Log2(hertz / 440f);

    /// <summary>The factor between two pitches that many semitones apart.</summary>
    public static float Ratio(float semitones) => MathF.Pow(2f, semitones / 12f);

    /// <summary>A note name with its octave, such as C#5.</summary>
    public static bool TryNote(ReadOnlySpan<char> text, out int note)
    {
        if (!TryLetter(text, out note, out var read) || !int.TryParse(text[read..], out var octave))
            return false;

        note += 12 * (octave + 1);
        return true;
    }

    /// <summary>The letter at the start of a note or chord, with its sign, as semitones above C.</summary>
    public static bool TryLetter(ReadOnlySpan<char> text, out int semitones, out int read)
    {
        (semitones, read) = (0, 1);
        if (text.IsEmpty || text[0] is < 'A' or > 'G')
            return false;

        semitones = Letters[text[0] - 'A'];
        if (text.Length > 1 && text[1] is '#' or 'b')
        {
            semitones += text[1] == '#' ? 1 : -1;
            read = 2;
        }
        return true;
    }
}
