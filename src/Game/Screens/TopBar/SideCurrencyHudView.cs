namespace Drovane.Screens.TopBar;

/// <summary>Shows at the edge of the screen what arrives in a currency that has no counter there.</summary>
public sealed class SideCurrencyHudView : ViewBase<SideCurrencyHudViewModel>
{
    private const float ShownSeconds = 3f;
    private const float ReadingSeconds = 2.4f;

    private readonly List<Widget> _panels = [];
    private float? _left;
    private double _readTime;

    [Authored] public Column? Panels { get; init; }
    [Authored("How far from the edge they are in the lobby, whose entries stand there.")] public float LeftInLobby { get; init; } = 358f;

    /// <summary>Until the last gain has landed, been counted and been read.</summary>
    public int MillisecondsToRead => (int)Math.Ceiling(Math.Max(0d, _readTime - Time.Real) * 1000d);

    public override void Init()
    {
        base.Init();
        _left ??= Panels!.Left;
        _panels.Clear();
        _panels.AddRange(Panels!.Object.Children.Select(static panel => panel.Require<Widget>()));
        HideEverything();
    }

    /// <summary>
    /// Shows the old amount and returns the place to fly to; what lands there makes it count. Null while all panels are busy.
    /// </summary>
    public UiMarker? ShowContent(string item, int amount, bool currencyAlreadyAddedToWallet)
    {
        if (Context is null || _panels.FindIndex(static panel => !panel.Visible) is not (>= 0 and var index))
            return null;

        var wallet = S.PlayerWalletService.GetCurrencyAmount(item);
        Panels!.Left = S.ViewManager.GetTopMainView() is MainMenu.MainMenuView ? LeftInLobby : _left;
        Context.Panels[index].Show(item, currencyAlreadyAddedToWallet ? wallet - amount : wallet, amount);
        _panels[index].Visible = true;
        _readTime = Time.Real + ReadingSeconds;
        UpdateBindings();
        ShowFor(_panels[index], Context.Panels[index], ShownSeconds).WrapErrors();
        return _panels[index].Get<UiMarker>();
    }

    public void HideEverything()
    {
        _readTime = 0d;
        foreach (var panel in _panels)
            panel.Visible = false;
    }

    private async Task ShowFor(Widget panel, SideCurrency gain, float seconds)
    {
        var turn = gain.Turn;
        var sequencer = panel.Require<UiAnimationSequencer>();
        sequencer.Play("Show");
        await Wait.Real(seconds).Within(Lifetime);
        // All may have been hidden meanwhile, and the panel shows the next gain.
        if (turn == gain.Turn)
            sequencer.Play("Hide", () => panel.Visible = false);
    }
}

public sealed class SideCurrencyHudViewModel : ViewModelBase
{
    public IReadOnlyList<SideCurrency> Panels { get; } = [new(), new(), new()];

    public SideCurrency First => Panels[0];

    public SideCurrency Second => Panels[1];

    public SideCurrency Third => Panels[2];
}

/// <summary>A gain: what of, and the amount before and after it.</summary>
public sealed class SideCurrency
{
    public string Icon { get; private set; } = "";

    public int Before { get; private set; }

    public int After { get; private set; }

    /// <summary>Counts the gains that it has shown.</summary>
    public int Turn { get; private set; }

    public void Show(string item, int before, int gain)
    {
        (Icon, Before, After) = ("Icon_" + item, before, before + gain);
        Turn++;
    }
}
