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
            var headroom = 20f * MathF.Log10(Samples.Peak / Samples.Loudest(samples) / sound.Volume.Max);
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
    public void All_tunes_are_about_as_loud_as_each_other()
    {
        const int bars = 8;
        var faults = new List<string>();
        foreach (var id in Assets.All(nameof(Music)))
        {
            var mixer = new TuneMixer(Assets.Get<Music>(id)!);
            var (left, right) = (new float[bars * mixer.BarLength / TuneMixer.Block * TuneMixer.Block], new float[TuneMixer.Block]);
            for (var i = 0; i < left.Length; i += TuneMixer.Block)
                mixer.Fill(left.AsSpan(i, TuneMixer.Block), right);
            // One of two channels: 3 dB below the whole.
            var loudness = Loudness.Of(left, (float)left.Length / Synth.Rate) + 3f;
            if (loudness is < -29f or > -23f || Samples.Loudest(left) > Samples.Peak)
                faults.Add($"{id}: {loudness:0.0} LUFS");
        }
        Assert.Empty(faults);
    }
}
