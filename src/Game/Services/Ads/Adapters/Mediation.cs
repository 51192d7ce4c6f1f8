namespace Drovane.Services;

/// <summary>Lets several networks take turns. Those of the back fill only get one when none of the front fill has an ad.</summary>
/// <param name="createAdapter">Makes the adapter of a network; null for a name it doesn't know.</param>
public sealed class Mediation(Func<string, IAdAdapter?> createAdapter) : IMediation
{
    private const string FrontFillPreference = "lastShownFrontFill";
    private const string BackFillPreference = "lastShownBackFill";

    private readonly List<IAdAdapter> _adapters = [];
    private Action<bool>? _currentRewardListener;
    private int _frontFills;
    private bool _initialized;

    public event Action<string, string>? OnStartPlayingAd;

    public event Action<bool, AdShownParameters?>? OnAdShown;

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public bool IsAdPlaying => false;

    public DateTime LastRewardedAdShowTime { get; set; }

    public void Initialize(IEnumerable<string> networks, IAdAdapterConfiguration config, IReadOnlyList<string> placements,
        int initializationIntervalMilliseconds, int frontFillNetworkCount)
    {
        if (_initialized)
            return;

        _initialized = true;
        foreach (var network in networks)
        {
            if (createAdapter(network) is { } adapter)
                _adapters.Add(adapter);
            else
                S.Log.Warning($"Mediation: can't find class {network}Adapter for network {network}");
        }

        _frontFills = Math.Clamp(frontFillNetworkCount, 0, _adapters.Count);
        EnableAdLoading(true);
        InitializeAdapters(config, placements, initializationIntervalMilliseconds / 1000f).WrapErrors();
    }

    public void ShowAd(string placement, Action<bool>? onComplete)
    {
        _currentRewardListener = onComplete;
        S.Log.Info("Mediation: Show ad requested");
        if (TryShow(_adapters[.._frontFills], FrontFillPreference, placement)
            || TryShow(_adapters[_frontFills..], BackFillPreference, placement))
            return;

        S.Log.Info("Mediation: No ad was available.");
        End(completed: false);
    }

    public bool IsAdAvailable(string placement) => _adapters.Exists(adapter => adapter.IsAdAvailable(placement));

    public void EnableAdLoading(bool state) => _adapters.ForEach(adapter => adapter.EnableAdLoading(state));

    // Adapters know nothing of values, offer walls and devices.

    public bool IsHighValueAdAvailable(string placement) => false;

    public bool IsOfferWallAvailable(string placement) => false;

    public bool PlacementIsDisabledForDevice(string placement) => false;

    public void OnPause(bool state) { }

    public void ShowOfferWall(string placement) { }

    public void RequestOfferWallCredits() { }

    public Task RequestOfferWallCreditsAsync() => Task.CompletedTask;

    public void DisableAdsForDevices(string? devices) { }

    private async Task InitializeAdapters(IAdAdapterConfiguration config, IReadOnlyList<string> placements, float intervalSeconds)
    {
        foreach (var (index, adapter) in _adapters.Index())
        {
            if (index > 0)
                await Wait.Real(intervalSeconds);
            S.Log.Info($"Mediation: Initializing adapter {adapter.GetType().Name}");
            adapter.Initialize(config, placements, (completed, _, _) => End(completed));
        }
    }

    private bool TryShow(List<IAdAdapter> group, string lastShownPreference, string placement)
    {
        var lastShown = Math.Max(0, S.PlayerPrefs.GetInt(lastShownPreference));
        for (var turn = 1; turn <= group.Count; turn++)
        {
            var position = ((lastShown % group.Count) + turn) % group.Count;
            if (!group[position].IsAdAvailable(placement))
                continue;

            S.PlayerPrefs.SetInt(lastShownPreference, position);
            S.PlayerPrefs.Save();
            Show(group[position], placement);
            return true;
        }

        return false;
    }

    private void Show(IAdAdapter adapter, string placement)
    {
        S.Log.Info($"Mediation: Show ad for {adapter.GetType().Name}");
        OnStartPlayingAd?.Invoke(placement, adapter.Name);
        adapter.ShowAd(placement);
        if (!placement.StartsWith("Interstitial", StringComparison.Ordinal))
            LastRewardedAdShowTime = Time.Clock.UtcNow;
    }

    // The listener is taken first: it may ask for the next ad.
    private void End(bool completed)
    {
        var listener = _currentRewardListener;
        _currentRewardListener = null;
        OnAdShown?.Invoke(completed, null);
        listener?.Invoke(completed);
    }
}
