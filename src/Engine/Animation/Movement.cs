using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Drovane.Engine;

/// <summary>How one number of a clip moves: a steady swing, or smoothly from key to key.</summary>
public sealed class Movement
{
    private const string WaveWord = "wave";
    private const string StepWord = "step";

    private readonly Vector2[] _keys = [];
    private readonly float[] _slopes = [];
    private readonly bool _isWave;
    private readonly bool _steps;
    private readonly (float Middle, float Swing, float Cycles, float Phase) _wave;

    /// <summary>A swing around the middle, that many times a clip.</summary>
    public Movement(float middle, float swing, float cycles = 1f, float phase = 0f) =>
        (_isWave, _wave) = (true, (middle, swing, cycles, phase));

    /// <summary>Times in seconds and values. With <paramref name="steps"/> each value holds until the next.</summary>
    public Movement(IReadOnlyList<Vector2> keys, bool steps = false)
    {
        (_keys, _steps) = ([.. keys], steps);
        _slopes = Slopes(_keys);
    }

    /// <summary>The value at a moment of a clip of that length.</summary>
    public float At(float time, float length)
    {
        if (_isWave)
        {
            var turn = length > 0f ? _wave.Cycles * time / length + _wave.Phase : _wave.Phase;
            return _wave.Swing == 0f ? _wave.Middle : _wave.Middle + _wave.Swing * MathF.Sin(turn * MathF.Tau);
        }

        var next = 0;
        while (next < _keys.Length && _keys[next].X <= time)
            next++;
        if (next == 0 || next == _keys.Length || _steps)
            return _keys[Math.Max(next - 1, 0)].Y;

        var (from, to) = (_keys[next - 1], _keys[next]);
        var width = to.X - from.X;
        var t = (time - from.X) / width;
        var rest = 1f - t;
        return rest * rest * ((1f + 2f * t) * from.Y + t * width * _slopes[next - 1])
            + t * t * ((1f + 2f * rest) * to.Y - rest * width * _slopes[next]);
    }

    /// <summary>
    /// Reads "5", "wave 0 25 1 0" (middle, swing, cycles, phase) or "0 -25, 0.3 25, 0.6 -25", if need be with a final "step".
    /// </summary>
    public static bool TryParse(string text, [MaybeNullWhen(false)] out Movement result)
    {
        result = null;
        text = text.Trim();
        if (text.StartsWith(WaveWord, StringComparison.Ordinal))
        {
            if (!TryNumbers(text[WaveWord.Length..], out var n) || n.Count is < 2 or > 4)
                return false;

            result = new(n[0], n[1], n.Count > 2 ? n[2] : 1f, n.Count > 3 ? n[3] : 0f);
            return true;
        }
        return TryKeys(text, out result);
    }

    private static bool TryKeys(string text, [MaybeNullWhen(false)] out Movement result)
    {
        result = null;
        var keys = new List<Vector2>();
        var steps = false;
        foreach (var part in text.Split(',', StringSplitOptions.TrimEntries))
        {
            if (steps)
                return false;

            if (part == StepWord)
            {
                steps = true;
                continue;
            }
            if (!TryNumbers(part, out var n) || n.Count is < 1 or > 2 || (n.Count == 2 && keys.Count > 0 && n[0] <= keys[^1].X))
                return false;

            keys.Add(n.Count == 2 ? new(n[0], n[1]) : new(0f, n[0]));
        }
        if (keys.Count == 0)
            return false;

        result = new(keys, steps);
        return true;
    }

    private static bool TryNumbers(string text, out List<float> numbers)
    {
        numbers = [];
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                return false;
            numbers.Add(number);
        }
        return true;
    }

    /// <summary>Slopes at the keys that never overshoot: level at every turning point, straight where all keys lie on a line.</summary>
    private static float[] Slopes(Vector2[] keys)
    {
        var slopes = new float[keys.Length];
        if (keys.Length < 2)
            return slopes;

        // A movement that ends where it began meets itself, whether its clip repeats or rests there.
        var isClosed = keys[0].Y == keys[^1].Y;
        for (var i = 0; i < keys.Length; i++)
        {
            var before = i > 0 ? Steepness(i) : isClosed ? Steepness(keys.Length - 1) : Steepness(1);
            var after = i < keys.Length - 1 ? Steepness(i + 1) : isClosed ? Steepness(1) : before;
            slopes[i] = before * after <= 0f ? 0f : 2f * before * after / (before + after);
        }
        return slopes;

        float Steepness(int key) => (keys[key].Y - keys[key - 1].Y) / (keys[key].X - keys[key - 1].X);
    }
}
