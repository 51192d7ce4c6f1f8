using Drovane.App;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Events;

/// <summary>Screens that are shared with other players open only on the latest game data.</summary>
public static class OnlineGameDataChecker
{
    /// <summary>False when the caller must stay where it is; the player has been told why.</summary>
    public static async Task<bool> EnsureLatestGameDataForOnlineEntryAsync()
    {
        if (S.InternetReachability is not { IsInternetConfirmed: true } || S.Nakama is { ServerClockReceived: false })
        {
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"), Ui.Selected);
            return false;
        }

        if (!FeatureSwitch.IsEnabled("OnlineGdChecker") || S.GameDataLoader.IsLatestGd)
            return true;

        if (await RefreshAsync() is not { } trouble)
            return true;

        S.Log.Warning(trouble);
        NotificationViewHelpers.OpenGenericError();
        return false;
    }

    // Says what went wrong, if anything.
    private static async Task<string?> RefreshAsync()
    {
        if (Maybe.GameDataLoader is not AsyncServiceBase loader)
            return "GameDataLoader is not async-capable, cannot verify online game data for entry.";

        FullScreenLoadingView.Open();
        try
        {
            await loader.InitializeAsync();
            loader.InitializeMain();
            TextSteps.MergeOverlay();
            // New tables don't know which values are this player's own.
            S.PlayerModel.ApplySegmentation();
            if (!S.GameDataLoader.IsLatestGd)
                return "Game data refresh completed without server verification for online entry.";

            S.ModelCommandManager.Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
            S.ModelCommandManager.Execute(new UpdateShop());
            return null;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            return "Failed refreshing game data before opening online screen: " + error.Message;
        }
        finally
        {
            FullScreenLoadingView.CloseNow();
        }
    }
}
