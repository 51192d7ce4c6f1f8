namespace Drovane.Engine;

/// <summary>A filter that stays calm while its frequency moves.</summary>
internal struct StateFilter(float hertz, float peak)
{
    private readonly float _damping = 1f / peak;
    private float _step = Step(hertz);
    private float _band;
    private float _low;

    public void Set(float hertz) => _step = Step(hertz);

    public void Run(Span<float> samples, Filter kind)
    {
        // Locals, since the compiler can't keep fields in registers while it writes to the samples.
        var (g, k, b, l) = (_step, _damping, _band, _low);
        var a = 1f / (1f + g * (g + k));
        for (var i = 0; i < samples.Length; i++)
        {
            var band = a * (b + g * (samples[i] - l));
            var low = l + g * band;
            b = 2f * band - b;
            l = 2f * low - l;
            samples[i] = kind switch
            {
                Filter.Low => low,
                Filter.Band => band * k,
                _ => samples[i] - k * band - low,
            };
        }
        (_band, _low) = (b, l);
    }

    private static float Step(float hertz) => MathF.Tan(MathF.PI * Math.Clamp(hertz, 20f, 20_000f) / Synth.Rate);
}
