/*
 * Builds the events about ads, and reports ads by itself once InitMediation has subscribed to the
 * mediation service. A started ad sends "start_rv"; a shown one sends "complete_rv",
 * "ad_impression" and "ad_revenue" and then raises a counter through a model command. The handlers
 * write to the same builder as other events, so a chain has to be finished with Send before a
 * callback can run.
 */
using Drovane.Model.Commands;

namespace Drovane.Services;

public sealed partial class Analytics
{
    /// <summary>
    /// Kept so that Reload unsubscribes from the very instance that was subscribed to, whatever
    /// S.Mediation returns by then.
    /// </summary>
    private IMediation? _mediation;

    /// <summary>From now on every ad is reported.</summary>
    public void InitMediation()
    {
        // Drops the old subscription first; otherwise a second call would report each ad twice.
        Reload();
        _mediation = S.Mediation;
        // Without a mediation service no ad is reported until this method is called again.
        if (_mediation is null)
            return;

        _mediation.OnStartPlayingAd += OnStartPlayingAd;
        _mediation.OnAdShown += OnAdShown;
    }

    public void Reload()
    {
        if (_mediation is null)
            return;

        _mediation.OnStartPlayingAd -= OnStartPlayingAd;
        _mediation.OnAdShown -= OnAdShown;
        _mediation = null;
    }

    public Analytics RewardVideo(string? placementId, string? adNetwork = null) =>
        AppendEventPart("rv").AddPlacement(placementId, adNetwork);

    public Analytics OfferWall(string? placementId, string? adNetwork = null) =>
        AppendEventPart("offer_wall").AddPlacement(placementId, adNetwork);

    public Analytics AdImpression(AdShownParameters ad) => AppendEventPart("ad_impression").AddAd(ad);

    public Analytics AdRevenue(AdShownParameters ad) => AppendEventPart("ad_revenue").AddAd(ad);

    public Analytics Revenue(decimal revenue) => AppendEventPart("revenue").AddParameter("revenue", revenue);

    private void OnStartPlayingAd(string placement, string networkName) => Start().RewardVideo(placement, networkName).Send();

    private void OnAdShown(bool completed, AdShownParameters? ad)
    {
        // No player model counts like a player who can skip ads: neither the events nor the
        // counter below happen.
        if (ad is null || Maybe.PlayerModel is not { CanSkipAds: false })
            return;

        Complete().RewardVideo(ad.AdUnitName, ad.AdSource).Send();
        AdImpression(ad).Send();
        AdRevenue(ad).Send();
        // Formats other than interstitial all count as "RV.Watched".
        var counter = AdUnits.GetFormat(ad.AdUnitName) == AdFormat.Interstitial ? "Interstitial.Watched" : "RV.Watched";
        S.ModelCommandManager.Execute(new IncreaseBlackboardCounterCommand(counter, 1));
    }

    private Analytics AddPlacement(string? placementId, string? adNetwork)
    {
        AddParameter("placement_id", placementId);
        // A null network leaves the parameter out instead of sending it without a value.
        return adNetwork is null ? this : AddParameter("ad_network", adNetwork);
    }

    private Analytics AddAd(AdShownParameters ad) => AddParameter("ad_platform", ad.AdPlatform)
        .AddParameter("ad_source", ad.AdSource)
        .AddParameter("ad_unit_name", ad.AdUnitName)
        .AddParameter("ad_format", ad.AdFormat)
        .AddParameter("currency", ad.Currency)
        .AddParameter("value", ad.Value);
}
