namespace Drovane.Services;

/// <summary>The game starts as it was left, in a window or not, whether a key or the settings changed that.</summary>
public sealed class FullscreenMemory : Component
{
    private const string Preference = "SettingsFullscreen";

    private bool _stored;

    protected override void OnCreated()
    {
        _stored = S.PlayerPrefs.GetBool(Preference);
        Screen.Fullscreen |= _stored && !Machine.IsUnattended;
    }

    protected override void OnUpdate(float seconds)
    {
        if (Screen.Fullscreen == _stored)
            return;

        _stored = Screen.Fullscreen;
        Maybe.PlayerPrefs?.SetBool(Preference, _stored);
        Maybe.PlayerPrefs?.Save();
    }
}
