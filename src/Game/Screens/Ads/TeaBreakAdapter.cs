using Drovane.Services;

namespace Drovane.Screens.Ads;

/// <summary>Tea breaks as one network among others: a kettle for each placement.</summary>
public sealed class TeaBreakAdapter : AdapterBase, IAdAdapter
{
    private readonly TeaBreakSource _source = new();
    private Action<bool, string, IAdAdapter>? _onComplete;
    private bool _isRewarded;

    public string Name => TeaBreakSource.NetworkName;

    public void Initialize(IAdAdapterConfiguration config, IReadOnlyList<string> placements, Action<bool, string, IAdAdapter> onComplete)
    {
        _onComplete = onComplete;
        _source.Reported += OnReported;
        _source.Initialize(placements, userId: "", hasUserConsent: false, doNotSell: true);
        foreach (var placement in placements)
            TryLoadAd(placement);
    }

    public bool IsAdAvailable(string placement) => _source.IsReady(placement);

    public void ShowAd(string placement)
    {
        _isRewarded = false;
        _source.Show(AdUnits.GetFormat(placement), placement, placement);
        // Not at its end: a reload takes the kettle away without one.
        TryLoadAd(placement);
    }

    public void EnableAdLoading(bool state) => IsLoadingEnabled = state;

    protected override void LoadAd(string placement) => _source.Load(AdUnits.GetFormat(placement), placement);

    private void OnReported(AdEvent what, AdInfo ad)
    {
        _isRewarded |= what == AdEvent.RewardReceived;
        if (what is AdEvent.Hidden or AdEvent.DisplayFailed)
            _onComplete?.Invoke(_isRewarded || (what == AdEvent.Hidden && ad.AdFormat == AdFormat.Interstitial), ad.Placement, this);
    }
}
