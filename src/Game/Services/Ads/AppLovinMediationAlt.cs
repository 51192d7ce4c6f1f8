namespace Drovane.Services;

/// <summary>Keeps one ad of each format loaded: the first choice, and after a failure the other unit in turn.</summary>
public sealed class AppLovinMediationAlt(IAdSource source, IOfferWall offerWall) : SourceMediation(source, offerWall)
{
    private const float ReloadDelaySeconds = 3f;

    private readonly HashSet<AdFormat> _reloadPending = [];

    protected override int MaxUnits => 2;

    protected override void OnSourceReady()
    {
        var units = Formats.SelectMany(format => Units[format]).Distinct().ToList();
        Source.SetExtraParameter("disable_b2b_ad_unit_ids", string.Join(',', units));
        foreach (var unit in units)
            Source.SetExtraParameter(IAdSource.DisableAutoRetries, "true", unit);

        S.Log.Info("Loading high value ad units");
        foreach (var format in Formats)
            Units.LoadFirst(format);
    }

    protected override void OnLoadFailed(AdFormat format, string unit)
    {
        if (Units[format] is { Count: > 0 } units && _reloadPending.Add(format))
            LoadLater(format, units[(units.IndexOf(unit) + 1) % units.Count]).WrapErrors();
    }

    protected override void LoadAfterAd(AdFormat format, string unit) => Units.LoadFirst(format);

    private async Task LoadLater(AdFormat format, string unit)
    {
        await Wait.Real(ReloadDelaySeconds);
        _reloadPending.Remove(format);
        Units.Load(format, unit);
    }
}
