namespace Drovane.Engine;

/// <summary>How loud the ear finds samples, in LUFS.</summary>
internal static class Loudness
{
    public const float Window = 0.1f;

    /// <summary>The loudest stretch of that many seconds.</summary>
    public static float Of(ReadOnlySpan<float> samples, float window = Window)
    {
        // Two filters in a row: the head lifts what is high, the ear drops what is very low.
        var count = Math.Max(1, (int)(window * Synth.Rate));
        var powers = new double[count];
        double a1 = 0d, a2 = 0d, b1 = 0d, b2 = 0d, sum = 0d, most = 0d;
        for (var i = 0; i < samples.Length; i++)
        {
            var a = samples[i] + 1.69065929318241 * a1 - 0.73248077421585 * a2;
            var head = 1.53512485958697 * a - 2.69169618940638 * a1 + 1.19839281085285 * a2;
            (a2, a1) = (a1, a);
            var b = head + 1.99004745483398 * b1 - 0.99007225036621 * b2;
            var ear = b - 2d * b1 + b2;
            (b2, b1) = (b1, b);
            // What left the window makes room for what comes in.
            ref var power = ref powers[i % count];
            sum += ear * ear - power;
            power = ear * ear;
            most = Math.Max(most, sum);
        }
        return (float)(-0.691 + 10d * Math.Log10(most / count + 1e-12));
    }

    /// <summary>Decibels as a factor.</summary>
    public static float Gain(float decibels) => MathF.Pow(10f, decibels / 20f);
}
