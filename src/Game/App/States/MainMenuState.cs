using Drovane.Screens.MainMenu;
using Drovane.Screens.TopBar;

namespace Drovane.App;

/// <summary>The player is out of any run.</summary>
public sealed class MainMenuState : GameState
{
    public override bool StartsRuns => true;

    public override IEnumerator<Wait> OnEnter()
    {
        S.ViewManager.Open<MenuTopBarView>(new MenuTopBarViewModel(isDefaultState: true));
        yield return Wait.Frame;

        // All that the lobby shows is looked up in one step, and shown in another.
        var lobby = new MainMenuViewModel();
        lobby.Update();
        yield return Wait.Frame;

        if (S.ViewManager.Open<MainMenuView>(lobby) is { } view)
            S.ViewManager.RaisePopupsOver(view);
        yield return Wait.Frame;

        UiBinder.UpdateAllBinders();
        yield return Wait.Frame;

        // Otherwise the garbage collector would stop the game in the player's first seconds here.
        Sweeper.SweepUnseen();
    }

    public override IEnumerator<Wait> OnEnterAfterTransition()
    {
        RunLog.Reach("lobbyMs");
        yield break;
    }

    public override IEnumerator<Wait> OnExit()
    {
        S.AudioManager.StopAllMusic();
        yield return Wait.Frame;

        S.ViewManager.CloseOpenViews();
        S.ViewManager.Delete<SideCurrencyHudView>();
    }
}
