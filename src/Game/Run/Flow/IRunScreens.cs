using Drovane.Model.Run;
using Drovane.Run.Servants;

namespace Drovane.Run.Flow;

/// <summary>The screens that a run asks for.</summary>
public interface IRunScreens
{
    /// <summary>Opens the pause screen.</summary>
    /// <param name="showHomeButton">The player may leave the run.</param>
    /// <param name="disableCountDown">Nothing threatens, so time runs on at once.</param>
    /// <param name="goHome">What the way home does.</param>
    void Pause(bool showHomeButton, bool disableCountDown, Action goHome);

    /// <summary>Done as soon as no pause screen is open.</summary>
    Task WaitForPauseToEnd();

    /// <summary>Opens the pause screen and counts down right away. Done when time runs on.</summary>
    Task CountDownToPlay();

    /// <summary>The hero fell: whether the player buys another life, or watches the ad of that placement for it.</summary>
    Task<bool> OfferContinue(string adPlacement);

    /// <summary>Shows how the run ended, or its floor of a tower. Done when the player goes on.</summary>
    Task<AfterRun> ShowEnd(EndCoreGameCommand.Result result);

    /// <summary>A choice of perks at the start. Done when it is made.</summary>
    Task ChooseStartPerk(AddPerkCommand.PerkSources source);

    /// <summary>The choice of perks for a level that the hero has reached.</summary>
    void ChooseLevelUpPerk(int level);

    /// <summary>Reads the screens that will interrupt a fight, while nothing moves yet.</summary>
    Task PreloadAsync();

    /// <summary>Drops the closed screens of a run that was left: each would keep its room in memory.</summary>
    void Release();

    /// <summary>The many perks with which some events begin.</summary>
    void ChooseEventStartingPerks();

    void ChooseTeamHeroPerk();

    /// <summary>The offer of a servant. Calls back when it is closed.</summary>
    void MeetServant(ServantType servant, Action then);

    /// <summary>The choices that wait in the run's gauntlet, once no other screen is open.</summary>
    void ChooseGauntletReward();

    /// <summary>The run can't go on: says why, and calls back when that was read.</summary>
    void ShowRunStopped(string titleId, string textId, Action then);

    /// <summary>The offers that follow an ad between two rooms.</summary>
    void OfferAfterInterstitial();

    /// <summary>Shows new players the controls.</summary>
    void ShowControls();
}

/// <summary>What the player wants after the end of a run.</summary>
/// <param name="IsNextFloor">The next floor of the tower rather than the menu.</param>
/// <param name="AutoPerk">Perks are picked without asking there.</param>
public readonly record struct AfterRun(bool IsNextFloor, bool AutoPerk);

public static class RunScreens
{
    private static readonly IRunScreens Nothing = new NoRunScreens();

    public static IRunScreens Current { get; private set; } = Nothing;

    /// <summary>Null for none.</summary>
    public static void Use(IRunScreens? screens) => Current = screens ?? Nothing;
}
