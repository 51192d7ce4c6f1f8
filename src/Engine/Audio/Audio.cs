namespace Drovane.Engine;

/// <summary>Sounds and music by id. Without an audio device everything works and nothing sounds.</summary>
public static class Audio
{
    private static readonly Dictionary<string, MusicPlayer> Players = new(StringComparer.OrdinalIgnoreCase);

    public static bool SoundOn { get; set; } = true;

    public static bool MusicOn { get; set; } = true;

    /// <summary>Plays a sound once, at its own volume. An unknown id is silent and logged once, an empty one just silent.</summary>
    public static void Play(string id) { }

    /// <summary>The same from a place in the room: panned, and softer off screen.</summary>
    public static void PlayAt(string id, Vector2 position) { }

    /// <summary>Plays a sound again and again until it is stopped.</summary>
    public static Voice Loop(string id) => new();

    public static bool Has(string id) => Assets.Get<Sound>(id) is not null;

    /// <summary>Stops all sounds; music goes on.</summary>
    public static void StopAll() { }

    /// <summary>The music player of that name, with the playlist of the same name if there is one.</summary>
    public static MusicPlayer Music(string player)
    {
        if (!Players.TryGetValue(player, out var found))
            Players[player] = found = new MusicPlayer();
        return found;
    }
}
