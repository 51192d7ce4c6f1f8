namespace Drovane.Screens.Options;

/// <summary>A preference that is on or off.</summary>
public sealed class SettingsItemViewModel(string id, string name, string glyph, bool defaultValue = false)
{
    public string Title => Texts.Get("Popup.Settings.Button." + name);

    public string About => Texts.Get($"Popup.Settings.Button.{name}.About");

    public string Icon => "Glyphs/" + glyph;

    public bool Value => S.PlayerPrefs.GetBool(id, defaultValue);

    public static void SwitchPlayerPrefs(string id, bool on)
    {
        S.PlayerPrefs.SetBool(id, on);
        S.PlayerPrefs.Save();
    }

    public void OnClick() => SwitchPlayerPrefs(id, !Value);
}
