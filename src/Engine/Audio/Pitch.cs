using System.Globalization;

namespace Drovane.Engine;

/// <summary>Hertz ("440"), a note ("A4"), or a multiple of the note being played ("x2").</summary>
public readonly record struct Pitch(float Value, bool IsRelative = false)
{
    public float Of(float note) => IsRelative ? Value * note : Value;

    public static bool TryParse(string text, out Pitch pitch)
    {
        pitch = default;
        if (Scale.TryNote(text, out var note))
            pitch = new(Scale.Hertz(note));
        else
        {
            var isRelative = text.StartsWith('x');
            if (!float.TryParse(isRelative ? text.AsSpan(1) : text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                || value <= 0f)
                return false;
            pitch = new(value, isRelative);
        }
        return true;
    }
}
