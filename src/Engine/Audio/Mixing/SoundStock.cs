namespace Drovane.Engine;

/// <summary>A sound with its rendered forms. They are made on a pool thread when first needed.</summary>
internal sealed class SoundStock(Sound sound, bool loops)
{
    /// <summary>Sound cards play at most an octave above what is stored.</summary>
    private const float Octave = 12f;

    private Task<SoundForm[]>? _rendering;

    public Sound Sound => sound;

    public SoundTurns Turns { get; } = new(sound);

    /// <summary>The factor that brings the forms to the loudness of their group.</summary>
    public float Gain { get; private set; }

    /// <summary>How much higher than meant the forms are stored.</summary>
    public float Raised { get; } = MathF.Max(0f, (sound.Climb.Count > 0 ? sound.Climb.Max() : 0f) + sound.Pitch.Max - Octave);

    /// <summary>The rendered forms; null while they are being made.</summary>
    public SoundForm[]? Forms
    {
        get
        {
            Prepare();
            return _rendering!.IsCompletedSuccessfully ? _rendering.GetAwaiter().GetResult() : null;
        }
    }

    public void Prepare() => _rendering ??= Task.Run(Render);

    private SoundForm[] Render()
    {
        try
        {
            var notes = new NoteBook();
            var forms = new SoundForm[loops ? 1 : Math.Max(1, sound.Variants)];
            for (var i = 0; i < forms.Length; i++)
            {
                var samples = Synth.Render(sound, i, notes);
                if (loops)
                    samples = Samples.Close(samples);
                if (Raised > 0f)
                    samples = Samples.Raise(samples, Raised);
                Normalize(samples);
                // The forms differ in loudness on purpose, so all share the first one's gain.
                if (i == 0)
                    Gain = Loudness.Gain((sound.Group?.Loudness ?? new SoundGroup().Loudness) - Loudness.Of(samples));
                forms[i] = new SoundForm(samples);
            }
            return forms;
        }
        catch (Exception error)
        {
            Log.Error($"Sound {sound.Name} can't be rendered and stays silent", error);
            return [new SoundForm([0f])];
        }
    }

    private static void Normalize(Span<float> samples)
    {
        var peak = Samples.Loudest(samples);
        if (peak > 0f)
            Samples.Ramp(samples, Samples.Peak / peak, Samples.Peak / peak);
    }
}
