using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Run;
using Drovane.Screens.Leagues;

namespace Drovane.Screens.MainMenu;

/// <summary>Tells of a world that has opened, and hangs its picture over Play.</summary>
internal static class WorldAnnouncement
{
    private const string CheckNewWorld = "CheckNewWorld";
    private const int NeverAnnounced = 1001;
    private const int PauseMilliseconds = 1000;

    public static Task ShowWorldCompletedAsync(Greeting greeting)
    {
        var world = S.PlayerModel.CurrentWorld;
        if (!IsJustCompleted(world))
            return Task.CompletedTask;
        if (MainMenuView.IsMainMenuOnTop)
            return AnnounceAsync(greeting.Menu, world, selects: true);

        // A quick player is on another screen already, and hears of it on coming back.
        S.ModelCommandManager.Execute(new AddItemsViewCommand(CheckNewWorld, $"{world}"));
        return Task.CompletedTask;
    }

    /// <summary>An update has brought more worlds to a player who had seen them all, or the news of one was missed.</summary>
    public static Task CheckNewWorldAfterUpdate(Greeting greeting)
    {
        var player = S.PlayerModel;
        if (!player.NewItemsModel.HasNewItems(CheckNewWorld) || player.LiveEventsModel.PlayedEventId is not null
            || !MainMenuView.IsMainMenuOnTop)
            return Task.CompletedTask;

        S.ModelCommandManager.Execute(new MarkItemsViewedCommand(CheckNewWorld));
        var last = player.GetLastStoryWorldUnlockedId();
        var isClimbing = player.CurrentWorld == PlayerModel.TowerModeWorldId
            && S.LeagueService?.GetLeague("EoC") is { HasStartedLeagueMode: true };
        return last == player.CurrentWorld
            ? Task.CompletedTask
            : AnnounceAsync(greeting.Menu, player.GetWorldCompletedLevels(last) == 0 ? last - 1 : last, selects: !isClimbing);
    }

    // Its last prize was won in this very run.
    private static bool IsJustCompleted(int world)
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        var lastRoom = S.GameData.GetRoomNumber(world) - 1;
        return achievements.AchievementsJustCompleted.Select(achievements.GetAchievementData)
            .Any(row => row?.Type == $"World{world}" && row.Value >= lastRoom);
    }

    private static async Task AnnounceAsync(MainMenuView menu, int afterWorld, bool selects)
    {
        var player = S.PlayerModel;
        var next = player.GetNextWorldId(afterWorld);
        if (player.LiveEventsModel.PlayedEventId is not null || next is -1 or NeverAnnounced || player.IsWorldLocked(next)
            || !MainMenuView.IsMainMenuOnTop)
            return;

        // Until its picture hangs there, Play leads back to the world that is done. The picture waits until all that was won has landed.
        await MainMenuView.DisableUiInputAsync(Math.Max(PauseMilliseconds, S.FlyToUiManager?.MillisecondsToLanding ?? 0));
        if (!menu.IsOpen)
            return;

        player.CurrentWorldStartTime = Time.Clock.UtcNow;
        player.LastUnplayedWorld = next;
        await LobbyPopups.WorldUnlocked.ShowAsync(next);
        if (selects && menu.IsOpen)
            await ShowChangeWorldAnimationAsync(menu, next);
        if (next == player.GetWorldToCompleteToUnlockTower + 1)
            await AnnounceTowerAsync();
    }

    private static async Task AnnounceTowerAsync()
    {
        await LobbyPopups.WorldUnlocked.ShowAsync(PlayerModel.TowerModeWorldId);
        if (S.LeagueService?.GetLeague("EoC") is not { IsUnlocked: true } league || !MainMenuView.IsMainMenuOnTop)
            return;

        await LeagueScreens.UntilClosed(LeagueView.ShowTutorialPopup());
        if (!league.HasStartedLeagueMode)
            league.ResetCurrentCycle();
    }

    private static async Task ShowChangeWorldAnimationAsync(MainMenuView menu, int nextWorld)
    {
        Ui.InputOn = false;
        await menu.SetStateAsync("CurrentWorldDisappear");
        S.ModelCommandManager.Execute(new SelectWorldCommand(nextWorld));
        await menu.SetStateAsync("NextWorldAppear", "Open");
        Ui.InputOn = true;
    }
}
