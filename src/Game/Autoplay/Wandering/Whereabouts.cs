using Drovane.App;
using Drovane.Run;

namespace Drovane.Autoplay;

/// <summary>Where a player would say he is. It names no screen, so new ones need nothing here.</summary>
internal static class Whereabouts
{
    public static IReadOnlyList<IViewBase> OpenViews => Maybe.ViewManager?.OpenedViews ?? [];

    public static IViewBase? TopView => Maybe.ViewManager?.GetTopView();

    /// <summary>The hero is alive, his time runs and no screen lies over him.</summary>
    public static bool IsInRoom => Time.Scale > 0f
        && TopView is not { ViewType: ViewType.MainView or ViewType.Popup or ViewType.PopupAlwaysOnTop }
        && DrovaneLevelManager.Instance is not null && DrovaneLevelManager.Player is { Running: true, Health.CurrentHealth: > 0 };

    public static bool IsInMenu => Maybe.GameStateManager is { CurrentState: MainMenuState, IsTransitioning: false };

    /// <summary>On the first screen of the menu, with nothing over it.</summary>
    public static bool IsInLobby => IsInMenu && TopView is { ViewType: ViewType.MainView } top && top == OpenViews.First(IsScreen);

    public static string Name =>
        TopView?.ViewName ?? (Maybe.PlayerModel?.CoreGameModel?.CurrentRoomLevel is { } room ? $"room {room}" : "no view");

    /// <summary>The screen below a popup that all screens share; null under any other.</summary>
    public static string? Asker => TopView is { } top && top.GetType().Namespace == typeof(IViewBase).Namespace
        ? OpenViews.LastOrDefault(view => view != top && IsScreen(view))?.ViewName
        : null;

    /// <summary>The controls that nothing covers, also those that a list has scrolled away.</summary>
    public static List<Widget> Controls() => !Ui.InputOn ? []
        : Reach.Controls().FindAll(static control => Reach.PointOn(control) is not null || Reach.WheelTowards(control) is not null);

    /// <summary>The words on the screen. Numbers are left out, or every countdown would be news.</summary>
    public static string Words() =>
        string.Concat(Reach.Shown(static widget => widget is Label).SelectMany(static label => ((Label)label).Shown).Where(char.IsLetter));

    private static bool IsScreen(IViewBase view) => view.ViewType is not (ViewType.MainViewOverlay or ViewType.TabContent);
}
