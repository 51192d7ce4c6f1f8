namespace Drovane.Services;

/// <summary>Keeps every unit loaded: the first choices at once, the others a little later.</summary>
public sealed class AppLovinMediation(IAdSource source, IOfferWall offerWall) : SourceMediation(source, offerWall)
{
    private const float FallbackDelaySeconds = 10f;

    // The last unit of each list is the last resort and keeps trying by itself.
    protected override void OnSourceStarted()
    {
        foreach (var unit in Formats.SelectMany(format => Units[format].SkipLast(1)))
            Source.SetExtraParameter(IAdSource.DisableAutoRetries, "true", unit);
    }

    protected override void OnSourceReady()
    {
        S.Log.Info("Loading initial ad units");
        foreach (var format in Formats)
            Units.LoadFirst(format);
    }

    protected override void AfterInitialization()
    {
        Source.TrackEvent("app_open");
        LoadFallbackUnits().WrapErrors();
    }

    protected override void LoadAfterAd(AdFormat format, string unit)
    {
        if (Units[format].IndexOf(unit) != 0)
            Units.LoadFirst(format);
        Units.Load(format, unit);
    }

    private async Task LoadFallbackUnits()
    {
        await Wait.Real(FallbackDelaySeconds);
        S.Log.Info("Loading fallback ad units");
        foreach (var format in Formats)
            foreach (var unit in Units[format].Skip(1))
                Units.Load(format, unit);
    }
}
