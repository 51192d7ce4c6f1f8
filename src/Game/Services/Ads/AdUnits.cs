namespace Drovane.Services;

/// <summary>The units of both formats, the first choice first, with what each was last said to be worth.</summary>
public sealed class AdUnits(IAdSource source)
{
    private readonly OrderedDictionary<string, double> _adUnitValues = [];

    public List<string> Rewarded { get; set; } = [];

    public List<string> Interstitial { get; set; } = [];

    public List<string> this[AdFormat format] => format == AdFormat.Rewarded ? Rewarded : Interstitial;

    public static AdFormat GetFormat(string placement) =>
        placement.Contains("Interstitial", StringComparison.Ordinal) ? AdFormat.Interstitial : AdFormat.Rewarded;

    public string? FindReady(AdFormat format)
    {
        foreach (var unit in this[format])
            if (source.IsReady(unit))
                return unit;

        return null;
    }

    public bool IsFirstReady(AdFormat format) => this[format] is [var first, ..] && source.IsReady(first);

    public void Load(AdFormat format, string unit)
    {
        if (source.IsReady(unit))
            return;

        S.Log.Info($"Load {(format == AdFormat.Rewarded ? "rewarded video" : "interstitial")} {this[format].IndexOf(unit)}");
        source.Load(format, unit);
    }

    public void LoadFirst(AdFormat format)
    {
        if (this[format] is [var first, ..])
            Load(format, first);
    }

    public void NoteValue(AdInfo ad)
    {
        if (ad.Revenue > 0d)
            _adUnitValues[ad.UnitId] = ad.Revenue;
    }

    /// <summary>The ready unit that is worth most. An interstitial may serve for a reward, never the other way round.</summary>
    public (AdFormat Format, string Unit)? TakeHighestValue(string placement)
    {
        var wanted = GetFormat(placement);
        var ready = _adUnitValues.Where(entry => source.IsReady(entry.Key)).OrderByDescending(entry => entry.Value)
            .Select(entry => entry.Key).Where(unit => Rewarded.Contains(unit) || Interstitial.Contains(unit)).ToList();
        if (ready.Find(this[wanted].Contains) is not { } bestWanted)
        {
            S.Log.Info(ready.Count == 0 ? "Could not find value for any ad unit, reverting to basic logic"
                : wanted == AdFormat.Rewarded ? "Could not find value for RV from any RV ad unit, reverting to basic logic"
                : "Could not find value for INT while INT requested, reverting to basic logic");
            return null;
        }

        var unit = wanted == AdFormat.Rewarded ? ready[0] : bestWanted;
        var format = this[wanted].Contains(unit) ? wanted : AdFormat.Interstitial;
        var kind = format == AdFormat.Rewarded ? "RV" : "INTER";
        S.Log.Info($"Showing highest value ad as {kind} for {placement} prio {this[format].IndexOf(unit)}");
        _adUnitValues.Remove(unit);
        return (format, unit);
    }
}
