using System.Globalization;

namespace Drovane.Foundation;

/// <summary>
/// The clock of all game rules, and the forms in which game data writes time: moments as ISO texts in UTC, durations
/// as 3d, 12h, 90m or 10s, times of day as 9:00 in UTC. Moments are unix milliseconds; a text that can't be read is
/// logged and counts as 0.
/// </summary>
public static class ModelTimeHelpers
{
    public const long DayInMilliseconds = 86_400_000;

    private const string IsoFormat = "yyyy-MM-ddTHH':'mm':'ssZ";
    private const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    private static readonly (char Letter, long Milliseconds)[] Units =
        [('d', DayInMilliseconds), ('h', 3_600_000), ('m', 60_000), ('s', 1000)];

    private static long _debugOffsetMilliseconds;

    /// <summary>The computer's time, corrected by what the player model knows of its error.</summary>
    public static long GetTimeNow() => new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeMilliseconds()
        - (Maybe.PlayerModel?.ClockOffset ?? 0) + _debugOffsetMilliseconds;

    public static DateTime GetUniversalDateTime() => GetDatime(GetTimeNow());

    public static string ConvertTimeNowToIsoDate() => ConvertUnixMillisecondsToIsoDate(GetTimeNow());

    /// <summary>Moves the clock of the game rules for testers; negative goes back.</summary>
    public static void DebugAddTimeOffset(long seconds) => _debugOffsetMilliseconds += seconds * 1000;

    public static void DebugResetTimeOffset() => _debugOffsetMilliseconds = 0;

    public static long GetDurationInMilliseconds(string? duration)
    {
        try
        {
            ArgumentNullException.ThrowIfNull(duration);
            foreach (var (letter, milliseconds) in Units)
                if (duration.Contains(letter))
                    return checked(long.Parse(duration.Replace(letter.ToString(), ""), CultureInfo.InvariantCulture) * milliseconds);
        }
        catch (Exception error) when (error is ArgumentNullException or FormatException or OverflowException)
        {
            S.Log.Error($"Failed to convert duration string '{duration}' - {error.Message}");
        }

        return 0;
    }

    public static long ConvertIsoDateStringToUnixMilliseconds(string? isoDate)
    {
        if (string.IsNullOrEmpty(isoDate))
            return 0;

        try
        {
            return new DateTimeOffset(DateTime.Parse(isoDate, CultureInfo.InvariantCulture, Utc)).ToUnixTimeMilliseconds();
        }
        catch (FormatException error)
        {
            S.Log.Error($"Failed to convert iso date string '{isoDate}' - {error.Message}");
            return 0;
        }
    }

    public static string ConvertUnixMillisecondsToIsoDate(long timestamp) =>
        GetDatime(timestamp).ToString(IsoFormat, CultureInfo.InvariantCulture);

    /// <summary>The same moment in the form that game data uses. A text that is no moment comes back as it is.</summary>
    public static string ConvertStringToIsoDate(string isoDate) =>
        ConvertIsoDateStringToUnixMilliseconds(isoDate) is not 0 and var moment ? ConvertUnixMillisecondsToIsoDate(moment) : isoDate;

    public static DateTime GetDatime(string? isoDate) => GetDatime(ConvertIsoDateStringToUnixMilliseconds(isoDate));

