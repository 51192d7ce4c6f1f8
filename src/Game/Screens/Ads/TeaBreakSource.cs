using Drovane.Services;

namespace Drovane.Screens.Ads;

/// <summary>The game's own source of ads. Each unit is a kettle: it is filled, shown once, and must be filled again.</summary>
public sealed class TeaBreakSource : IAdSource
{
    public const string NetworkName = "TeaBreak";

    private const float RetrySeconds = 5f;

    private readonly HashSet<string> _ready = [];
    private readonly HashSet<string> _loading = [];
    private readonly HashSet<string> _withoutRetries = [];
    private IReadOnlyList<string> _unitIds = [];

    public event Action? Initialized;

    public event Action<AdEvent, AdInfo>? Reported;

    // Nothing is known of the player here, so there is nothing to consent to or to sell.
    public void Initialize(IReadOnlyList<string> unitIds, string userId, bool hasUserConsent, bool doNotSell)
    {
        _unitIds = unitIds;
        MainThread.PostNext(() => Initialized?.Invoke());
    }

    public void SetExtraParameter(string key, string value, string? unitId = null)
    {
        if (key == IAdSource.DisableAutoRetries && value == "true" && unitId is not null)
            _withoutRetries.Add(unitId);
    }

    public void TrackEvent(string name) => S.Log.Info($"TeaBreakSource: {name}");

    public bool IsReady(string unitId) => _ready.Contains(unitId);

    public void Load(AdFormat format, string unitId)
    {
        if (_loading.Add(unitId))
            Fill(new AdInfo(format, unitId, NetworkName)).WrapErrors();
    }

    public void Show(AdFormat format, string unitId, string placement)
    {
        var ad = new AdInfo(format, unitId, NetworkName, placement);
        var kettle = new TeaBreakViewModel(isRewarded: format == AdFormat.Rewarded);
        if (!_ready.Remove(unitId) || Maybe.ViewManager?.Open<TeaBreakView>(kettle) is null)
        {
            Report(AdEvent.DisplayFailed, ad with { AdLoadFailureInfo = "the kettle is empty or in use" });
            return;
        }

        if (format == AdFormat.Rewarded)
            kettle.Boiled += () => Report(AdEvent.RewardReceived, ad);
        // A step later, so that the reward finds the screen below in front again.
        kettle.Closed += () => MainThread.PostNext(() => Report(AdEvent.Hidden, ad));
        Report(AdEvent.Displayed, ad);
        Report(AdEvent.RevenuePaid, ad);
    }

    private async Task Fill(AdInfo ad)
    {
        await Wait.Frame;
        while (FindFault(ad.UnitId) is { } fault)
        {
            var triesAgain = _unitIds.Contains(ad.UnitId) && !_withoutRetries.Contains(ad.UnitId);
            if (!triesAgain)
                _loading.Remove(ad.UnitId);
            Report(AdEvent.LoadFailed, ad with { AdLoadFailureInfo = fault });
            if (!triesAgain)
                return;

            await Wait.Real(RetrySeconds);
        }

        _loading.Remove(ad.UnitId);
        _ready.Add(ad.UnitId);
        Report(AdEvent.Loaded, ad);
    }

    private string? FindFault(string unitId) =>
        !_unitIds.Contains(unitId) ? "no such unit" : Maybe.ViewManager is null ? "no screens" : null;

    private void Report(AdEvent what, AdInfo ad) => Reported?.Invoke(what, ad);
}
