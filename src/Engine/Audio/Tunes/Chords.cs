using System.Diagnostics.CodeAnalysis;

namespace Drovane.Engine;

/// <summary>The chords of a section, bar by bar: "Dm F C/E Gm7,C7".</summary>
public sealed class Chords
{
    private readonly Chord[][] _bars;

    private Chords(Chord[][] bars) => _bars = bars;

    public int Bars => _bars.Length;

    /// <summary>The chord that sounds at that share of a bar.</summary>
    internal Chord At(int bar, float part)
    {
        var chords = _bars[bar];
        return chords[Math.Min((int)(part * chords.Length + 0.001f), chords.Length - 1)];
    }

    public static bool TryParse(string text, [MaybeNullWhen(false)] out Chords result)
    {
        result = null;
        var bars = new List<Chord[]>();
        foreach (var bar in text.Split((char[])[' ', '|', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            var chords = new List<Chord>();
            foreach (var name in bar.Split(','))
            {
                if (!Chord.TryParse(name, out var chord))
                    return false;
                chords.Add(chord);
            }
            bars.Add([.. chords]);
        }
        result = new([.. bars]);
        return bars.Count > 0;
    }
}

/// <summary>A chord by its name, such as Dm7, Bbmaj7 or C/E.</summary>
internal sealed class Chord(int root, int bass, int[] tones)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9], ["9"] = [0, 4, 10, 14], ["m9"] = [0, 3, 10, 14], ["maj9"] = [0, 4, 11, 14], ["add9"] = [0, 4, 7, 14],
        ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10], ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10], ["7b9"] = [0, 4, 10, 13], ["5"] = [0, 7], ["13"] = [0, 4, 10, 21], ["aug"] = [0, 4, 8],
    };

    public static bool TryParse(string name, [MaybeNullWhen(false)] out Chord chord)
    {
        chord = null;
        var slash = name.IndexOf('/');
        var own = slash < 0 ? name : name[..slash];
        if (!Scale.TryLetter(own, out var root, out var read) || !Kinds.TryGetValue(own[read..], out var tones))
            return false;

        var bass = root;
        if (slash >= 0 && (!Scale.TryLetter(name.AsSpan(slash + 1), out bass, out var bassRead) || slash + 1 + bassRead != name.Length))
            return false;

        chord = new(Within(root), Within(bass), tones);
        return true;
    }

    /// <summary>
    /// The note that many steps above the root (1 the root, 3 the third, 8 the octave, 0 the bass), from the octave around <paramref
    /// name="near"/>.
    /// </summary>
    public int Degree(int step, int near, int key, ReadOnlySpan<int> scale)
    {
        if (step == 0)
            return Around(bass, near);

        var start = Around(root, near) + 12 * ((step - 1) / 7);
        var degree = (step - 1) % 7;
        // The chord's own second, third, fifth and seventh go before those of the scale.
        foreach (var tone in tones)
            if ((degree, tone % 12) is (1, 1 or 2) or (2, 3 or 4 or 5) or (4, 6 or 7 or 8) or (6, 10 or 11))
                return start + tone % 12;

        var from = 0;
        for (var i = 1; i < scale.Length; i++)
            if (Within(root - key - scale[i]) < Within(root - key - scale[from]))
                from = i;
        return start + Within(scale[(from + degree) % 7] - scale[from]);
    }

    /// <summary>The notes folded into one octave, so that neighbouring chords move by small steps. No two lie a semitone apart.</summary>
    public int[] Voicing(int near, int most)
    {
        var notes = tones.Take(most).Select(t => Around(root + t, near)).ToArray();
        return [.. notes.Select(n => notes.Contains(n + 1) ? n + 12 : n)];
    }

    private static int Around(int note, int near) => near - 6 + Within(note - (near - 6));

    private static int Within(int semitones) => (semitones % 12 + 12) % 12;
}
