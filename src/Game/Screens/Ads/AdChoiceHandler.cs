using Drovane.Model.Ads;
using Drovane.Model.Features;

namespace Drovane.Screens.Ads;

/// <summary>The way to every ad that the player asks for: one request at a time, each watch counted once.</summary>
public sealed class AdChoiceHandler : IService
{
    private int _lastRequestId;
    private bool _requestInProgress;
    private double _adStartTime;
    private Action? _pendingRequestCancelled;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public static bool IsRequestInProgress => Current._requestInProgress;

    public static bool ShouldShowAdChoicePopup => ScreenLinks.Current.OpenAdFreeNudge is not null && AdFreeNudge.IsDue;

    private static AdChoiceHandler Current => ServiceLocator.Get<AdChoiceHandler>() ?? ServiceLocator.Register(() => new AdChoiceHandler());

    private bool IsRequestStale => Time.Real - _adStartTime > S.GameData.GetConfig("Ads.RequestLockTimeoutSeconds", 120f)
        && S.Mediation is not { IsAdPlaying: true };

    /// <summary>False, and nothing is called, while another request runs.</summary>
    /// <param name="placement">Where the ad is offered.</param>
    /// <param name="originalCallback">Hears whether the reward is due, and gives it.</param>
    /// <param name="onAdStartedCallback">Runs just before the ad.</param>
    /// <param name="onCancelled">Runs instead of the result when the player backs out or the ad never answers.</param>
    public static bool HandleAdRequest(
        string placement, Action<bool>? originalCallback, Action? onAdStartedCallback = null, Action? onCancelled = null)
    {
        if (IsRequestInProgress)
        {
            S.Log.Info($"AdChoiceHandler: ignoring ad request for {placement}, another ad request is still in progress");
            return false;
        }

        Current.Begin(placement, originalCallback, onAdStartedCallback, onCancelled);
        return true;
    }

    public void Destroy() => ReleaseRequest();

    private void Begin(string placement, Action<bool>? callback, Action? onAdStarted, Action? onCancelled)
    {
        var id = ++_lastRequestId;
        _requestInProgress = true;
        _pendingRequestCancelled = onCancelled;
        // The question before the ad, and the rewards of the card that was bought there, may take as long as the player likes.
        _adStartTime = double.PositiveInfinity;
        WatchForLostCallback(id).WrapErrors();
        if (ShouldShowAdChoicePopup)
            ShowAdChoicePopup(new AdFreeNudge(placement, Show, Cancel));
        else
            Show();

        void Show()
        {
            _adStartTime = Time.Real;
            ShowAdDirectly(placement, OnResult, onAdStarted, Cancel);
        }

        void Cancel() => CancelRequest(id);

        void OnResult(bool completed)
        {
            if (id == _lastRequestId)
                ReleaseRequest();
            Deliver(placement, completed, callback);
        }
    }

    private static void ShowAdChoicePopup(AdFreeNudge nudge)
    {
        S.ModelCommandManager.Execute(new UpdateLastSeenAdNudgePopupCommand(Time.Clock.UtcNow.Ticks));
        if (ScreenLinks.Current.OpenAdFreeNudge!(nudge) is null)
            nudge.GoOn();
    }

    private static void ShowAdDirectly(string placement, Action<bool> callback, Action? onAdStarted, Action onCancelled)
    {
        if (S.Mediation is not null && FeatureSwitch.IsEnabled("AdsAutoLoading"))
        {
            new AdAutoLoader(placement, onAdStarted, callback, onCancelled).Start();
            return;
        }

        if (S.Mediation is { } ads && (ads.IsAdAvailable(placement) || S.PlayerModel.CanSkipAds))
        {
            onAdStarted?.Invoke();
            ads.ShowAd(placement, callback);
            return;
        }

        S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Ads.NotAvailable"));
        callback(false);
    }

    // Counted after the reward, whose command may ask whether an ad is left, and only if that command didn't count it.
    private static void Deliver(string placement, bool completed, Action<bool>? callback)
    {
        var limit = completed ? S.PlayerModel.GetPlacement(placement) : null;
        var counted = limit?.WatchesThisSession;
        callback?.Invoke(completed);
        if (limit is not null && limit.WatchesThisSession == counted)
            S.ModelCommandManager.Execute(new WatchedAdCommand(placement));
    }

    private async Task WatchForLostCallback(int requestId)
    {
        while (IsLockedBy(requestId))
        {
            await Wait.Real(1f);
            if (!IsLockedBy(requestId) || !IsRequestStale)
                continue;

            S.Log.Warning($"AdChoiceHandler: ad request {requestId} got no callback in time, releasing it");
            CancelRequest(requestId);
        }
    }

    private bool IsLockedBy(int requestId) => _requestInProgress && _lastRequestId == requestId;

    private void CancelRequest(int requestId)
    {
        if (!IsLockedBy(requestId))
            return;

        var cancelled = _pendingRequestCancelled;
        ReleaseRequest();
        cancelled?.Invoke();
    }

    private void ReleaseRequest()
    {
        _requestInProgress = false;
        _pendingRequestCancelled = null;
    }
}
