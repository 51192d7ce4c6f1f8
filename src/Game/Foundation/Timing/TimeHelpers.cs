namespace Drovane.Foundation;

/// <summary>Durations and past moments as the short texts of the screens.</summary>
public static class TimeHelpers
{
    private const long Minute = 60;
    private const long Hour = 60 * Minute;
    private const long Day = 24 * Hour;
    private const long Month = 30 * Day;
    private const long Year = 365 * Day;

    /// <summary>The two largest units, such as 2d 3h; empty for nothing.</summary>
    public static string FormatTime(long timeMilliseconds)
    {
        var seconds = RoundedUpToSeconds(timeMilliseconds);
        return seconds >= Day ? Units(seconds / Day, "Day", seconds % Day / Hour, "Hour")
            : seconds >= Hour ? Units(seconds / Hour, "Hour", seconds % Hour / Minute, "Minute")
            : Units(seconds / Minute, "Minute", seconds % Minute, "Second");
    }

    /// <summary>Like a clock: 01:02:03, or 02:03 below an hour. Whole days are left out.</summary>
    public static string FormatTimeWatch(long timeMilliseconds) => Watch(RoundedUpToSeconds(timeMilliseconds));

    /// <summary>The same with three digits more, as in 02:03.450.</summary>
    public static string FormatTimeWatchWithMilliseconds(long timeMilliseconds) =>
        $"{Watch(timeMilliseconds / 1000)}.{timeMilliseconds % 1000:000}";

    public static string FormatTimeAgo(long epochTimeSeconds) =>
        FormatTimeAgoFromReference(epochTimeSeconds, new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeSeconds());

    /// <summary>How long before the reference time, in the largest unit. Both are unix seconds.</summary>
    public static string FormatTimeAgoFromReference(long epochTime, long referenceTime) => (referenceTime - epochTime) switch
    {
        < Minute => Text("Ago.JustNow"),
        < Hour and var ago => Ago("Minute", ago / Minute),
        < Day and var ago => Ago("Hour", ago / Hour),
        < Month and var ago => Ago("Day", ago / Day),
        < Year and var ago => Ago("Month", ago / Month),
        var ago => Ago("Year", ago / Year),
    };

    private static long RoundedUpToSeconds(long milliseconds) => (milliseconds + 999) / 1000;

    private static string Units(long large, string largeUnit, long small, string smallUnit)
    {
        var first = large > 0 ? large + Text(largeUnit + "Small") : "";
        var second = small > 0 ? small + Text(smallUnit + "Small") : "";
        return first != "" && second != "" ? $"{first} {second}" : first + second;
    }

    private static string Watch(long seconds)
    {
        var ofDay = seconds % Day;
        return ofDay >= Hour
            ? $"{ofDay / Hour:00}:{ofDay % Hour / Minute:00}:{ofDay % Minute:00}"
            : $"{ofDay / Minute:00}:{ofDay % Minute:00}";
    }

    private static string Ago(string unit, long count) => count == 1 ? Text($"Ago.{unit}.one") : Text($"Ago.{unit}.other", count);

    private static string Text(string id, params object[] args) => Maybe.Localization?.GetText("Format.Time." + id, args) ?? "";
}
