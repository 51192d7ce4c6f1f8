namespace Drovane.Services;

/// <summary>A mediation that has nothing to show and answers no request.</summary>
public class IronSourceMediation : IMediation
{
    public event Action<string, string> OnStartPlayingAd { add { } remove { } }

    public event Action<bool, AdShownParameters?> OnAdShown { add { } remove { } }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public bool IsAdPlaying => false;

    public DateTime LastRewardedAdShowTime { get; set; }

    public void ShowAd(string placement, Action<bool>? onComplete) { }

    public bool IsAdAvailable(string placement) => false;

    public bool IsHighValueAdAvailable(string placement) => false;

    public void EnableAdLoading(bool state) { }

    public void OnPause(bool state) { }

    public void ShowOfferWall(string placement) { }

    public bool IsOfferWallAvailable(string placement) => false;

    public void RequestOfferWallCredits() { }

    public Task RequestOfferWallCreditsAsync() => Task.CompletedTask;

    public void DisableAdsForDevices(string? devices) { }

    public bool PlacementIsDisabledForDevice(string placement) => false;
}
