using Drovane.Services;

namespace Drovane.Foundation;

public static partial class S
{
    private static readonly Analytics UnheardAnalytics = new();

    /// <summary>Never null: events built before the start-up has registered it are heard by nobody.</summary>
    public static Analytics Analytics => ServiceLocator.Get<Analytics>() ?? UnheardAnalytics;

    public static IAnalyticsManager? AnalyticsManager => ServiceLocator.Get<IAnalyticsManager>();

    /// <summary>Null when nobody collects the texts.</summary>
    public static ExtraLogger? ExtraLogger => ServiceLocator.Get<ExtraLogger>();

    /// <summary>Null when the game plays without a server.</summary>
    public static INakamaService? Nakama => ServiceLocator.Get<INakamaService>();

    /// <summary>All of the server connection, for what the player's model has no need of. Null without a server.</summary>
    public static NakamaService? NakamaService => Nakama as NakamaService;

    /// <summary>Null when the game plays without a server.</summary>
    public static IDataStorage? DataStorage => ServiceLocator.Get<IDataStorage>();

    /// <summary>Null when the game plays without a server.</summary>
    public static NakamaInAppNotifications? NakamaInAppNotifications => ServiceLocator.Get<NakamaInAppNotifications>();

    /// <summary>Null unless it is the sign-in in use.</summary>
    public static PlayGamesService? PlayGamesService => ServiceLocator.Get<PlayGamesService>();

    /// <summary>Null unless it is the sign-in in use.</summary>
    public static GameCenterService? GameCenterService => ServiceLocator.Get<GameCenterService>();

    public static IInternetReachability? InternetReachability => ServiceLocator.Get<IInternetReachability>();

    /// <summary>The same with its event, its watchdog and its loading screen.</summary>
    public static InternetReachability? Reachability => InternetReachability as InternetReachability;

    /// <summary>Null until the start-up has opened the store.</summary>
    public static IStoreService? StoreService => ServiceLocator.Get<IStoreService>();

    public static IMediation? Mediation => ServiceLocator.Get<IMediation>();

    public static IAttributionManager? AttributionManager => ServiceLocator.Get<IAttributionManager>();

    public static ITutorialManager? TutorialManager => ServiceLocator.Get<ITutorialManager>();

    public static IFlyToUiManager? FlyToUiManager => ServiceLocator.Get<IFlyToUiManager>();
}
