using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Shows the ads of one source and serves the offer wall. Which unit is loaded when is left to the subclass.</summary>
public abstract class SourceMediation(IAdSource source, IOfferWall offerWall) : IAppLovinMediation
{
    public const string EditorKey = "editor";

    private const string Platform = "Applovin";
    private const double StartTimeoutSeconds = 5d;

    private Action<bool>? _currentRewardListener;
    private string[] _adsDisabledDevices = [];
    private bool _isEditor;
    private bool _initialized;
    private bool _isSdkReady;
    private bool _adOpened;
    private bool _currentRewarded;
    private bool _adLoadingEnabled;
    private bool _shouldLoadInterstitial;

    public event Action<string, string>? OnStartPlayingAd;

    public event Action<bool, AdShownParameters?>? OnAdShown;

    public bool ServiceReady => _initialized && _isSdkReady;

    public bool DestroyOnReload => false;

    public bool IsAdPlaying { get; private set; }

    public DateTime LastRewardedAdShowTime { get; set; }

    public IAdSource Source => source;

    protected AdUnits Units { get; } = new(source);

    /// <summary>The formats in use, interstitials first.</summary>
    protected AdFormat[] Formats { get; private set; } = [];

    protected virtual int MaxUnits => int.MaxValue;

    public async Task Initialize(string sdkKey, string userId, bool isUserConsentObtained, bool doNotSell,
        IReadOnlyList<string> rewardedVideoAdUnitIds, IReadOnlyList<string> interstitialAdUnitIds, bool interstitials, bool allowTimeout)
    {
        Units.Rewarded = [.. rewardedVideoAdUnitIds.Take(MaxUnits)];
        Units.Interstitial = [.. interstitialAdUnitIds.Take(MaxUnits)];
        Formats = interstitials ? [AdFormat.Interstitial, AdFormat.Rewarded] : [AdFormat.Rewarded];
        if (sdkKey == EditorKey)
            _isEditor = _initialized = _isSdkReady = true;
        if (_initialized)
            return;

        source.Initialized += OnInitialized;
        source.Reported += OnReported;
        Log.Info($"Initialising {GetType().Name} with user consent status={isUserConsentObtained}");
        source.Initialize([.. Units.Rewarded.Union(interstitials ? Units.Interstitial : [])], userId, isUserConsentObtained, doNotSell);
        source.SetExtraParameter("pisw", "true");
        OnSourceStarted();
        offerWall.Connect();
        _initialized = true;

        var end = allowTimeout ? Time.Real + StartTimeoutSeconds : double.MaxValue;
        await Wait.Until(() => _isSdkReady || Time.Real >= end);
        AfterInitialization();
    }

    public void ShowAd(string placement, Action<bool>? onComplete)
    {
        _currentRewardListener = onComplete;
        _currentRewarded = false;
        if (Maybe.PlayerModel is { CanSkipAds: true })
        {
            S.Analytics.Skip().Vip().RewardVideo(placement).Send();
            End(completed: true);
        }
        else if (_isEditor || IsAskedByTester(IMediation.FakeAdsWithBlackScreen))
            Simulate(placement).WrapErrors();
        else if (!ServiceReady)
            End(completed: false);
        else if (!TryShow(placement))
        {
            // The player asked in good faith and isn't made to pay for an empty source.
            S.Analytics.Error("max_ads", "No ad available").Send();
            End(completed: true);
        }
    }

    public bool IsAdAvailable(string placement) =>
        _isEditor || (_initialized && !_adOpened && Units.FindReady(AdUnits.GetFormat(placement)) is not null);

    public bool IsHighValueAdAvailable(string placement) => _isEditor
        ? S.PlayerPrefs.GetBool(IMediation.EditorAdsAvailable, true)
        : _initialized && !_adOpened && Units.IsFirstReady(AdUnits.GetFormat(placement));

    public void EnableAdLoading(bool state)
    {
        _adLoadingEnabled = state;
        if (!state || !_shouldLoadInterstitial)
            return;

        _shouldLoadInterstitial = false;
        foreach (var unit in Units.Interstitial)
            Units.Load(AdFormat.Interstitial, unit);
    }

    // The source notices by itself.
    public void OnPause(bool state) { }

    public void ShowOfferWall(string placement) => offerWall.Show(placement).WrapErrors();

    public bool IsOfferWallAvailable(string placement) => FeatureSwitch.IsEnabled("OfferWallAndroid");

    public void RequestOfferWallCredits() => offerWall.RequestCredits();

    public Task RequestOfferWallCreditsAsync() => offerWall.RequestCreditsAsync();

    // An empty part would be found in every name.
    public void DisableAdsForDevices(string? devices) =>
        _adsDisabledDevices = devices?.Split(';', StringSplitOptions.RemoveEmptyEntries) ?? _adsDisabledDevices;

