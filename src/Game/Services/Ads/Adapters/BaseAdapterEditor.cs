namespace Drovane.Services;

/// <summary>For development: a network that always has an ad, which is over after a second of nothing.</summary>
public class BaseAdapterEditor : IAdAdapter
{
    private Action<bool, string, IAdAdapter>? _onComplete;

    public virtual string Name => "Base";

    public void Initialize(IAdAdapterConfiguration config, IReadOnlyList<string> placements, Action<bool, string, IAdAdapter> onComplete)
    {
        _onComplete = onComplete;
        Log.Info($"Editor: fake initializing {Name}");
    }

    public void ShowAd(string placement) => Simulate(placement).WrapErrors();

    // Only once it can answer: an ad that began earlier would never end.
    public bool IsAdAvailable(string placement) => _onComplete is not null;

    public void EnableAdLoading(bool state) { }

    private async Task Simulate(string placement)
    {
        Log.Info($"Editor: would show ad {Name}");
        Log.Info("Editor: simulating ad with delay of 1000 ms");
        await Wait.Real(1f);
        _onComplete?.Invoke(true, placement, this);
    }
}

public sealed class AdMobAdapterEditor : BaseAdapterEditor
{
    public override string Name => "AdMob";
}

public sealed class FacebookAdapterEditor : BaseAdapterEditor
{
    public override string Name => "Facebook";
}

public sealed class EngineAdsAdapterEditor : BaseAdapterEditor
{
    public override string Name => "EngineAds";
}
