namespace Drovane.Services;

/// <summary>Shows ads. A placement with "Interstitial" in its id comes unasked; all others are watched for a reward.</summary>
public interface IMediation : IService
{
    // Preferences that the debug menu sets.
    const string EditorAdsAvailable = "EditorAdsAvailable";
    const string FakeRewardedAsInterstitial = "FakeRewardedAsInterstitial";
    const string FakeAdsWithBlackScreen = "FakeAdsWithBlackScreen";

    /// <summary>An ad begins: its placement and the network it comes from.</summary>
    event Action<string, string> OnStartPlayingAd;

    /// <summary>A request has ended: whether the reward is due, and what was shown. No ad, no parameters.</summary>
    event Action<bool, AdShownParameters?> OnAdShown;

    bool IsAdPlaying { get; }

    /// <summary>Universal time.</summary>
    DateTime LastRewardedAdShowTime { get; set; }

    /// <summary>Calls back once, after <see cref="OnAdShown"/>: whether the reward is due. A new request replaces the callback.</summary>
    void ShowAd(string placement, Action<bool>? onComplete);

    bool IsAdAvailable(string placement);

    /// <summary>The first choice among the ads of that format is ready.</summary>
    bool IsHighValueAdAvailable(string placement);

    /// <summary>Ads are fetched while nobody fights.</summary>
    void EnableAdLoading(bool state);

    /// <summary>The game goes to the background, or comes back.</summary>
    void OnPause(bool state);

    void ShowOfferWall(string placement);

    bool IsOfferWallAvailable(string placement);

    void RequestOfferWallCredits();

    /// <summary>Waits a while for the offer wall to connect first.</summary>
    Task RequestOfferWallCreditsAsync();

    /// <summary>Parts of the names of machines, separated by semicolons.</summary>
    void DisableAdsForDevices(string? devices);

    bool PlacementIsDisabledForDevice(string placement);
}

/// <summary>What one ad earned and where.</summary>
public sealed record AdShownParameters(
    string AdPlatform, string AdSource, string AdUnitName, string AdFormat, string Currency, double Value);

public static class MediationExtensions
{
    /// <summary>Done when the ad is over: whether the reward is due.</summary>
    public static Task<bool> ShowAd(this IMediation mediation, string placement)
    {
        var ended = new TaskCompletionSource<bool>();
        mediation.ShowAd(placement, ended.SetResult);
        return ended.Task;
    }
}
