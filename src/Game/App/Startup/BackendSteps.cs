using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.App;

/// <summary>The load steps that reach the game server, and their repetition when a lost connection comes back.</summary>
internal static class BackendSteps
{
    private const int PatienceSeconds = 25;
    private const float RetrySeconds = 20f;
    private const float SignInSeconds = 10f;

    // Stands for the one retry that is still wanted.
    private static object? _retry;

    /// <summary>Early, so that it opens its file while the game data loads.</summary>
    public static void OpenEmbeddedServer()
    {
        if (new ServerRoute().IsEmbedded)
            ServiceLocator.Register(static () => new EmbeddedServer(S.EnvironmentConfigurationManager.ActiveConfiguration.DebugMenu));
    }

    public static async Task CheckReachabilityAsync(GameTemplateLoader start)
    {
        var internet = ServiceLocator.Register<IInternetReachability>(static () => new InternetReachability(new ServerRoute().TestUrl));
        await internet.UpdateReachabilityAsync(retryOnFail: true, timeoutSeconds: 10);
        S.Reachability?.BeginNetworkOperation(PatienceSeconds, start.OnTimeout);
    }

    public static void EndWatch() => S.Reachability?.EndNetworkOperation();

    public static async Task ConnectAsync(GameTemplateLoader start)
    {
        if (!FeatureSwitch.IsEnabled("Backend"))
            return;

        ServiceLocator.Register<INakamaService>(static () => new NakamaService());
        ServiceLocator.Register<IDataStorage>(static () => new BlobStorage());
        ServiceLocator.Register(static () => new NakamaInAppNotifications());
        var internet = S.Reachability!;
        if (internet.IsInternetConfirmed && (GameTemplateLoader.HasLostPatience || !await TrySignInAsync()))
        {
            // He plays on his own save, and nothing else of the start-up waits for that server.
            internet.Doubt();
            RetryLaterAsync().WrapErrors();
        }

        internet.ReachabilityChangedEvent += OnInternetReachabilityChangedAsync;
        start.UndoOnReload(() => internet.ReachabilityChangedEvent -= OnInternetReachabilityChangedAsync);
        start.UndoOnReload(static () => _retry = null);
    }

    public static async Task StartSessionAsync(GameTemplateLoader start)
    {
        var player = S.PlayerModel;
        player.ModelIdHistory.ForEach(static id => S.Log.Info("gtl history " + id));
        S.NakamaService?.LastKnowPlayerId = player.ModelIdHistory.FirstOrDefault();
        if (S.NakamaService is not { } server || !GameTemplateLoader.IsInternetConfirmed)
            return;

        server.EnsurePlayerNameSet(player.PlayerName);
        if (await MayPlay(server))
        {
            server.UpdateLocationData(player).WrapErrors();
            return;
        }

        start.Stop();
        DeviceAlreadyPlayingHelper.ShowErrorAndReloadAsync().WrapErrors();
    }

    private static async Task<bool> TrySignInAsync()
    {
        try
        {
            return await NakamaRetrier.CallWithTimeout(static async () =>
            {
                await ConnectToBackend();
                return true;
            }, SignInSeconds);
        }
        catch (Exception error) when (error is not (AccountSuspendedException or OperationCanceledException))
        {
            S.Log.Warning("BackendSteps: the server can't be joined: " + error.Message);
            return false;
        }
    }

    private static async Task ConnectToBackend()
    {
        var server = S.NakamaService!;
        await Connecting.To("Nakama", server.Connect);
        ServiceLocator.Get<IAnalyticsManager>()?.SetUserId(server.UserId);
        if (S.AttributionManager is not { } attribution)
            return;

        attribution.SetUserId(server.UserId);
        attribution.InitEvent().AddEventParameter("user_id", server.UserId).SendEvent("connect_complete");
    }

    /// <summary>False while another device holds the account. A server that says nothing stops nobody.</summary>
    private static async Task<bool> MayPlay(NakamaService server)
    {
        if (!FeatureSwitch.IsEnabled("BackendStartSession"))
            return true;

        var session = await server.StartSession(S.PlayerModel);
        S.PlayerModel.HandleDeviceAlreadyPlaying(session.IsPlayingWithMultipleDevices);
        if (session.BlockLaunch)
            S.PlayerModelManagerNakama?.IsUploadsPrevented = true;
        else if (session.ServerTime > 0)
            server.ServerClockReceived = true;
        else
            RetryLaterAsync().WrapErrors();
        return !session.BlockLaunch;
    }

    private static async Task OnInternetReachabilityChangedAsync(bool isConfirmed)
    {
        _retry = null;
        try
        {
            if (isConfirmed && Maybe.PlayerModel is not null)
                await ReconnectAsync();
            else if (isConfirmed)
                RetryLaterAsync().WrapErrors();
        }
        catch (Exception error) when (error is not (AccountSuspendedException or OperationCanceledException))
        {
            S.Log.Warning("BackendSteps: the server is back, but can't be joined yet: " + error.Message);
            RetryLaterAsync().WrapErrors();
        }

        UiBinder.UpdateAllBinders();
    }

    private static async Task ReconnectAsync()
    {
        await VersionSteps.CheckVersion();
        await ConnectToBackend();
        if (!await MayPlay(S.NakamaService!))
        {
            await DeviceAlreadyPlayingHelper.ShowErrorAndReloadAsync();
            return;
        }

        S.PlayerModelManagerNakama?.IsOnline = true;
        KeyCardSignIn.ConnectToSocialPlatform();
        LeagueSteps.InitLeagues(internetConfirmed: true).WrapErrors();
        GuildSteps.LoadIfMissingAsync().WrapErrors();
        // Season and events have waited for the server's clock. After a run the lobby looks for them itself.
        if (S.GameStateManager.CurrentState is MainMenuState && S.PlayerModel.CoreGameModel is null)
            S.ModelCommandManager.Execute(new RefreshCalendarCommand());
    }

    // A server that can be reached may still fail to answer, and then no change of reachability brings another try.
    private static async Task RetryLaterAsync()
    {
        var retry = _retry = new object();
        await Wait.Real(RetrySeconds);
        if (_retry != retry)
            return;
        if (GameTemplateLoader.IsInternetConfirmed)
            await OnInternetReachabilityChangedAsync(isConfirmed: true);
        else
            await S.Reachability!.UpdateReachabilityAsync(retryOnFail: true, timeoutSeconds: 0);
    }
}
