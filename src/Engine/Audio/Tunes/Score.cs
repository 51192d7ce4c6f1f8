using System.Diagnostics.CodeAnalysis;

namespace Drovane.Engine;

internal enum StepKind
{
    /// <summary>A note by name.</summary>
    Note,

    /// <summary>A step above the chord's root.</summary>
    Degree,

    /// <summary>The sound at its own pitch.</summary>
    Hit,

    /// <summary>All notes of the chord.</summary>
    Chord,
}

/// <summary>
/// One note of a line. Place and length count steps; the value is a note number or a step, with its octaves added to notes only.
/// </summary>
internal readonly record struct ScoreStep(int At, int Length, StepKind Kind, int Value, int Octaves, float Volume);

/// <summary>A line of notes as text: "1..1..8.1" or "C5 . F5 G5 A5 -".</summary>
public sealed class Score
{
    private const float Loud = 1.3f;
    private const float Quiet = 0.45f;

    private readonly ScoreStep[] _steps;

    private Score(ScoreStep[] steps, int length) => (_steps, Length) = (steps, length);

    /// <summary>Steps, rests included.</summary>
    public int Length { get; }

    internal ReadOnlySpan<ScoreStep> Steps => _steps;

    public static bool TryParse(string text, [MaybeNullWhen(false)] out Score score)
    {
        score = null;
        var steps = new List<ScoreStep>();
        var at = 0;
        for (var i = 0; i < text.Length;)
        {
            if (char.IsWhiteSpace(text[i]) || text[i] == '|')
            {
                i++;
                continue;
            }
            if (!TryStep(text, ref i, at, steps))
                return false;
            at++;
        }
        score = new([.. steps], at);
        return at > 0;
    }

    private static bool TryStep(string text, ref int i, int at, List<ScoreStep> steps)
    {
        var sign = text[i];
        ScoreStep step;
        switch (sign)
        {
            case '.':
                i++;
                return true;
            case '-':
                i++;
                // It holds the last note, also over a rest that someone wrote between.
                if (steps.Count > 0)
                    steps[^1] = steps[^1] with { Length = at + 1 - steps[^1].At };
                return true;
            case >= '0' and <= '9':
                step = new(at, 1, StepKind.Degree, sign - '0', 0, 1f);
                break;
            case 'x' or 'X' or 'o':
                step = new(at, 1, StepKind.Hit, 0, 0, sign == 'X' ? Loud : sign == 'o' ? Quiet : 1f);
                break;
            case '*':
                step = new(at, 1, StepKind.Chord, 0, 0, 1f);
                break;
            default:
                var length = i + 1 < text.Length && text[i + 1] is '#' or 'b' ? 3 : 2;
                if (i + length > text.Length || !Scale.TryNote(text.AsSpan(i, length), out var note))
                    return false;
                step = new(at, 1, StepKind.Note, note, 0, 1f);
                i += length - 1;
                break;
        }
        i++;
        steps.Add(Marked(step, text, ref i));
        return true;
    }

    /// <summary>The marks after a note: ' and , an octave up and down, ! and ? loud and quiet.</summary>
    private static ScoreStep Marked(ScoreStep step, string text, ref int i)
    {
        for (; i < text.Length && text[i] is '\'' or ',' or '!' or '?'; i++)
            step = text[i] switch
            {
                '\'' => step with { Octaves = step.Octaves + 1 },
                ',' => step with { Octaves = step.Octaves - 1 },
                '!' => step with { Volume = Loud },
                _ => step with { Volume = Quiet },
            };
        return step.Kind == StepKind.Note ? step with { Value = step.Value + 12 * step.Octaves, Octaves = 0 } : step;
    }
}
