using Drovane.Model.Ads;

namespace Drovane.Screens.Buying;

/// <summary>Offers a reward for an ad, and shows how many are left or when the next one comes.</summary>
public sealed class WatchAdButton : Button
{
    private const float RedrawSeconds = 0.25f;

    private Action<bool>? _callback;
    private Action? _onAdStartedCallback;
    private AdPlacementModel? _placement;
    private double _nextClickTime;
    private double _nextDrawTime;
    private (int Left, int Seconds)? _shown;

    [Authored("Holds the count or the time.")] public Widget? RemainingContainer { get; init; }
    [Authored("Shows it.")] public Label? RemainingLabel { get; init; }
    [Authored("Seen only while ads are left.")] public Widget? ContainerWhenAdsAvailable { get; init; }
    [Authored("Shows how many ads are left.")] public bool ShowRemainingAdCount { get; set; } = true;
    [Authored("With none left, is disabled and shows when the next one comes.")] public bool ShowRemainingTimeToNextAd { get; set; } = true;
    [Authored("That time stands in a sentence.")] public bool UseLocalizationForNextTimeToAd { get; set; } = true;
    [Authored("Called when the reward is due.")] public Action? Watched { get; set; }

    [Authored("Its row in Mediation.csv.")]
    public string? AdPlacement
    {
        get;
        set
        {
            if (field != value)
                (_placement, _shown) = (null, null);
            field = value;
            _nextDrawTime = 0d;
        }
    }

    /// <summary>The callback hears whether the reward is due.</summary>
    public void Init(string adPlacement, Action<bool>? callback, bool showRemainingAdCount = true, bool showRemainingTimeToNextAd = true,
        Action? onAdStartedCallback = null, bool useLocalizationForNextTimeToAd = true)
    {
        AdPlacement = adPlacement;
        (_callback, _onAdStartedCallback) = (callback, onAdStartedCallback);
        ShowRemainingAdCount = showRemainingAdCount;
        ShowRemainingTimeToNextAd = showRemainingTimeToNextAd;
        UseLocalizationForNextTimeToAd = useLocalizationForNextTimeToAd;
        _shown = null;
        UpdateVisuals();
    }

    public void SetDisabled() => SetDisabled(true);

    protected override void OnCreated()
    {
        base.OnCreated();
        Clicked += Watch;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Time.Real >= _nextDrawTime)
            UpdateVisuals();
    }

    private void Watch()
    {
        // An offer that is already leaving would have the player wait for nothing.
        if (Canvas is IViewBase { IsClosing: true })
            return;
        if (Time.Real < _nextClickTime || string.IsNullOrEmpty(AdPlacement) || Get<DisabledButton>()?.IsDisabled() == true)
            return;

        _nextClickTime = Time.Real + S.GameData.GetConfig("ButtonBuy.Cooldown", 0.5f);
        var (callback, watched) = (_callback, Watched);
        Ads.AdChoiceHandler.HandleAdRequest(AdPlacement, OnEnded, _onAdStartedCallback, null);

        void OnEnded(bool isDue)
        {
            callback?.Invoke(isDue);
            if (isDue)
                watched?.Invoke();
        }
    }

    private void UpdateVisuals()
    {
        _nextDrawTime = Time.Real + RedrawSeconds;
        _placement ??= string.IsNullOrEmpty(AdPlacement) ? null : S.PlayerModel.GetPlacement(AdPlacement);
        if (_placement is null)
        {
            RemainingContainer?.Visible = false;
            return;
        }

        _placement.UpdateLastWatchedTimes();
        var left = _placement.ImpressionsLeft;
        var seconds = left > 0 ? 0 : _placement.SecondsLeftToWatchNext();
        if (_shown == (left, seconds))
            return;

        _shown = (left, seconds);
        // Without a trusted clock the time runs out and no new ad comes.
        RemainingContainer?.Visible = left > 0 ? ShowRemainingAdCount : ShowRemainingTimeToNextAd && seconds > 0;
        RemainingLabel?.Text = left > 0 ? Texts.Get("Generic.Ad.Remaining{Number}", left) : DescribeWait(seconds);
        ContainerWhenAdsAvailable?.Visible = left > 0;
        SetDisabled(left < 1 && ShowRemainingTimeToNextAd);
    }

    private string DescribeWait(int seconds)
    {
        var time = TimeHelpers.FormatTime(seconds * 1000L);
        return UseLocalizationForNextTimeToAd ? Texts.Get("Generic.Ad.Next{Time}", time) : time;
    }

    private void SetDisabled(bool disabled) =>
        Get<DisabledButton>()?.SetDisabled(disabled, Texts.Get("Generic.Ad.NotAvailable"), DisabledButtonFeedbackType.FlyingText);
}
