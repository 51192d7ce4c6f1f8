using Drovane.Model.LiveOps;
using Drovane.Model.Run;

namespace Drovane.Screens.MainMenu;

/// <summary>After a run the player is led back to the screen from which it began.</summary>
internal static class RunOrigin
{
    /// <summary>For each place that a start command can name: opens its screen, and is done when the greeting may go on.</summary>
    private static readonly Dictionary<string, Func<Task>> Screens = new()
    {
    };

    private static readonly string[] OriginsThatLeaveTheirEvent = ["ArenaPvP", "ArenaPvPDebug", "GuildEvents"];

    public static async Task ReopenAsync(Greeting greeting)
    {
        var origin = S.PlayerModel.IsElementalTower ? "Castle" : greeting.LastRun?.CoreGameLaunchedFrom ?? "";
        if (OriginsThatLeaveTheirEvent.Contains(origin))
            S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: true));
        if (Screens.TryGetValue(origin, out var reopen))
        {
            await reopen();
            greeting.HasOpenedView = true;
            greeting.ShowOffers = false;
        }
        if (S.PlayerModel.CoreGameModel == greeting.LastRun)
            S.ModelCommandManager.Execute(new ResetPlayedWorld());
    }
}
