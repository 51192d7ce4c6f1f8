using Drovane.Data;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>Opens the screens that a league asks for, and keeps two of its flows from running at once.</summary>
public sealed class LeagueScreens : ILeagueScreens
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    internal static LeagueScreens? Current => ServiceLocator.Get<ILeagueScreens>() as LeagueScreens;

    internal bool IsChecking { get; set; }

    internal bool IsOpeningView { get; set; }

    /// <summary>When the next cycle ends, as the last check found it.</summary>
    internal long NextEndMilli { get; set; } = long.MaxValue;

    public static void Register() => ServiceLocator.Register<ILeagueScreens>(static () => new LeagueScreens());

    public bool CanOpenEndOfCyclePopups(League league) => S.ViewManager.GetLastOpenedViewOfTypeMainMenuOrPopup() switch
    {
        null => false,
        MainMenuView => true,
        LeagueView board => board.Context is { SimpleLeaderBoardVersion: false } shown && shown.LeagueId == league.Id,
        var view => league.CanOpenEndOfCyclePopups(view.ViewName, (view as WorldSelectionView)?.Context?.CurrentTab),
    };

    public Task ShowDivisionAsync(League league, int previousDivision, LeagueCycleData cycle, string? label = null)
    {
        var model = new LeagueNevCycleDivisionUpdateViewModel(league, league.CurrentDivision, previousDivision, cycle);
        model.CycleResultLabel = label ?? model.CycleResultLabel;
        return UntilClosed(S.ViewManager.Open<LeagueNevCycleDivisionUpdateView>(model));
    }

    public Task ShowTowerModifiersAsync(LeagueCycleData cycle) =>
        UntilClosed(S.ViewManager.Open<TowerStartedView>(new TowerStartedViewModel(cycle)));

    public Task WarnStartNewCycle(League league) => LeagueEndedView.WarnStartNewCycle(league, resetCycleData: false);

    public void Reload() { }

    public void Destroy() { }

    internal static Task UntilClosed(IViewBase? view) => view?.WaitForPopupToCloseAsync() ?? Task.CompletedTask;
}
