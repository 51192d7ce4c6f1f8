namespace Drovane.Engine;

/// <summary>Renders one tone or noise with its filter and its loudness over time.</summary>
internal struct LayerVoice
{
    // Half a millisecond: pitch, filter and level move once a block.
    private const int Block = 24;
    private const float Silence = 0.0003f;

    private readonly SoundLayer _layer;
    private readonly Source _source;
    private readonly float _total;
    private readonly float _cut;
    private readonly float _cutTo;
    private readonly float _cutSeconds;
    private StateFilter _filter;
    private float _even = 1f;

    public LayerVoice(SoundLayer layer, float note, float length, Dice dice)
    {
        _layer = layer;
        _total = LengthOf(layer, length);
        _source = layer is Tone tone ? new ToneSource(tone, note, _total, dice) : new NoiseSource((Noise)layer, _total, dice);
        _cut = layer.Cut.Of(note);
        _cutTo = layer.CutTo?.Of(note) ?? _cut;
        _cutSeconds = layer.CutSeconds > 0f ? layer.CutSeconds : _total;
        _filter = new StateFilter(_cut, layer.Peak);
        SetFilter(_cut);
    }

    /// <summary>Seconds of a layer whose key is held that long.</summary>
    public static float LengthOf(SoundLayer layer, float held) =>
        layer.Sustain > 0f ? (held > 0f ? held : layer.Seconds) + layer.Fade : layer.Seconds;

    public void Render(Span<float> into, float volume)
    {
        Span<float> block = stackalloc float[Block];
        var count = Math.Min((int)(_total * Synth.Rate), into.Length);
        var level = LevelAt(0f);
        for (var start = 0; start < count; start += Block)
        {
            var seconds = (float)start / Synth.Rate;
            block.Clear();
            _source.Fill(block, seconds);
            Samples.Drive(block, _layer.Drive);
            Sift(block, seconds);

            var next = LevelAt(seconds + (float)Block / Synth.Rate);
            if (next < Silence && seconds > _layer.Attack)
                break;

            if (_layer.Tremolo.Y > 0f)
                next *= 1f - _layer.Tremolo.Y * (0.5f - 0.5f * MathF.Cos(seconds * _layer.Tremolo.X * MathF.Tau));
            Samples.Ramp(block, level, next);
            Samples.Mix(block, into[start..count], volume * _even);
            level = next;
        }
    }

    private void Sift(Span<float> block, float seconds)
    {
        if (_layer.Filter == Filter.None)
            return;

        if (_cut != _cutTo)
            SetFilter(Source.Glide(_cut, _cutTo, seconds / _cutSeconds));
        _filter.Run(block, _layer.Filter);
    }

    private void SetFilter(float hertz)
    {
        _filter.Set(hertz);
        if (_layer is not Noise || _layer.Filter == Filter.None)
            return;

        // A filter lets only a part of a noise through: keep it as loud as a tone.
        const float most = 8f;
        var width = _layer.Filter switch
        {
            Filter.Low => hertz,
            Filter.Band => hertz / _layer.Peak,
            _ => Synth.Rate / 2f - hertz,
        };
        _even = MathF.Min(most, 0.9f * MathF.Sqrt(Synth.Rate / 2f / width));
    }

    private readonly float LevelAt(float time)
    {
        if (time < _layer.Attack)
            return time / _layer.Attack;

        time -= _layer.Attack;
        if (_layer.Sustain <= 0f)
        {
            if (time <= _layer.Hold)
                return 1f;

            var part = (time - _layer.Hold) / (_total - _layer.Attack - _layer.Hold);
            return part is >= 0f and < 1f ? MathF.Pow(1f - part, _layer.Fall) : 0f;
        }

        var fall = Math.Clamp(1f - (time - _layer.Hold) / _layer.Decay, 0f, 1f);
        var level = _layer.Sustain + (1f - _layer.Sustain) * fall * fall;
        var left = (_total - _layer.Attack - time) / _layer.Fade;
        return left >= 1f ? level : left <= 0f ? 0f : level * left * left;
    }
}
