namespace Drovane.Services;

/// <summary>A mediation that has to start its source. Both lists of units begin with the first choice.</summary>
public interface IAppLovinMediation : IMediation
{
    /// <summary>Done when the source is ready, or after five seconds if that is allowed. The key "editor" simulates every ad.</summary>
    Task Initialize(string sdkKey, string userId, bool isUserConsentObtained, bool doNotSell,
        IReadOnlyList<string> rewardedVideoAdUnitIds, IReadOnlyList<string> interstitialAdUnitIds, bool interstitials, bool allowTimeout);
}
