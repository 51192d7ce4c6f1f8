namespace Drovane.Screens.Ads;

/// <summary>The game's own offer wall: each of the kettle's riddles pays once, for the right answer at the first try.</summary>
public sealed class RiddleBoard
{
    public const int CreditsPerRiddle = 5;

    private const string TriedPreference = "RiddleBoardTried";
    private const string BalancePreference = "RiddleBoardBalance";

    public event Action? ContentShown;

    public event Action? ContentDismissed;

    /// <summary>All that was ever earned.</summary>
    public event Action<int>? BalanceReported;

    public bool IsConnected { get; private set; }

    /// <summary>While another board is up, this one has to wait.</summary>
    public bool IsContentReady => IsConnected && Maybe.ViewManager?.IsOpen<RiddleBoardView>() == false;

    /// <summary>The number of the riddle that is up; beyond the last when none is left.</summary>
    public static int Current => S.PlayerPrefs.GetInt(TriedPreference) + 1;

    public static bool Guess(int answer)
    {
        var prefs = S.PlayerPrefs;
        var isRight = answer == Current;
        prefs.SetInt(TriedPreference, Current);
        if (isRight)
            prefs.SetInt(BalancePreference, prefs.GetInt(BalancePreference) + CreditsPerRiddle);
        prefs.Save();
        return isRight;
    }

    public void Connect() => IsConnected = true;

    public void RequestBalance() => BalanceReported?.Invoke(S.PlayerPrefs.GetInt(BalancePreference));

    public void ShowContent()
    {
        if (S.ViewManager.Open<RiddleBoardView>(new RiddleBoardViewModel()) is not { } view)
            return;

        view.AddCloseListeners(() => ContentDismissed?.Invoke());
        ContentShown?.Invoke();
    }
}
