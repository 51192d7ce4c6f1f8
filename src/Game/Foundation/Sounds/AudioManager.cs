using Drovane.Services;

namespace Drovane.Foundation;

public interface IAudioManager : IService
{
    bool MusicOn { get; }

    bool SfxOn { get; }

    /// <summary>Reads the player's switches. Silent until then.</summary>
    void Init();

    void SetMusicOn(bool on);

    void SetSfxOn(bool on);

    /// <summary>Lets a music player go on to its next tune.</summary>
    void PlayMusic(string id);

    bool HasSound(string id, bool suppressWarnings = false);

    void PlaySound(string id);

    void PlaySoundLooped(string id);

    void StopSoundLooped(string id);

    /// <summary>Plays a sound from a place in the room.</summary>
    void PlaySound3D(string id, Vector2 position);

    void StopMusic(string id);

    void StopAllMusic();

    void StopAllSfx();
}

/// <summary>Sounds and music as the player wants them: each has a switch, and ads silence the music.</summary>
public sealed class AudioManager : IAudioManager
{
    /// <summary>Whether the player wants sounds.</summary>
    public const string SfxPreference = "Sfx";

    private const string MusicPreference = "Music";
    private const float FadeSeconds = 0.5f;

    private readonly HashSet<string> _musicIds = [];
    private readonly Dictionary<string, Voice> _loopingSounds = [];
    private string? _currentMusicId;
    private IMediation? _mediation;

    public bool MusicOn { get; private set; }

    public bool SfxOn { get; private set; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void Init()
    {
        MusicOn = S.PlayerPrefs.GetBool(MusicPreference, true);
        SfxOn = Audio.SoundOn = S.PlayerPrefs.GetBool(SfxPreference, true);
        Destroy();
        _mediation = S.Mediation;
        if (_mediation is null)
            return;

        _mediation.OnStartPlayingAd += OnStartPlayingAd;
        _mediation.OnAdShown += OnAdShown;
    }

    public void Destroy()
    {
        if (_mediation is null)
            return;

        _mediation.OnStartPlayingAd -= OnStartPlayingAd;
        _mediation.OnAdShown -= OnAdShown;
        _mediation = null;
    }

    public void SetMusicOn(bool on)
    {
        MusicOn = on;
        Store(MusicPreference, on);
        if (!on)
            StopAllMusic();
    }

    public void SetSfxOn(bool on)
    {
        SfxOn = Audio.SoundOn = on;
        Store(SfxPreference, on);
    }

    public void PlayMusic(string id)
    {
        _currentMusicId = id;
        if (!MusicOn)
            return;

        _musicIds.Add(id);
        Audio.Music(id).Next();
    }

    public bool HasSound(string id, bool suppressWarnings = false)
    {
        var exists = Audio.Has(id);
        if (!exists && !suppressWarnings)
            Log.Warning($"AudioManager: there is no sound '{id}'");
        return exists;
    }

    public void PlaySound(string id)
    {
        if (SfxOn)
            Audio.Play(id);
    }

    public void PlaySoundLooped(string id)
    {
        if (SfxOn && _loopingSounds.GetValueOrDefault(id) is not { IsPlaying: true })
            _loopingSounds[id] = Audio.Loop(id);
    }

    public void StopSoundLooped(string id)
    {
        if (_loopingSounds.Remove(id, out var voice))
            voice.Stop();
    }

    public void PlaySound3D(string id, Vector2 position)
    {
        if (SfxOn)
            Audio.PlayAt(id, position);
    }

    public void StopMusic(string id) => Audio.Music(id).Stop();

    public void StopAllMusic()
    {
        foreach (var id in _musicIds)
            Audio.Music(id).Stop(FadeSeconds);
    }

    public void StopAllSfx() => Audio.StopAll();

    private static void Store(string preference, bool on)
    {
        S.PlayerPrefs.SetBool(preference, on);
        S.PlayerPrefs.Save();
    }

    private void OnStartPlayingAd(string placement, string networkName)
    {
        if (MusicOn && _currentMusicId is not null)
            Audio.Music(_currentMusicId).Pause(FadeSeconds);
    }

    private void OnAdShown(bool completed, AdShownParameters? parameters)
    {
        if (MusicOn && _currentMusicId is not null)
            Audio.Music(_currentMusicId).Resume(FadeSeconds);
    }
}
