namespace Drovane.EngineTests.Audio;

public sealed class ShippedAudioTests : IDisposable
{
    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Every_sound_reaches_the_loudness_of_its_group()
    {
        var faults = new List<string>();
        foreach (var id in Assets.All(nameof(Sound)))
        {
            var sound = Assets.Get<Sound>(id)!;
            if (sound.Group is not { } group)
                continue;

            var samples = Synth.Render(sound, 0, new NoteBook());
            var headroom = 20f * MathF.Log10(Samples.Peak / Samples.Loudest(samples) / sound.Volume.Max / SoundMixer.MiddleGain);
            var missing = group.Loudness - Loudness.Of(samples) - headroom;
            if (missing > 0f || !float.IsFinite(missing))
                faults.Add($"{id} lacks {missing:0.0} dB: give it a longer body or more Drive");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Sounds_to_be_ready_exist() =>
        Assert.DoesNotContain(Assets.Get<ReadySounds>("Ready")!.Ids, static id => !Engine.Audio.Has(id));

    [Fact]
    public void Tunes_are_as_loud_as_each_other_and_breathe_and_last_a_minute_and_a_half()
    {
        var faults = new List<string>();
        foreach (var id in Assets.All(nameof(Music)))
        {
            var music = Assets.Get<Music>(id)!;
            var mixer = new TuneMixer(music);
            var seconds = (float)mixer.Bars * mixer.BarLength / Synth.Rate;
            var sections = new Dictionary<string, float>();
            var bar = 0;
            foreach (var name in music.Order.Split(' '))
            {
                mixer.NextBar = bar;
                if (!sections.ContainsKey(name))
                    sections[name] = Hear(mixer, bars: 2);
                bar += music.Sections.Find(s => s.Name == name)!.Chords!.Bars;
            }
            var (quiet, loud) = (sections.Values.Min(), sections.Values.Max());
            if (loud is < -23.5f or > -18f || loud - quiet is < 2.5f or > 9f || seconds is < 75f or > 110f)
                faults.Add($"{id}: {quiet:0.0} to {loud:0.0} LUFS, {seconds:0} s");
        }
        Assert.Empty(faults);
    }

    private static float Hear(TuneMixer mixer, int bars)
    {
        var (left, right) = (new float[bars * mixer.BarLength / TuneMixer.Block * TuneMixer.Block], new float[TuneMixer.Block]);
        for (var i = 0; i < left.Length; i += TuneMixer.Block)
            mixer.Fill(left.AsSpan(i, TuneMixer.Block), right);
        // One of two channels: 3 dB below the whole.
        return Loudness.Of(left, (float)left.Length / Synth.Rate) + 3f;
    }
}
