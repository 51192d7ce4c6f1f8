using Drovane.Model.Run;

namespace Drovane.Screens.MainMenu;

/// <summary>One walk through a table of <see cref="GreetingSteps"/>, and what its steps tell one another.</summary>
/// <param name="menu">The lobby.</param>
/// <param name="closedView">What the player has come back from; null when the lobby has just opened.</param>
public sealed class Greeting(MainMenuView menu, IViewBase? closedView = null)
{
    // The player is looking around already, and must not feel all of them at once.
    private const int StepsAFrame = 4;

    public MainMenuView Menu => menu;

    public IViewBase? ClosedView => closedView;

    /// <summary>The run that has just ended, if any. One that begins meanwhile is none of this greeting's business.</summary>
    public CoreGameModel? LastRun { get; } = S.PlayerModel.CoreGameModel;

    /// <summary>Nothing more important has been shown.</summary>
    public bool ShowOffers { get; set; } = true;

    /// <summary>The player was led back to the screen from which the run began.</summary>
    public bool HasOpenedView { get; set; }

    /// <summary>The lobby has closed, or the player is off to the next run.</summary>
    public bool IsOver => !menu.IsOpen || (S.PlayerModel.CoreGameModel is { } run && run != LastRun);

    // Nothing may cover that question, and no gift may go to a game that is about to be replaced.
    private static bool IsChoosingGame => Maybe.ViewManager?.IsOpen<Account.RestoreAccountView>() == true;

    /// <summary>A step that fails is logged, and the next one runs: the lobby must come to rest whatever happens.</summary>
    public async Task RunAsync(IReadOnlyList<GreetingStep> steps)
    {
        for (var i = 0; i < steps.Count; i++)
        {
            if (i % StepsAFrame == StepsAFrame - 1)
                await Wait.Frame;
            if (IsChoosingGame)
                await Wait.While(static () => IsChoosingGame);
            if (IsOver)
                return;

            try
            {
                await steps[i].RunAsync(this);
            }
            catch (Exception error)
            {
                S.Log.Error($"Greeting: the step '{steps[i].Name}' has failed: {error}");
                Ui.InputOn = true;
            }
        }
    }
}
