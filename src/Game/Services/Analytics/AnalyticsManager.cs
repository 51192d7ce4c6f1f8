/*
 * Filters events and passes them to the providers whose type is in the mask, and also keeps the
 * user id and the one-time game data event in step. Analytics.Send comes in here with None, which
 * stands for the default mask. TrySendGameDataEvent goes the other way round: it builds its event
 * with S.Analytics, whose Send leads back to Send here.
 */
namespace Drovane.Services;

/// <summary>Hands each event to the providers that are asked for, in their order.</summary>
public sealed class AnalyticsManager(List<IAnalyticsProvider> providers, AnalyticsProviderTypes defaultTypes) : IAnalyticsManager
{
    private static readonly string[] SocialEvents =
    [
        "use_hc", "complete_tutorial", "complete_rv", "complete_World1-10", "complete_World1-20", "complete_World1-30",
        "complete_World2-10", "complete_World2-20", "complete_World2-30", "complete_World3-4", "complete_World3-8", "complete_World3-12",
        "complete_World5-30", "complete_rv_5", "complete_rv_10", "complete_rv_50",
    ];

    /// <summary>
    /// Belongs to the user id in the next field; SetUserId clears it when the user changes.
    /// </summary>
    private bool _isGameDataEventSent;
    private string? _gameDataEventSentUserId;

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public AnalyticsProviderTypes DefaultAnalyticsProviderTypes { get; private set; } = defaultTypes;

    public static List<IAnalyticsProvider> CreateProviders(EnvironmentConfigurationAnalyticsAttribution switches)
    {
        // A switch that is off only withholds the event file; the provider is still in the list
        // and still gets calls.
        List<IAnalyticsProvider> list =
        [
            new AnalyticsProviderFacebook(switches.SendFacebookEvents ? new EventFile("Social") : null, SocialEvents),
            new AnalyticsProdiverZazivezado(),
        ];
        // Checked once, while the list is built: a connection confirmed later does not add this
        // provider. A missing reachability service counts as connected.
        if (S.InternetReachability is null or { IsInternetConfirmed: true })
            list.Add(new AnalyticsProviderFirebase(switches.SendFirebaseAnalytics ? new EventFile("App") : null));
        list.Add(new AnalyticsProviderApplovinMax());
        return list;
    }

    public void Send(string eventName, Dictionary<string, object?>? parameters, AnalyticsProviderTypes analyticsProviderTypeId)
    {
        // Developers' events are dropped for all providers, whatever mask was asked for.
        if (Maybe.PlayerModel is { IsDev: true })
            return;

        var mask = analyticsProviderTypeId == AnalyticsProviderTypes.None ? DefaultAnalyticsProviderTypes : analyticsProviderTypeId;
        foreach (var provider in providers)
        {
            try
            {
                if (mask.HasFlag(provider.AnalyticsProviderType))
                    provider.Send(eventName, parameters);
            }
            catch (Exception error)
            {
                // What the player did must not fail because its report did.
                Log.Error($"AnalyticsManager: {provider.AnalyticsProviderType} failed on {eventName}", error);
            }
        }
    }

    /// <summary>
    /// Replaces the whole mask, including types that AddProvider has put in.
    /// </summary>
    public void SetDefaultProviders(AnalyticsProviderTypes analyticsProviderTypes) =>
        DefaultAnalyticsProviderTypes = analyticsProviderTypes;

    public void SetUserId(string userId)
    {
        // Has to compare before the id is overwritten. After the event went out for "A", setting
        // "A" again keeps the flag, while "B" clears it and lets the event go out once more.
        _isGameDataEventSent &= userId == _gameDataEventSentUserId;
        _gameDataEventSentUserId = userId;
        foreach (var provider in providers)
            provider.SetUserId(userId);
    }

    public void TrySendGameDataEvent()
    {
        // Can be called repeatedly: it does nothing until the social response and the player model
        // are both there, and nothing again after the event was sent.
        if (_isGameDataEventSent || S.NakamaService is not { SocialResponseReceived: true } || Maybe.PlayerModel is not { } player)
            return;

        _isGameDataEventSent = true;
        // Uses the shared builder, so no other event may be half built at this moment.
        S.Analytics.SelectedGameData(player.GameDataId).Send(includePlayerState: false);
    }

    /// <summary>
    /// With several types in the mask, the first match in list order is returned.
    /// </summary>
    public IAnalyticsProvider? GetProvider(AnalyticsProviderTypes type) => providers.Find(each => type.HasFlag(each.AnalyticsProviderType));

    public void AddProvider(IAnalyticsProvider provider)
    {
        if (GetProvider(provider.AnalyticsProviderType) is not null)
        {
            S.Log.Error($"There is already an analytics provider for the type {provider.AnalyticsProviderType}");
            return;
        }

        // Joins the default mask as well, or events sent with None would pass the new provider by.
        DefaultAnalyticsProviderTypes |= provider.AnalyticsProviderType;
        providers.Add(provider);
    }

    public void Destroy()
    {
        // Only providers that implement IDisposable need an end; the list itself keeps its
        // entries.
        foreach (var provider in providers.OfType<IDisposable>())
            provider.Dispose();
    }
}
