using Microsoft.Xna.Framework.Audio;

namespace Drovane.Engine;

/// <summary>Sounds and music by id. Without an audio device everything works and nothing sounds.</summary>
public static class Audio
{
    private const float MostPan = 0.6f;
    private const float DuckReturnSeconds = 0.7f;

    private static readonly Dictionary<string, MusicPlayer> Players = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<string> Missing = new(StringComparer.OrdinalIgnoreCase);
    private static SoundMixer? _mixer;
    private static List<string> _toPrepare = [];
    private static int _prepared;
    private static float _duck;
    private static bool _soundOn = true;

    /// <summary>Off, all sounds end and none begins.</summary>
    public static bool SoundOn
    {
        get => _soundOn;
        set
        {
            _soundOn = value;
            if (!value)
                StopAll();
        }
    }

    /// <summary>Off, tunes stand still in silence.</summary>
    public static bool MusicOn { get; set; } = true;

    /// <summary>Plays a sound once. An unknown id is silent and logged once, an empty one just silent.</summary>
    public static void Play(string id)
    {
        if (SoundOn && Find<Sound>(id) is { } sound)
            _mixer?.Play(sound);
    }

    /// <summary>The same from a place in the room: from its side, and softer off screen.</summary>
    public static void PlayAt(string id, Vector2 position)
    {
        if (!SoundOn || Find<Sound>(id) is not { } sound || _mixer is null)
            return;

        var (volume, pan) = Camera.Main is { } camera ? Hear(position, camera.Bounds) : (1f, 0f);
        _mixer.Play(sound, volume, pan);
    }

    /// <summary>Plays a sound again and again until it is stopped.</summary>
    public static Voice Loop(string id)
    {
        var voice = new Voice();
        if (!SoundOn || Find<Sound>(id) is not { } sound)
            voice.Stop();
        else
            _mixer?.Loop(sound, voice);
        return voice;
    }

    public static bool Has(string id) => id.Length > 0 && Assets.Get<Sound>(id) is not null;

    /// <summary>Stops all sounds; music goes on.</summary>
    public static void StopAll() => _mixer?.StopAll();

    /// <summary>The music player of that name, with the playlist of the same name if there is one.</summary>
    public static MusicPlayer Music(string player)
    {
        if (!Players.TryGetValue(player, out var found))
            Players[player] = found = new MusicPlayer(player);
        return found;
    }

    /// <summary>How a place sounds to whoever sees that part of the world: volume, and side from −1 to 1.</summary>
    internal static (float Volume, float Pan) Hear(Vector2 position, in Box seen)
    {
        var half = seen.Size / 2f;
        var from = (position - seen.Center) / half;
        // Half as loud for each half screen beyond the edge.
        var beyond = MathF.Max(0f, MathF.Max(MathF.Abs(from.X), MathF.Abs(from.Y)) - 1f);
        return (MathF.Pow(0.5f, beyond), Math.Clamp(from.X, -1f, 1f) * MostPan);
    }

    internal static T? Find<T>(string id) where T : class
    {
        if (id.Length == 0)
            return null;

        var found = Assets.Get<T>(id);
        if (found is null && Missing.Add(id))
            Log.Warning($"Audio: there is no {typeof(T).Name} '{id}'");
        return found;
    }

    /// <summary>Looks for the sound card in the background, since that may take a while.</summary>
    internal static void Open() => OpenAsync().WrapErrors();

    internal static void Step()
    {
        if (_mixer is null)
            return;

        _mixer.Step();
        // Down at once, back slowly.
        _duck = MathF.Max(_mixer.Duck, _duck - Time.RealDelta / DuckReturnSeconds);
        foreach (var player in Players.Values)
            player.Step(1f - _duck);
        // One a frame, since reading its text takes a moment.
        if (_prepared < _toPrepare.Count && Find<Sound>(_toPrepare[_prepared++]) is { } sound)
            _mixer.Prepare(sound);
    }

    /// <summary>Nobody looks, so nothing sounds until the next step.</summary>
    internal static void Rest() => _mixer?.Pause(true);

    private static async Task OpenAsync()
    {
        if (!await Task.Run(HasDevice))
            return;

        _mixer = new SoundMixer();
        _toPrepare = Assets.Get<ReadySounds>("Ready")?.Ids ?? [];
    }

    private static bool HasDevice()
    {
        try
        {
            using var silence = new SoundEffect(new byte[sizeof(short)], Synth.Rate, AudioChannels.Mono);
            // The first rendering takes longest, so it happens before anyone waits for it.
            Synth.Render(new Sound { Layers = { new Tone(), new Noise { Filter = Filter.Band } } }, 0, new NoteBook());
            return true;
        }
        catch (NoAudioHardwareException)
        {
            Log.Info("Audio: no sound card, the game is silent");
            return false;
        }
    }
}
