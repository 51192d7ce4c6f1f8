using Drovane.Data;
using static Drovane.Foundation.ModelTimeHelpers;

namespace Drovane.Social;

// Weeks and seasons. A week is one occurrence of the arena's event, a season one of its parent.
public sealed partial class ArenaPvPLeague
{
    public LiveEventData? SeasonLiveEventData => LiveEventData is { Parent: not "" } week ? S.GameData.GetLiveEvent(week.Parent) : null;

    public int NumberOfWeeksInSeason => SeasonLiveEventData is { } season && GetRepeatMilli(LiveEventData) is > 0 and var week
        ? (int)Math.Max(1, GetRepeatMilli(season) / week)
        : 1;

    public override long TimeLeftToNextTournament => SeasonLiveEventData is { } season ? TimeLeftUntill(season.Start) : 0;

    public static long GetRepeatMilli(LiveEventData? row) =>
        (row?.RepeatAfter is { Length: > 0 } repeat ? repeat : row?.Duration) is { Length: > 0 } period
            ? GetDurationInMilliseconds(period)
            : 0;

    /// <summary>0 unless the player is in a week's tournament.</summary>
    public long GetEnrolledWeekStartMilli() =>
        CurrentTournamentId is not null && Arena.EnrolledTournamentId == CurrentTournamentId ? Math.Max(0, Arena.EnrolledWeekStart) : 0;

    public long GetWeekStartMilli() => GetEnrolledWeekStartMilli() is > 0 and var enrolled ? enrolled : LiveEventModel?.StartTime ?? 0;

    public long GetSeasonStartMilli(long weeklyStartMilli)
    {
        if (SeasonLiveEventData is not { } season)
            return 0;

        var (first, period) = (ConvertIsoDateStringToUnixMilliseconds(season.Start), GetRepeatMilli(season));
        return period < 1 || weeklyStartMilli < first ? first : weeklyStartMilli - (weeklyStartMilli - first) % period;
    }

    public int GetWeekIndexInSeason() => GetWeekIndexInSeason(GetWeekStartMilli());

    /// <summary>From 1; 0 when there is no such week.</summary>
    public int GetWeekIndexInSeason(long weekStartMilli) => weekStartMilli < 1 || LiveEventData is null ? 0
        : GetRepeatMilli(LiveEventData) is > 0 and var week ? (int)((weekStartMilli - GetSeasonStartMilli(weekStartMilli)) / week) + 1
        : 1;

    /// <summary>The week in which the player came into this season.</summary>
    public int GetSeasonJoinWeekIndex()
    {
        var (start, joined) = (GetWeekStartMilli(), Arena.SeasonJoinWeekStart);
        var week = GetWeekIndexInSeason(start);
        return week < 1 ? 0 : joined <= start && IsSameSeason(joined, start) ? GetWeekIndexInSeason(joined)
            : Math.Max(1, week - CurrentDivision);
    }

    public int GetEndedWeekIndexInSeason() =>
        _resolvedWeekIndexInSeason > 0 && !TournamentEnded ? _resolvedWeekIndexInSeason : GetWeekIndexInSeason();

    /// <summary>When the attempts were last refilled. Within such a period nobody is met twice.</summary>
    public long GetCurrentAttemptsPeriodStartMilli()
    {
        if (LiveEventModel?.AttemptsLeftCurrencyModel?.RechargingTimerModel is not { TimerIntervalSeconds: > 0 } timer)
            return 0;

        var interval = timer.TimerIntervalSeconds * 1000L;
        return timer.StartTime + Math.Max(0, GetTimeNow() - timer.StartTime) / interval * interval;
    }

    public override LeagueCycleData? FindCurrentCycleData() => GetEnrolledWeekStartMilli() > 0 ? CycleRow : base.FindCurrentCycleData();

    public override string? GetCurrentCycleStartIsoTime(LeagueCycleData? cycle = null) =>
        GetEnrolledWeekStartMilli() is > 0 and var enrolled
            ? ConvertUnixMillisecondsToIsoDate(enrolled)
            : base.GetCurrentCycleStartIsoTime(cycle);

    private bool IsSameSeason(long week, long other) => week > 0 && GetSeasonStartMilli(week) == GetSeasonStartMilli(other);
}
