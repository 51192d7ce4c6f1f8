namespace Drovane.Engine;

public readonly record struct GradientKey(float Time, Color Color);

/// <summary>Colours from 0 to 1, blended or held until the next one.</summary>
public sealed class Gradient(IReadOnlyList<GradientKey> keys, bool steps = false)
{
    public IReadOnlyList<GradientKey> Keys { get; } = keys;

    public bool Steps { get; } = steps;

    public static Gradient Constant(Color color) => new([new(0f, color)]);

    public Color At(float time)
    {
        var keys = Keys;
        if (keys.Count == 0)
            return Color.White;

        if (time <= keys[0].Time)
            return keys[0].Color;

        for (var i = 1; i < keys.Count; i++)
        {
            var next = keys[i];
            if (time >= next.Time)
                continue;

            var last = keys[i - 1];
            return Steps ? last.Color : Color.Lerp(last.Color, next.Color, (time - last.Time) / (next.Time - last.Time));
        }
        return keys[^1].Color;
    }
}
