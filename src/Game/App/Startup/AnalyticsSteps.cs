using Drovane.Services;

namespace Drovane.App;

/// <summary>
/// Sets up who hears of events. Apart from the game's own server they are files on this machine, and off unless asked for.
/// </summary>
internal static class AnalyticsSteps
{
    private const AnalyticsProviderTypes DefaultProviders = AnalyticsProviderTypes.Firebase | AnalyticsProviderTypes.Facebook
        | AnalyticsProviderTypes.Zazivezado | AnalyticsProviderTypes.ApplovinMax;

    private static readonly string[] Milestones =
        ["World1-10", "World1-20", "World1-30", "World2-10", "World2-20", "World2-30", "World3-12", "World5-30", "rv_5", "rv_10", "rv_50"];

    private static EnvironmentConfigurationAnalyticsAttribution Switches =>
        S.EnvironmentConfigurationManager.ActiveConfiguration.AnalyticsAttribution;

    public static void Register()
    {
        ServiceLocator.Register(static () => new ExtraLogger());
        ServiceLocator.Register<IAttributionManager>(CreateAttributionManager).Init();
        ServiceLocator.Register<IAnalyticsManager>(CreateManager);
        ServiceLocator.Register(static () => new Analytics());
    }

    public static void TryDisableFacebookAnalytics()
    {
        if (S.AnalyticsManager is { } manager && !S.GameData.GetConfig("Analytics.IsFacebookEnabled", true))
            manager.SetDefaultProviders(manager.DefaultAnalyticsProviderTypes & ~AnalyticsProviderTypes.Facebook);
    }

    /// <summary>Once the player and the ads are there.</summary>
    public static void FollowPlayer()
    {
        ServiceLocator.Register(static () => new Attribution()).Init(Milestones);
        S.Analytics.InitMediation();
    }

    private static AttributionManagerBase CreateAttributionManager() => Switches.SendAttribution
        ? new AttributionSingular(new EventFile("Attribution"), StoreAttributionId)
        : new AttributionManagerBase();

    private static Task StoreAttributionId(string id) => S.NakamaService!.SetAttributionData(id);

    private static AnalyticsManager CreateManager()
    {
        var manager = new AnalyticsManager(AnalyticsManager.CreateProviders(Switches), DefaultProviders);
        if (Settings.Get("Analytics.File") == "true")
            manager.AddProvider(new AnalyticsProviderFile(new EventFile("All")));
        return manager;
    }
}
