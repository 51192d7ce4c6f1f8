/*
 * Gets the bot past the screen on top. It works by repeated calls to Answer: each call first
 * closes a view that has stayed too long over the lobby, then looks for a main button with
 * something to do, and posts a press once the thinking time is over. Press chooses by the view's
 * model and falls back on the main button. Three deadlines in real time carry the state from one
 * call to the next.
 */
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Run;

namespace Drovane.Autoplay;

/// <summary>What the bot answers to screens: it thinks about plates and soup, and presses the main button of all others.</summary>
internal sealed class BotChoices(BotSkill skill)
{
    private const double SecondsToThink = 0.8d;
    private const double SecondsOverTheLobby = 8d;
    private const double SecondsAwayFromTheLobby = 60d;
    private const float HungryBelow = 0.65f;

    private double _pressAt = Time.Real + SecondsToThink;
    private IViewBase? _top;
    private double _closeAt;
    private double _turnBackAt = Time.Real + SecondsAwayFromTheLobby;

    // Two screens that lead to each other would keep it for ever.
    private bool HasLostItsWay => Time.Real >= _turnBackAt;

    /// <summary>Whether a screen waits for it.</summary>
    public bool Answer()
    {
        LeaveWhatKeepsItFromPlaying();
        if (Maybe.ViewManager?.GetTopView() is not { IsOpening: false,
            MainButton: Button { Object.ActiveInScene: true } button } view || !HasChoice(view, button) || HasLostItsWay)
        {
            // With nothing to answer the wait starts over, so a button that turns up later still
            // gets its 0.8 seconds.
            _pressAt = Time.Real + SecondsToThink;
            return false;
        }

        // A screen with input off still counts as waiting, but its press is put off until input
        // has been on for the whole wait.
        if (!Ui.InputOn)
            _pressAt = Time.Real + SecondsToThink;
        if (Time.Real >= _pressAt)
        {
            _pressAt = Time.Real + SecondsToThink;
            Press(view.GetContext(), button);
        }
        return true;
    }

    // An empty team has no way on, but heroes to choose.
    private static bool HasChoice(IViewBase view, Button main) =>
        main.Can || view.GetContext() is TeamSelectionViewModel { CouldBeFuller: true };

    // A calendar or a wheel stays open when its button has done all it can.
    private void LeaveWhatKeepsItFromPlaying()
    {
        var top = Maybe.ViewManager?.GetTopView();
        var isOverTheLobby = top is not (null or MainMenuView) && Maybe.PlayerModel is { CoreGameModel: null }
            && S.ViewManager.IsOpen<MainMenuView>();
        // Only an unbroken stay over the lobby uses up the 60 seconds; a run or the bare lobby
        // sets them back.
        if (!isOverTheLobby)
            _turnBackAt = Time.Real + SecondsAwayFromTheLobby;
        // A new top view gets 8 seconds, or 0.8 once the bot has lost its way, when Answer presses
        // nothing and closing is the only way back.
        if (top != _top)
            (_top, _closeAt) = (top, Time.Real + (HasLostItsWay ? SecondsToThink : SecondsOverTheLobby));
        else if (isOverTheLobby && Time.Real >= _closeAt)
        {
            _closeAt = Time.Real + SecondsOverTheLobby;
            Leave(top!);
        }
    }

    private static void Leave(IViewBase view) => MainThread.PostNext(() => view.Close());

    /// <summary>
    /// One press does one thing: a heal or a chosen hero leaves the main button for a later press.
    /// The model is the one seen when the press was posted.
    /// </summary>
    private void Press(object? model, Button main) => MainThread.PostNext(() =>
    {
        if (model is AngelViewModel { Health.CurrentHealthRatio: < HungryBelow } matron)
            matron.OnHealClick();
        else if (model is TeamSelectionViewModel { CouldBeFuller: true } team)
            team.OnCharacterClicked(team.CharacterItemViewModels.Find(static hero => !hero.ShowLock)!.Id);
        else if (model is ContinueGameViewModel { CanAfford: false })
            S.ViewManager.Close<ContinueGameView>();
        else if (S.ViewManager.GetTopView() is EnterNameView book)
        {
            book.RandomizeName();
            Ui.Press(main);
        }
        else if (model is PerkSlotMachineViewModelBase { WheelsStopped: true } offer && Rng.Value < skill.Taste)
            offer.Plates.MaxBy(Worth)!.Take();
        else
            Ui.Press(main);
    });

    /// <summary>
    /// The switch binds tighter than the plus, so an "Attack" plate with 2 pips is worth 5 and
    /// beats one of another category with 4.
    /// </summary>
    private static int Worth(PerkPlate plate) => plate.Pips.Count + S.GameData.GetPerk(plate.PerkId)?.Category switch
    {
        "Attack" => 3,
        "Health" => 2,
        _ => 0,
    };
}
