namespace Drovane.Services;

public enum AdFormat
{
    Rewarded,
    Interstitial,
}

public enum AdEvent
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,
    RewardReceived,
    RevenuePaid,
    Hidden,
}

/// <summary>What a source tells about one of its ads.</summary>
public sealed record AdInfo(AdFormat AdFormat, string UnitId, string NetworkName, string Placement = "", double Revenue = 0d,
    string AdLoadFailureInfo = "");

/// <summary>Where ads come from. Each unit holds one ad at a time, and is empty again once that was shown.</summary>
public interface IAdSource
{
    /// <summary>Set to "true" for a unit, the source doesn't try again by itself when loading fails.</summary>
    const string DisableAutoRetries = "disable_auto_retries";

    event Action Initialized;

    event Action<AdEvent, AdInfo> Reported;

    void Initialize(IReadOnlyList<string> unitIds, string userId, bool hasUserConsent, bool doNotSell);

    /// <summary>For one unit, or without one for the whole source.</summary>
    void SetExtraParameter(string key, string value, string? unitId = null);

    void TrackEvent(string name);

    void Load(AdFormat format, string unitId);

    bool IsReady(string unitId);

    void Show(AdFormat format, string unitId, string placement);
}
