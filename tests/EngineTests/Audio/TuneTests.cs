namespace Drovane.EngineTests.Audio;

public sealed class TuneTests
{
    private static readonly Sound Bell = new() { Name = "Bell", Layers = { new Tone { Seconds = 0.3f } } };
    private static readonly Sound Click = new() { Name = "Click",
        Layers = { new Noise { Seconds = 0.05f, Filter = Filter.High, Cut = new(6000f) } } };

    [Fact]
    public void It_repeats_without_a_seam()
    {
        var mixer = new TuneMixer(Tune());
        var length = mixer.Bars * mixer.BarLength;
        Assert.Equal(0, length % TuneMixer.Block);
        var (left, _) = Play(mixer, length * 3);
        // The very first round lacks the tails of a round before.
        var strayed = 0f;
        for (var i = length; i < length * 2; i++)
            strayed = Math.Max(strayed, Math.Abs(left[i] - left[i + length]));
        Assert.InRange(strayed, 0f, 0.002f);
        Assert.True(Samples.Loudest(left) > 0.05f);
    }

    [Fact]
    public void Instruments_join_and_leave_with_the_heat_at_the_next_bar()
    {
        var mixer = new TuneMixer(Tune()) { Heat = 0f };
        Assert.True(Highs(Play(mixer, mixer.BarLength * 2).Left) < 0.001f);
        mixer.Heat = 1f;
        Play(mixer, mixer.BarLength);
        var fight = Highs(Play(mixer, mixer.BarLength).Left);
        Assert.True(fight > 0.002f, $"{fight}");
        mixer.Heat = 0f;
        Play(mixer, mixer.BarLength * 4);
        Assert.True(Highs(Play(mixer, mixer.BarLength).Left) < fight / 10f);
    }

    [Fact]
    public void Behind_a_wall_only_the_low_part_is_heard()
    {
        var open = new TuneMixer(Tune());
        var shut = new TuneMixer(Tune()) { Muffle = 1f };
        Play(shut, shut.BarLength);
        Play(open, open.BarLength);
        Assert.True(Highs(Play(shut, shut.BarLength).Left) < Highs(Play(open, open.BarLength).Left) / 10f);
    }

    [Theory]
    [InlineData("Dm", 1, 62)]
    [InlineData("Dm", 3, 65)]
    [InlineData("D", 3, 66)]
    [InlineData("G7", 7, 77)]
    [InlineData("C/E", 0, 64)]
    [InlineData("Dm", 8, 74)]
    [InlineData("Am", 2, 71)]      // the scale's own second
    public void Steps_follow_the_chord_then_the_scale(string chord, int step, int expected)
    {
        Assert.True(Chords.TryParse(chord, out var chords));
        Assert.Equal(expected, chords.At(0, 0f).Degree(step, near: 66, key: 2, Scale.Steps(Mode.Dorian)));
    }

    [Fact]
    public void A_line_reads_notes_rests_and_marks()
    {
        Assert.True(Score.TryParse("C#5 - . 1' | x X? *", out var score));
        Assert.Equal(7, score.Length);
        Assert.Equal(
            [
                new(0, 2, StepKind.Note, 73, 0, 1f),
                new(3, 1, StepKind.Degree, 1, 1, 1f),
                new(4, 1, StepKind.Hit, 0, 0, 1f),
                new(5, 1, StepKind.Hit, 0, 0, 0.45f),
                new(6, 1, StepKind.Chord, 0, 0, 1f),
            ],
            score.Steps.ToArray());
    }

    [Theory]
    [InlineData("C5 H5")]
    [InlineData("C")]
    [InlineData("")]
    [InlineData("1 & 2")]
    public void A_wrong_line_is_refused(string text) => Assert.False(Score.TryParse(text, out _));

    [Theory]
    [InlineData("Dm8")]
    [InlineData("X")]
    [InlineData("C/")]
    public void A_wrong_chord_is_refused(string text) => Assert.False(Chords.TryParse(text, out _));

    // Two bars of a bell that plays always and a click that joins in fights.
    private static Music Tune()
    {
        Assert.True(Chords.TryParse("Dm C", out var chords));
        return new Music
        {
            Tempo = 150f,
            Key = "D",
            Mode = Mode.Dorian,
            Order = "A",
            Sections = { new Section { Name = "A", Chords = chords } },
            Instruments =
            {
                new Instrument { Name = "Bell", Sound = Bell, Echo = 0.3f, Reverb = 0.3f, Phrases = { Phrase("1.3.5.8.") } },
                new Instrument { Name = "Click", Sound = Click, Heat = new(1f, 9f), Phrases = { Phrase("xxxx") } },
            },
            Echo = new Echo { Beats = 0.5f },
            Reverb = new Reverb { Seconds = 0.3f },
        };
    }

    private static Phrase Phrase(string notes)
    {
        Assert.True(Score.TryParse(notes, out var score));
        return new Phrase { Of = ["A"], Notes = score };
    }

    private static (float[] Left, float[] Right) Play(TuneMixer mixer, int samples)
    {
        var (left, right) = (new float[samples], new float[samples]);
        for (var i = 0; i + TuneMixer.Block <= samples; i += TuneMixer.Block)
            mixer.Fill(left.AsSpan(i, TuneMixer.Block), right.AsSpan(i, TuneMixer.Block));
        return (left, right);
    }

    /// <summary>How much lies above 5 kHz.</summary>
    private static float Highs(float[] samples)
    {
        var filtered = samples.ToArray();
        new StateFilter(5000f, 0.7f).Run(filtered, Filter.High);
        new StateFilter(5000f, 0.7f).Run(filtered, Filter.High);
        return MathF.Sqrt(filtered.Sum(static s => s * s) / filtered.Length);
    }
}
