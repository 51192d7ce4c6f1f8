namespace Drovane.DebugTools;

/// <summary>Asks once, where the environment has the debug tools, in which state the new player is to begin.</summary>
public sealed class KickStarterDebugView : ViewBase<KickStarterDebugViewModel>
{
    /// <summary>A preset would spoil the save of whoever has played before in a player's game.</summary>
    public static bool NeedToOpen =>
        DebugMenu.IsAllowed && !S.PlayerPrefs.HasKey(Presets.ChoiceMadeKey) && !S.PlayerModel.AllowEnterMeta;

    public override void OnOpen()
    {
        base.OnOpen();
        if (!DebugMenu.IsAllowed)
            Close();
    }
}

public sealed class KickStarterDebugViewModel : ViewModelBase
{
    private readonly KickStartInterpreterGame _interpreter = new(KickStartConfigItemGame.Config);
    private Dictionary<string, bool>? _completedTutorials;

    public KickStarterDebugViewModel()
    {
        Choices = [.. _interpreter.ConfigItems.Select(preset => new DebugChoice(preset.Name, () => Apply(preset)))];
        S.AudioManager.SetMusicOn(false);
        S.AudioManager.SetSfxOn(false);
    }

    public List<DebugChoice> Choices { get; }

    public string Music => "Music: " + S.AudioManager.MusicOn;

    public string Sounds => "Sounds: " + S.AudioManager.SfxOn;

    public void OnMusicClick()
    {
        S.AudioManager.SetMusicOn(!S.AudioManager.MusicOn);
        View?.UpdateBindings();
    }

    public void OnSfxClick()
    {
        S.AudioManager.SetSfxOn(!S.AudioManager.SfxOn);
        View?.UpdateBindings();
    }

    public async Task ClickSelectTutorials()
    {
        var selection = new KickStarterSelectTutorialsModel();
        if (S.ViewManager.Open<KickStarterSelectTutorials>(selection) is not { } popup)
            return;

        await popup.WaitForPopupToCloseAsync();
        _completedTutorials = selection.GetTutorialsList();
    }

    public void OnPlay()
    {
        S.PlayerPrefs.SetBool(Presets.ChoiceMadeKey, true);
        S.PlayerPrefs.Save();
        View?.Close();
    }

    private void Apply(KickStartConfigItem preset)
    {
        _interpreter.Interpret(preset, _completedTutorials);
        OnPlay();
    }
}