    public static DateTime GetDatime(long unixTimestamp) => DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(
        unixTimestamp, DateTimeOffset.MinValue.ToUnixTimeMilliseconds(), DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())).UtcDateTime;

    public static DateTime GetDatime(string? isoDate, string? durationToAdd, int numberTimeToAdd) =>
        GetDatime(ConvertIsoDateStringToUnixMilliseconds(isoDate) + GetDurationInMilliseconds(durationToAdd) * numberTimeToAdd);

    public static bool IsCurrentTimeInRange(string? startIsoDate, string? duration) =>
        !string.IsNullOrEmpty(startIsoDate) && IsCurrentTimeInRange(ConvertIsoDateStringToUnixMilliseconds(startIsoDate), duration);

    public static bool IsCurrentTimeInRange(long start, string? duration) =>
        IsCurrentTimeInRange(start, GetDurationInMilliseconds(duration));

    public static bool IsCurrentTimeInRange(long start, long duration) => GetTimeNow() is var now && start <= now && now < start + duration;

    public static long TimeLeftInRange(string? startIsoDate, string? duration) =>
        TimeLeftInRange(ConvertIsoDateStringToUnixMilliseconds(startIsoDate), duration);

    public static long TimeLeftInRange(string? startIsoDate, long duration) =>
        TimeLeftInRange(ConvertIsoDateStringToUnixMilliseconds(startIsoDate), duration);

    public static long TimeLeftInRange(long start, string? duration) => TimeLeftInRange(start, GetDurationInMilliseconds(duration));

    /// <summary>Milliseconds until the range ends; 0 before it begins and after its end.</summary>
    public static long TimeLeftInRange(long start, long duration)
    {
        var now = GetTimeNow();
        return now < start || now > start + duration ? 0 : start + duration - now;
    }

    /// <summary>Milliseconds until the moment; negative once it has passed.</summary>
    public static long TimeLeftUntill(string? isoDate) => TimeLeftUntill(ConvertIsoDateStringToUnixMilliseconds(isoDate));

    public static long TimeLeftUntill(long timeMilli) => timeMilli - GetTimeNow();

    public static bool HasPassedTime(string? isoDate, string? duration = null) =>
        HasPassedTime(ConvertIsoDateStringToUnixMilliseconds(isoDate), duration);

    public static bool HasPassedTime(long timeMilli, string? duration = null) =>
        HasPassedTimeWithMilli(timeMilli, string.IsNullOrEmpty(duration) ? 0 : GetDurationInMilliseconds(duration));

    public static bool HasPassedTimeWithMilli(long timeMilli, long durationMilli) => GetTimeNow() >= timeMilli + durationMilli;

    public static bool HasEnoughTimePassedSinceLastTime(long lastTimeMilli, string? interval) =>
        HasEnoughTimePassedSinceLastTime(lastTimeMilli, GetDurationInMilliseconds(interval));

    public static bool HasEnoughTimePassedSinceLastTime(long lastTimeMilli, long interval) => GetTimeNow() - lastTimeMilli > interval;

    public static int GetIntervalsPassed(string? startTimeIso, string? interval)
    {
        var length = GetDurationInMilliseconds(interval);
        return length == 0 ? 0 : (int)((GetTimeNow() - ConvertIsoDateStringToUnixMilliseconds(startTimeIso)) / length);
    }

    public static long GetNextIntervalEnd(string? startTimeIso, string? interval) =>
        ConvertIsoDateStringToUnixMilliseconds(startTimeIso)
        + GetDurationInMilliseconds(interval) * (GetIntervalsPassed(startTimeIso, interval) + 1);

    /// <summary>
    /// The start of the repetition that now falls into; the last one looked at after <paramref name="maxIterations"/>;
    /// 0 once the whole duration is over.
    /// </summary>
    public static long FindStartTimeWithRepeater(string? startTimeIso, string? duration, string? repeater, int maxIterations)
    {
        var start = ConvertIsoDateStringToUnixMilliseconds(startTimeIso);
        var end = start + GetDurationInMilliseconds(duration);
        var period = GetDurationInMilliseconds(repeater);
        for (var left = maxIterations; ; left--)
        {
            if (IsCurrentTimeInRange(start, period) || left <= 1)
                return start;

            start += period;
            if (start >= end)
                return 0;
        }
    }

    /// <summary>Milliseconds from now to the next time the clock shows this time of day, in UTC.</summary>
    public static long GetMillisecondsUntilTimeNextDay(string? targetTimeString) =>
        GetMillisecondsUntilTimeNextDay(targetTimeString, GetUniversalDateTime());

    public static long GetMillisecondsUntilTimeNextDay(string? targetTimeString, DateTime startTime)
    {
        if (!TryParseTimeOfDay(targetTimeString, out var timeOfDay))
            Log.Error("Invalid time format. Please use format like '9:00' or '14:30'.");

        var next = startTime.Date + timeOfDay;
        if (next <= startTime)
            next = next.AddDays(1);
        return (long)(next - startTime).TotalMilliseconds;
    }

    /// <summary>The latest moment at this time of day that isn't after the given one.</summary>
    public static long GetTimeOfDayAtOrBefore(string? targetTimeString, long timeMilli)
    {
        if (!TryParseTimeOfDay(targetTimeString, out var timeOfDay))
        {
            Log.Error($"Invalid time format '{targetTimeString}'. Please use format like '9:00' or '14:30'.");
            return timeMilli;
        }

        var sameDay = StartOfDay(timeMilli) + (long)timeOfDay.TotalMilliseconds;
        return sameDay > timeMilli ? sameDay - DayInMilliseconds : sameDay;
    }

    internal static long StartOfDay(long timeMilli) => new DateTimeOffset(GetDatime(timeMilli).Date).ToUnixTimeMilliseconds();

    // A bare number reads as days; only the time within the day counts.
    private static bool TryParseTimeOfDay(string? text, out TimeSpan timeOfDay)
    {
        var parsed = TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var span);
        timeOfDay = new TimeSpan(0, span.Hours, span.Minutes, span.Seconds, span.Milliseconds);
        return parsed;
    }
}
