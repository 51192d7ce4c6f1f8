namespace Drovane.Engine;

/// <summary>Numbers over time, joined by straight lines, or held until the next one.</summary>
public sealed class Curve(IReadOnlyList<Vector2> keys, bool steps = false)
{
    /// <summary>Time and value of each key, in order of time.</summary>
    public IReadOnlyList<Vector2> Keys { get; } = keys;

    public bool Steps { get; } = steps;

    public float Seconds => Keys.Count == 0 ? 0f : Keys[^1].X;

    public static Curve Constant(float value) => new([new(0f, value)]);

    public float At(float time)
    {
        var keys = Keys;
        if (keys.Count == 0)
            return 0f;

        if (time <= keys[0].X)
            return keys[0].Y;

        for (var i = 1; i < keys.Count; i++)
        {
            var next = keys[i];
            if (time >= next.X)
                continue;

            var last = keys[i - 1];
            return Steps ? last.Y : last.Y + (next.Y - last.Y) * (time - last.X) / (next.X - last.X);
        }
        return keys[^1].Y;
    }
}
