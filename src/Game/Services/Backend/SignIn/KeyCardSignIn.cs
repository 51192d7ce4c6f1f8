using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Starts the sign-in that the game data chooses, and lets the player switch it on and off.</summary>
public static class KeyCardSignIn
{
    private const float UnlinkSeconds = 10f;

    public static bool IsSignedIn => S.GameCenterService is { ServiceReady: true } || S.PlayGamesService is { IsSignedIn: true };

    /// <summary>Once the player is loaded, and again when a lost connection is back. It never fails.</summary>
    public static void ConnectToSocialPlatform()
    {
        if (S.InternetReachability is not { IsInternetConfirmed: true }
            || S.GameCenterService is not null || S.PlayGamesService is not null)
            return;

        try
        {
            if (FeatureSwitch.IsEnabled("GameCenter"))
                StartGameCenter();
            else if (FeatureSwitch.IsEnabled("PlayGames"))
                StartPlayGames();
            else
                S.NakamaService?.OnSocialLoginFailed();
        }
        catch (Exception error)
        {
            Log.Error("KeyCardSignIn: the sign-in can't start", error);
            S.Analytics.Error("social_link", $"{AttributionDeviceData.Platform}: initialization exception: {error.Message}").Send();
        }
    }

    public static async Task ToggleAsync()
    {
        if (S.PlayGamesService is not { } games || S.NakamaService is not { } server)
        {
            // It starts with the first connection.
            if (S.GameCenterService is null)
                TellOfNoServer();
            return;
        }

        FullScreenLoadingView.Open();
        var hasFailed = false;
        if (!games.IsSignedIn)
        {
            games.Reconnect();
            await Wait.Until(() => games.IsResult);
        }
        else if (await NakamaRetrier.CallWithTimeout(server.UnlinkGoogleAsync, UnlinkSeconds))
        {
            games.Disconnect();
        }
        else
        {
            hasFailed = true;
        }

        FullScreenLoadingView.CloseNow();
        UiBinder.UpdateAllBinders();
        if (hasFailed)
            TellOfNoServer();
    }

    private static void TellOfNoServer() => S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"));

    private static void StartGameCenter()
    {
        S.Analytics.Start().Connect("GameCenter").Send(includePlayerState: false);
        var center = ServiceLocator.Register(static () => new GameCenterService());
        center.Initialize();
        S.Analytics.End().Connect("GameCenter", center.PlayerId).Send(includePlayerState: false);
        center.InitAchievementCompletedListener();
    }

    private static void StartPlayGames()
    {
        S.Analytics.Start().Connect("PlayGames").Send(includePlayerState: false);
        var games = ServiceLocator.Register(static () => new PlayGamesService());
        games.Initialize(isForced: false);
        S.Analytics.End().Connect("PlayGames", games.UserId).Send(includePlayerState: false);
        games.ReportCompletedAchievements().WrapErrors();
        games.InitAchievementCompletedListener();
    }
}
