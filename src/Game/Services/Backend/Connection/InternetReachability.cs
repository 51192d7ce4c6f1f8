namespace Drovane.Services;

/// <summary>Knows whether the server can be reached, looks again while it can't, and ends operations that hang.</summary>
/// <param name="testUrl">Null while the server inside the game serves: that one is always there.</param>
public sealed class InternetReachability(string? testUrl) : IInternetReachability
{
    /// <summary>While the preferences hold it, every check fails.</summary>
    public const string ConnectionFailTestKey = "ConnectionFailTestKey";

    private const float RecheckSeconds = 5f;
    private const string LoadingView = "LoadingView";
    private const string LoadingError = "LoadingError";

    private bool _isReachable;
    private bool _hasTimedOut;
    private bool _isChecking;
    private int _pauseRequests;

    // Each stands for one run of a loop, which ends once it is no longer the one named here.
    private object? _rechecks;
    private object? _operation;

    public event Func<bool, Task>? ReachabilityChangedEvent;

    public bool IsInternetConfirmed => _isReachable && !_hasTimedOut;

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    private bool IsOnlyLoadingShown =>
        Maybe.ViewManager is not { NumberOpenedViews: > 0 } views
        || (views.NumberOpenedViews == 1 && views.LastOpenedView()!.ViewName == LoadingView);

    /// <param name="timeoutSeconds">0 for the usual patience.</param>
    public async Task UpdateReachabilityAsync(bool retryOnFail, int timeoutSeconds)
    {
        if (_isChecking)
            return;

        var wasConfirmed = IsInternetConfirmed;
        _isChecking = true;
        _isReachable = await ProbeAsync(timeoutSeconds);
        _isChecking = false;
        _hasTimedOut = false;
        if (!_isReachable && retryOnFail)
            StartRechecks();
        else if (!_isReachable)
            _rechecks = null;

        if (IsInternetConfirmed != wasConfirmed)
            await NotifyAsync();
    }

    public async Task UpdateReachabilityWithLoadingScreenAsync(bool retryOnFail, int timeoutSeconds)
    {
        FullScreenLoadingView.Open();
        try
        {
            await UpdateReachabilityAsync(retryOnFail, timeoutSeconds);
            if (!IsInternetConfirmed)
                S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"));
        }
        finally
        {
            FullScreenLoadingView.CloseNow();
        }
    }

    /// <summary>Counts the seconds in which the player has nothing to look at but the loading screen.</summary>
    public void BeginNetworkOperation(int timeoutSeconds, Action? onTimeout)
    {
        if (_operation is not null)
            S.Log.Warning("InternetReachability: Network operation already in progress");
        else
            WatchAsync(_operation = new object(), timeoutSeconds, onTimeout).WrapErrors();
    }

    public void EndNetworkOperation() => _operation = null;

    public void PauseTimeout() => _pauseRequests++;

    public void ResumeTimeout() => _pauseRequests--;

    public void Reload() => EndNetworkOperation();

    public void Destroy() => (_operation, _rechecks) = (null, null);

    /// <summary>The server answers, but nothing useful. It counts as out of reach until the next look.</summary>
    public void Doubt() => _hasTimedOut = true;

    private async Task<bool> ProbeAsync(int timeoutSeconds)
    {
        if (S.PlayerPrefs.HasKey(ConnectionFailTestKey))
        {
            S.Log.Warning("Testing disconnected status");
            await Wait.Real(1f);
            return false;
        }

        return testUrl is null || await (timeoutSeconds == 0 ? FetchAsync() : NakamaRetrier.CallWithTimeout(FetchAsync, timeoutSeconds));
    }

    private async Task<bool> FetchAsync()
    {
        try
        {
            // Many networks answer everything with a page of their own until one has logged in.
            return !(await WebRequests.GetTextAsync(testUrl!)).TrimStart().StartsWith('<');
        }
        catch (Exception error)
        {
            S.Log.Info("InternetReachability: no answer: " + error.Message);
            return false;
        }
    }

    private async Task NotifyAsync()
    {
        foreach (var listener in ReachabilityChangedEvent?.GetInvocationList().Cast<Func<bool, Task>>() ?? [])
        {
            try
            {
                await listener(IsInternetConfirmed);
            }
            catch (Exception error)
            {
                Log.Error("InternetReachability: a listener failed", error);
            }
        }
    }

    private void StartRechecks()
    {
        if (_rechecks is null)
            RecheckAsync(_rechecks = new object()).WrapErrors();
    }

    private async Task RecheckAsync(object run)
    {
        while (true)
        {
            await Wait.Real(RecheckSeconds);
            if (_rechecks != run)
                return;
            if (!IsInternetConfirmed)
                UpdateReachabilityAsync(retryOnFail: true, timeoutSeconds: 0).WrapErrors();
        }
    }

    private async Task WatchAsync(object run, int secondsLeft, Action? onTimeout)
    {
        while (secondsLeft > 0)
        {
            await Wait.Real(1f);
            if (_operation != run)
                return;
            if (_pauseRequests <= 0 && IsOnlyLoadingShown)
                secondsLeft--;
        }

        onTimeout?.Invoke();
        S.Log.Warning("InternetReachability: Network operation timed out");
        _hasTimedOut = true;
        await NotifyAsync();
        StartRechecks();
        S.Analytics.Error("timeout", "Network operation timed out").Send(includePlayerState: false);
        if (IsOnlyLoadingShown)
            NotificationViewHelpers.OpenConnectionError(LoadingError, LoadingError);
    }
}
