namespace Drovane.Services;

/// <summary>Shows ads.</summary>
public partial interface IMediation : IService
{
    /// <summary>An ad begins: its placement and the network it comes from.</summary>
    event Action<string, string> OnStartPlayingAd;

    /// <summary>An ad has ended: whether it was watched to the end, and what it earned. Nothing earned, no parameters.</summary>
    event Action<bool, AdShownParameters?> OnAdShown;

    /// <summary>Ads are fetched while nobody fights.</summary>
    void EnableAdLoading(bool isEnabled) { }

    bool IsAdPlaying => false;

    /// <summary>The player's own time zone plays no part in it.</summary>
    DateTime LastRewardedAdShowTime => DateTime.MinValue;

    bool IsAdAvailable(string placement) => false;

    /// <summary>Done when the ad is over: whether it was watched to its end.</summary>
    Task<bool> ShowAd(string placement) => Task.FromResult(false);

    /// <summary>There are tasks of advertisers to earn something with.</summary>
    bool IsOfferWallAvailable(string placement) => false;

    /// <summary>The game goes to the background, or comes back.</summary>
    void OnPause(bool isPaused) { }
}

/// <summary>What one ad earned and where.</summary>
public sealed record AdShownParameters(string AdPlatform, string AdSource, string AdUnitName, string AdFormat, string Currency, double Value);
