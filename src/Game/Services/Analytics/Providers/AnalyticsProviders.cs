namespace Drovane.Services;

/// <summary>Every event as it is, for whoever tunes the game.</summary>
public sealed class AnalyticsProviderFile(EventFile file) : IAnalyticsProvider
{
    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.File;

    public void Send(string eventName, Dictionary<string, object?>? parameters) => file.Write(eventName, parameters);

    public void SetUserId(string userId) => file.UserId = userId;
}

/// <summary>Every event as a line of the log.</summary>
public sealed class AnalyticsProviderDebug : IAnalyticsProvider
{
    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.Debug;

    public void Send(string eventName, Dictionary<string, object?>? parameters) =>
        S.Log.Info($">>> {eventName}: " + string.Concat(parameters?.Select(each => $"{each.Key}: {each.Value} , ") ?? []));

    public void SetUserId(string userId) { }
}

/// <summary>A few milestones, without their details. Switched off without a file; without a list it takes every event.</summary>
public sealed class AnalyticsProviderFacebook(EventFile? file, string[]? onlySendThoseEvents) : IAnalyticsProvider
{
    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.Facebook;

    public void Send(string eventName, Dictionary<string, object?>? parameters)
    {
        if (onlySendThoseEvents?.Contains(eventName) != false)
            file?.Write(eventName, eventName == "use_hc" ? parameters : null);
    }

    public void SetUserId(string userId) { }
}

/// <summary>Tells the source of the ads how they are met.</summary>
public sealed class AnalyticsProviderApplovinMax : IAnalyticsProvider
{
    private static readonly Dictionary<string, string> EventNameMap = new()
    {
        ["start_rv"] = "rewarded_ad_opportunity",
        ["click_rv"] = "ad_clicked",
        ["complete_rv"] = "ad_view",
    };

    public AnalyticsProviderTypes AnalyticsProviderType => AnalyticsProviderTypes.ApplovinMax;

    public void Send(string eventName, Dictionary<string, object?>? parameters)
    {
        if (EventNameMap.TryGetValue(eventName, out var name))
            (S.Mediation as SourceMediation)?.Source.TrackEvent(name);
    }

    public void SetUserId(string userId) { }
}
