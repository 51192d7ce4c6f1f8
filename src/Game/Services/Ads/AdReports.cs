namespace Drovane.Services;

/// <summary>What the log and the analytics hear of a source's events.</summary>
internal static class AdReports
{
    public static void Tell(AdEvent what, AdInfo ad, int position)
    {
        if (Describe(what, ad, position) is { } line)
            S.Log.Info(line);
        if (ad.AdFormat != AdFormat.Rewarded)
            return;

        var report = what switch
        {
            AdEvent.Displayed => S.Analytics.Open().RewardVideo(ad.Placement, ad.NetworkName),
            AdEvent.Clicked => S.Analytics.Click().RewardVideo(ad.Placement, ad.NetworkName),
            AdEvent.Hidden => S.Analytics.Close().RewardVideo(ad.Placement, ad.NetworkName),
            AdEvent.RevenuePaid => S.Analytics.RewardVideo(ad.Placement, ad.NetworkName).Revenue((decimal)ad.Revenue),
            _ => null,
        };
        report?.Send();
    }

    private static string? Describe(AdEvent what, AdInfo ad, int position) => (ad.AdFormat, what) switch
    {
        (AdFormat.Interstitial, AdEvent.Loaded) => $"Loaded interstitial {position} value {ad.Revenue}",
        (AdFormat.Interstitial, AdEvent.LoadFailed) => $"No interstitial fill {position} info {ad.AdLoadFailureInfo}",
        (AdFormat.Interstitial, AdEvent.Displayed) => $"Interstitial {position} displayed, ad network {ad.NetworkName}",
        (AdFormat.Interstitial, AdEvent.DisplayFailed) => $"Failed to display interstitial {position} {ad.AdLoadFailureInfo}",
        (AdFormat.Interstitial, AdEvent.Hidden) => $"Interstitial hidden {position}",
        (AdFormat.Rewarded, AdEvent.Loaded) => $"Rewarded video loaded {position} value {ad.Revenue}",
        (AdFormat.Rewarded, AdEvent.LoadFailed) => $"No rewarded video fill {position} info {ad.AdLoadFailureInfo}",
        (AdFormat.Rewarded, AdEvent.Displayed) => $"Rewarded video displayed {position}, ad network {ad.NetworkName}",
        (AdFormat.Rewarded, AdEvent.DisplayFailed) => $"Rewarded ad failed display {position} {ad.AdLoadFailureInfo}",
        (AdFormat.Rewarded, AdEvent.RewardReceived) => $"Rewarded ad rewarded {position}",
        (AdFormat.Rewarded, AdEvent.Hidden) => $"Rewarded ad hidden {position}",
        _ => null,
    };
}
