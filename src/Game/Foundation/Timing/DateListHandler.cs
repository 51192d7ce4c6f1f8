namespace Drovane.Foundation;

/// <summary>Finds the window that is open now in a schedule: a list of starts, or one start that repeats.</summary>
public sealed class DateListHandler
{
    private string[]? _startTimes;

    /// <summary>
    /// The start of the first window in the list that contains now, or null. With <paramref name="includeNextDate"/>
    /// a window that is still to come counts too. <paramref name="useCache"/> reads the list given first again.
    /// </summary>
    public string? GetCurrentDate(string? datesList, string? repeater, string? duration, bool includeNextDate = false,
        bool useCache = false)
    {
        if (!string.IsNullOrEmpty(repeater))
            return GetCurrentDateWithRepeater(datesList, repeater, duration, includeNextDate);

        if (_startTimes is null || !useCache)
            _startTimes = (datesList ?? "").Split(',');

        var now = ModelTimeHelpers.GetTimeNow();
        var length = ModelTimeHelpers.GetDurationInMilliseconds(duration);
        return Array.Find(_startTimes, date =>
            ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(date) is var start && now < start + length
                && (includeNextDate || start <= now));
    }

    /// <summary>The moment that <see cref="GetCurrentDate"/> gives with the next date included; 0 without one.</summary>
    public long GetCurrentOrNextDateUnixMilli(string? datesList, string? repeater, string? duration, bool useCache = false) =>
        ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(
            GetCurrentDate(datesList, repeater, duration, includeNextDate: true, useCache));

    public static string? GetCurrentDateWithRepeater(string? date, string? repeater, string? duration, bool includeNextDate = false)
    {
        if (date?.Contains(',') != true)
            return GetCurrentDateWithRepeater(
                ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(date), repeater, duration, includeNextDate);

        S.Log.Error($"Date {date} contains multiple dates and a repeater. Need a single date with a repeater.");
        return null;
    }

    public static string? GetCurrentDateWithRepeater(long currentStartTime, string? repeater, string? duration,
        bool includeNextDate = false)
    {
        var now = ModelTimeHelpers.GetTimeNow();
        var period = ModelTimeHelpers.GetDurationInMilliseconds(repeater);
        var length = ModelTimeHelpers.GetDurationInMilliseconds(duration);
        var start = currentStartTime;
        if (now >= start && period != 0)
            start += (now - start) / period * period;

        if (!includeNextDate && (now < start || now >= start + length))
            return null;

        return ModelTimeHelpers.ConvertUnixMillisecondsToIsoDate(now >= start + length ? start + period : start);
    }
}
