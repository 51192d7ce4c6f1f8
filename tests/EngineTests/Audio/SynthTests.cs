namespace Drovane.EngineTests.Audio;

public sealed class SynthTests
{
    private static readonly NoteBook Notes = new();

    [Theory]
    [InlineData(Wave.Sine, 440f)]
    [InlineData(Wave.Triangle, 220f)]
    [InlineData(Wave.Saw, 880f)]
    [InlineData(Wave.Square, 1200f)]
    public void A_tone_has_its_pitch_and_length(Wave wave, float hertz)
    {
        var sound = Of(new Tone { Wave = wave, From = new(hertz), Seconds = 0.5f, Hold = 0.3f, Fall = 1f });
        var samples = Synth.Render(sound, 0, Notes);
        Assert.Equal(0.5f, Seconds(samples), 1);
        Assert.Equal(hertz, Hertz(samples.AsSpan(2400, 9600)), hertz * 0.01f);
    }

    [Fact]
    public void A_slide_ends_at_its_pitch_and_a_multiple_follows_the_note()
    {
        var sound = Of(new Tone { From = new(2f, true), To = new(1f, true), Slide = 0.1f, Seconds = 0.4f, Hold = 0.4f });
        var samples = Synth.Render(sound, 300f, 0f, 0, Notes);
        Assert.InRange(Hertz(samples.AsSpan(0, 1200)), 400f, 620f);
        Assert.Equal(300f, Hertz(samples.AsSpan(9600, 4800)), 5f);
    }

    [Fact]
    public void A_held_note_lasts_as_long_as_its_key()
    {
        var sound = Of(new Tone { Sustain = 0.8f, Decay = 0.05f, Fade = 0.1f });
        Assert.Equal(0.8f, Seconds(Synth.Render(sound, 440f, 0.7f, 0, Notes)), 1);
        Assert.Equal(0.3f, Seconds(Synth.Render(sound, 440f, 0.2f, 0, Notes)), 1);
    }

    [Fact]
    public void Loudness_follows_the_ear()
    {
        // A full sine of 997 hertz on one channel measures −3.01 LUFS.
        var tone = Samples(997f, 1f);
        Assert.Equal(-3.01f, Loudness.Of(tone), 0.1f);
        Assert.True(Loudness.Of(Samples(60f, 1f)) < Loudness.Of(tone) - 1f);
    }

    [Fact]
    public void Variants_differ_but_each_is_always_the_same()
    {
        var sound = Of(new Noise { Seconds = 0.05f });
        Assert.Equal(Synth.Render(sound, 1, Notes), Synth.Render(sound, 1, new NoteBook()));
        Assert.NotEqual(Synth.Render(sound, 0, Notes), Synth.Render(sound, 1, Notes));
    }

    [Fact]
    public void Filters_and_rooms_do_what_they_say()
    {
        var bright = Synth.Render(Of(new Noise { Seconds = 0.3f }), 0, Notes);
        var dull = Synth.Render(Of(new Noise { Seconds = 0.3f, Filter = Filter.Low, Cut = new(500f) }), 0, Notes);
        Assert.True(Hertz(dull) < Hertz(bright) / 5f);

        var dry = new Sound { Layers = { new Tone { Seconds = 0.1f } } };
        var wet = new Sound { Layers = { new Tone { Seconds = 0.1f } }, Reverb = new Reverb { Seconds = 0.6f, Volume = 0.5f } };
        var echoing = new Sound { Layers = { new Tone { Seconds = 0.1f } }, Echo = new Echo { Seconds = 0.3f, Volume = 0.8f } };
        Assert.InRange(Seconds(Synth.Render(wet, 0, Notes)), Seconds(Synth.Render(dry, 0, Notes)) + 0.2f, 0.8f);
        Assert.InRange(Loudest(Synth.Render(echoing, 0, Notes).AsSpan(12_000, 4800)), 0.1f, 0.9f);
    }

    [Fact]
    public void Notes_of_another_sound_come_at_their_time()
    {
        Assert.True(Score.TryParse("A4 . . A5", out var score));
        var bell = new Sound { Layers = { new Tone { Seconds = 0.08f } } };
        var tune = Synth.Render(Of(new Notes { Sound = bell, Text = score, Every = 0.1f }), 0, Notes);
        Assert.Equal(440f, Hertz(tune.AsSpan(0, 2400)), 15f);
        Assert.InRange(Loudest(tune.AsSpan(6000, 6000)), 0f, 0.01f);
        Assert.Equal(880f, Hertz(tune.AsSpan(14_500, 2000)), 30f);
    }

    [Theory]
    [InlineData("A4", 440f, false)]
    [InlineData("C#5", 554.37f, false)]
    [InlineData("95.5", 95.5f, false)]
    [InlineData("x2.76", 2.76f, true)]
    public void Pitches_are_notes_hertz_or_multiples(string text, float value, bool isRelative)
    {
        Assert.True(Pitch.TryParse(text, out var pitch));
        Assert.Equal(value, pitch.Value, 2);
        Assert.Equal(isRelative, pitch.IsRelative);
    }

    [Theory]
    [InlineData("H4")]
    [InlineData("-20")]
    [InlineData("x")]
    [InlineData("")]
    public void Wrong_pitches_are_refused(string text) => Assert.False(Pitch.TryParse(text, out _));

    private static Sound Of(SoundLayer layer) => new() { Layers = { layer } };

    private static float Seconds(float[] samples) => (float)samples.Length / Synth.Rate;

    private static float Loudest(ReadOnlySpan<float> samples) => Engine.Samples.Loudest(samples);

    private static float[] Samples(float hertz, float seconds) =>
        [.. Enumerable.Range(0, (int)(seconds * Synth.Rate)).Select(i => MathF.Sin(i * hertz * MathF.Tau / Synth.Rate))];

    private static float Hertz(ReadOnlySpan<float> samples)
    {
        int first = 0, last = 0, count = 0;
        for (var i = 1; i < samples.Length; i++)
            if (samples[i - 1] < 0f && samples[i] >= 0f)
            {
                first = count == 0 ? i : first;
                last = i;
                count++;
            }
        return count < 2 ? 0f : (count - 1f) * Synth.Rate / (last - first);
    }
}
