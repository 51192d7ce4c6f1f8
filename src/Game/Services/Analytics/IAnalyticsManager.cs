namespace Drovane.Services;

[Flags]
public enum AnalyticsProviderTypes
{
    All = -1,

    /// <summary>Whichever are set as the default.</summary>
    None = 1,
    File = 2,
    Firebase = 4,
    Facebook = 8,
    Zazivezado = 16,
    Debug = 32,
    ApplovinMax = 64,
}

/// <summary>Somewhere events are reported to.</summary>
public interface IAnalyticsProvider
{
    AnalyticsProviderTypes AnalyticsProviderType { get; }

    /// <summary>The parameters go on to the next provider, and are reused after that.</summary>
    void Send(string eventName, Dictionary<string, object?>? parameters);

    void SetUserId(string userId);
}

/// <summary>Hands every event to the places that want it.</summary>
public interface IAnalyticsManager : IService
{
    AnalyticsProviderTypes DefaultAnalyticsProviderTypes { get; }

    void Send(string eventName, Dictionary<string, object?>? parameters, AnalyticsProviderTypes analyticsProviderTypeId);

    void SetDefaultProviders(AnalyticsProviderTypes analyticsProviderTypes);

    void SetUserId(string userId);

    /// <summary>Reports once for each player which game data is in use.</summary>
    void TrySendGameDataEvent();

    IAnalyticsProvider? GetProvider(AnalyticsProviderTypes type);

    void AddProvider(IAnalyticsProvider provider);
}
