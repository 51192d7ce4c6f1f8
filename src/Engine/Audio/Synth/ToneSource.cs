namespace Drovane.Engine;

/// <summary>One or more waves that slide, tremble and bend together.</summary>
internal sealed class ToneSource : Source
{
    private const float FastestStep = 0.45f;

    private readonly Tone _tone;
    private readonly float _from;
    private readonly float _to;
    private readonly float _slide;
    private readonly float _gain;
    private readonly float[] _phases;
    private readonly float[] _detunes;
    private float _modulator;

    public ToneSource(Tone tone, float note, float seconds, Dice dice)
    {
        _tone = tone;
        _from = tone.From.Of(note);
        _to = tone.To?.Of(note) ?? _from;
        _slide = tone.Slide > 0f ? tone.Slide : seconds;
        _gain = 1f / MathF.Sqrt(tone.Copies);
        _phases = new float[tone.Copies];
        _detunes = new float[tone.Copies];
        for (var i = 0; i < tone.Copies; i++)
        {
            // Struck things start together, or they start weak.
            _phases[i] = tone.Copies == 1 || tone.Attack < 0.005f ? 0f : dice.Unit();
            _detunes[i] = tone.Copies == 1 ? 1f : Scale.Ratio(((float)i / (tone.Copies - 1) - 0.5f) * tone.Spread);
        }
    }

    public override void Fill(Span<float> block, float seconds)
    {
        var hertz = Glide(_from, _to, seconds / _slide);
        var semitones = _tone.Bend?.At(seconds) ?? 0f;
        if (_tone.Vibrato.Y > 0f)
            semitones += _tone.Vibrato.Y * MathF.Sin(seconds * _tone.Vibrato.X * MathF.Tau) * MathF.Min(1f, seconds * 6f);
        if (semitones != 0f)
            hertz *= Scale.Ratio(semitones);

        for (var copy = 0; copy < _phases.Length; copy++)
        {
            var step = MathF.Min(hertz * _detunes[copy] / Synth.Rate, FastestStep);
            _phases[copy] = _tone.Fm > 0f ? Modulated(block, _phases[copy], step, seconds, isLast: copy == _phases.Length - 1)
                : _tone.Wave switch
                {
                    Wave.Sine => Sine(block, _phases[copy], step),
                    Wave.Triangle => Triangle(block, _phases[copy], step),
                    Wave.Saw => Saw(block, _phases[copy], step),
                    _ => Square(block, _phases[copy], step),
                };
        }
    }

    private float Modulated(Span<float> block, float phase, float step, float seconds, bool isLast)
    {
        var (modulator, ratio, depth, gain) = (_modulator, _tone.Fm, _tone.FmDepth / MathF.Tau, _gain);
        if (_tone.FmFade > 0f)
        {
            var left = MathF.Max(0f, 1f - seconds / _tone.FmFade);
            depth *= left * left;
        }
        for (var i = 0; i < block.Length; i++)
        {
            block[i] += Sine(phase + depth * Sine(modulator)) * gain;
            phase = Turn(phase, step);
            modulator += step * ratio;
            modulator -= (int)modulator;
        }
        if (isLast)
            _modulator = modulator;
        return phase;
    }

    private float Sine(Span<float> block, float phase, float step)
    {
        var gain = _gain;
        for (var i = 0; i < block.Length; i++, phase = Turn(phase, step))
            block[i] += Sine(phase) * gain;
        return phase;
    }

    private float Triangle(Span<float> block, float phase, float step)
    {
        var gain = _gain;
        for (var i = 0; i < block.Length; i++, phase = Turn(phase, step))
            block[i] += (1f - 4f * MathF.Abs(phase - 0.5f)) * gain;
        return phase;
    }

    private float Saw(Span<float> block, float phase, float step)
    {
        var gain = _gain * 0.6f;
        for (var i = 0; i < block.Length; i++, phase = Turn(phase, step))
            block[i] += (2f * phase - 1f - Edge(phase, step)) * gain;
        return phase;
    }

    private float Square(Span<float> block, float phase, float step)
    {
        var (duty, gain) = (_tone.Duty, _gain * 0.5f);
        var middle = 2f * duty - 1f;
        for (var i = 0; i < block.Length; i++, phase = Turn(phase, step))
        {
            var fall = phase < duty ? phase - duty + 1f : phase - duty;
            block[i] += ((phase < duty ? 1f : -1f) + Edge(phase, step) - Edge(fall, step) - middle) * gain;
        }
        return phase;
    }

    private static float Turn(float phase, float step)
    {
        phase += step;
        return phase >= 1f ? phase - 1f : phase;
    }

    /// <summary>Sine of a number of turns: two parabolas and a correction, with overtones 60 dB down.</summary>
    private static float Sine(float turns)
    {
        turns -= MathF.Floor(turns + 0.5f);
        var y = 8f * turns - 16f * turns * MathF.Abs(turns);
        return 0.225f * (y * MathF.Abs(y) - y) + y;
    }

    /// <summary>Rounds the jumps of saw and square, which would whistle otherwise.</summary>
    private static float Edge(float phase, float step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1f;
        }
        if (phase > 1f - step)
        {
            phase = (phase - 1f) / step;
            return phase * phase + phase + phase + 1f;
        }
        return 0f;
    }
}
