using Drovane.Model.Commands;
using Drovane.Model.Records;

namespace Drovane.Screens.Ads;

/// <summary>The game's own offer wall: each of the kettle's riddles pays once, for the right answer at the first try.</summary>
public sealed class RiddleBoard
{
    public const int CreditsPerRiddle = 5;

    // Kept with the player, like what was paid of it: on another computer the two would not match.
    private const string TriedCounter = "RiddleBoardTried";
    private const string BalanceCounter = "RiddleBoardBalance";

    public event Action? ContentShown;

    public event Action? ContentDismissed;

    /// <summary>All that was ever earned.</summary>
    public event Action<int>? BalanceReported;

    public bool IsConnected { get; private set; }

    /// <summary>While another board is up, this one has to wait.</summary>
    public bool IsContentReady => IsConnected && Maybe.ViewManager?.IsOpen<RiddleBoardView>() == false;

    /// <summary>The number of the riddle that is up; beyond the last when none is left.</summary>
    public static int Current => Memory.GetCounter(TriedCounter) + 1;

    private static BlackboardModel Memory => S.PlayerModel.BlackboardModel;

    public static bool Guess(int answer)
    {
        var isRight = answer == Current;
        if (isRight)
            Memory.IncreaseCounter(BalanceCounter, CreditsPerRiddle);
        S.ModelCommandManager.Execute(new IncreaseBlackboardCounterCommand(TriedCounter, 1));
        return isRight;
    }

    public void Connect() => IsConnected = true;

    public void RequestBalance() => BalanceReported?.Invoke(Memory.GetCounter(BalanceCounter));

    public void ShowContent()
    {
        if (S.ViewManager.Open<RiddleBoardView>(new RiddleBoardViewModel()) is not { } view)
            return;

        view.AddCloseListeners(() => ContentDismissed?.Invoke());
        ContentShown?.Invoke();
    }
}
