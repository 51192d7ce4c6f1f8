using Drovane.Screens.Start;

namespace Drovane.App;

/// <summary>The player is out of any run.</summary>
public sealed class MainMenuState : GameState
{
    public override bool StartsRuns => true;

    public override IEnumerator<Wait> OnEnter()
    {
        S.ViewManager.Open<StartView>(new StartViewModel());
        S.AudioManager.PlayMusic("MetaPlayer");
        yield return Wait.Frame;

        UiBinder.UpdateAllBinders();
    }

    public override IEnumerator<Wait> OnExit()
    {
        S.AudioManager.StopAllMusic();
        yield return Wait.Frame;

        S.ViewManager.CloseOpenViews();
    }
}
