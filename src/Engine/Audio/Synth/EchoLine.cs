namespace Drovane.Engine;

/// <summary>Repeats that get duller and softer.</summary>
internal static class EchoLine
{
    private const float Silence = 0.01f;

    /// <summary>Seconds until the repeats have died away.</summary>
    public static float LengthOf(Echo echo) => echo.Repeat > 0f ? echo.Seconds * MathF.Log(Silence) / MathF.Log(echo.Repeat) : echo.Seconds;

    /// <summary>The factor of a filter that follows by that share each sample.</summary>
    public static float Softness(float hertz) => 1f - MathF.Exp(-MathF.Tau * hertz / Synth.Rate);

    public static void Add(Span<float> samples, Echo echo)
    {
        var softness = Softness(echo.Low);
        var line = new float[Math.Max(1, (int)(echo.Seconds * Synth.Rate))];
        var low = 0f;
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == line.Length ? 0 : at + 1)
        {
            low += (line[at] - low) * softness;
            line[at] = samples[i] + low * echo.Repeat;
            samples[i] += low * echo.Volume;
        }
    }
}