    public bool PlacementIsDisabledForDevice(string placement) =>
        Array.Exists(_adsDisabledDevices, part => DeviceFacts.Model.Contains(part, StringComparison.Ordinal))
        && S.PlayerModel.GetPlacement(placement)?.Data is { AllowDisableAdPerDevice: true };

    // An ad that was on screen went with the screens, and will never report its end.
    public void Reload()
    {
        if (IsAdPlaying)
            Array.ForEach(Formats, Units.LoadFirst);
        _currentRewardListener = null;
        _adOpened = IsAdPlaying = false;
    }

    /// <summary>The source was asked to start and may not be ready yet.</summary>
    protected virtual void OnSourceStarted() { }

    protected abstract void OnSourceReady();

    protected virtual void AfterInitialization() { }

    protected virtual void OnLoadFailed(AdFormat format, string unit) { }

    /// <summary>The ad of this unit is used up.</summary>
    protected abstract void LoadAfterAd(AdFormat format, string unit);

    // A player in the same folder has no menu to switch it off again.
    private static bool IsAskedByTester(string preference) =>
        S.EnvironmentConfigurationManager.ActiveConfiguration.DebugMenu && S.PlayerPrefs.GetBool(preference);

    private void OnInitialized()
    {
        _isSdkReady = true;
        OnSourceReady();
    }

    private bool TryShow(string placement)
    {
        S.Log.Info($"{GetType().Name}: Show ad requested");
        var isFaked = IsAskedByTester(IMediation.FakeRewardedAsInterstitial);
        if (!isFaked && FeatureSwitch.IsEnabled("PrioritizeHighestValueAds") && Units.TakeHighestValue(placement) is { } best)
        {
            Show(best.Format, best.Unit, placement, countsAsRewarded: best.Format == AdFormat.Rewarded);
            return true;
        }

        var format = isFaked ? AdFormat.Interstitial : AdUnits.GetFormat(placement);
        if (!IsAdAvailable(placement) || Units.FindReady(format) is not { } unit)
            return false;

        Show(format, unit, isFaked ? "RewardedInterstitial" : placement, countsAsRewarded: isFaked || format == AdFormat.Rewarded);
        return true;
    }

    private void Show(AdFormat format, string unit, string placement, bool countsAsRewarded)
    {
        IsAdPlaying = true;
        if (countsAsRewarded)
            LastRewardedAdShowTime = Time.Clock.UtcNow;
        OnStartPlayingAd?.Invoke(placement, Platform);
        source.Show(format, unit, placement);
    }

    private async Task Simulate(string placement)
    {
        S.Log.Info($"Editor: would show ad {placement}");
        S.Log.Info("Editor: simulating ad with delay of 1000 ms");
        OnStartPlayingAd?.Invoke(placement, Platform);
        S.PauseService?.HandlePause(true).WrapErrors();
        await ApplovinBlackScreen.ShowAsync(placement);
        End(completed: true);
        S.PauseService?.HandlePause(false).WrapErrors();
    }

    private void OnReported(AdEvent what, AdInfo ad)
    {
        AdReports.Tell(what, ad, Units[ad.AdFormat].IndexOf(ad.UnitId));
        var isRewarded = ad.AdFormat == AdFormat.Rewarded;
        switch (what)
        {
            case AdEvent.Loaded:
                Units.NoteValue(ad);
                break;
            case AdEvent.LoadFailed:
                OnLoadFailed(ad.AdFormat, ad.UnitId);
                break;
            case AdEvent.Displayed:
                _adOpened = true;
                break;
            case AdEvent.RewardReceived:
                _adOpened = false;
                _currentRewarded = true;
                break;
            case AdEvent.DisplayFailed:
                EndAd(ad, completed: isRewarded);
                break;
            case AdEvent.Hidden:
                EndAd(ad, completed: !isRewarded || _currentRewarded);
                break;
        }
    }

    private void EndAd(AdInfo ad, bool completed)
    {
        if (ad.AdFormat == AdFormat.Rewarded || _adLoadingEnabled)
            LoadAfterAd(ad.AdFormat, ad.UnitId);
        else
            _shouldLoadInterstitial = true;
        _adOpened = false;
        End(completed, new AdShownParameters(Platform, ad.NetworkName, ad.Placement, ad.AdFormat.ToString(), "USD", ad.Revenue));
    }

    // The listener is taken first: it may ask for the next ad.
    private void End(bool completed, AdShownParameters? parameters = null)
    {
        var listener = _currentRewardListener;
        _currentRewardListener = null;
        IsAdPlaying = false;
        OnAdShown?.Invoke(completed, parameters);
        listener?.Invoke(completed);
    }
}
