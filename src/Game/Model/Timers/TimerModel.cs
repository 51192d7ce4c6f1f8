using Newtonsoft.Json;

namespace Drovane.Model.Timers;

/// <summary>
/// Counts intervals of the model clock, once or again and again. For some minutes it can be endless: what it refills
/// is then always full.
/// </summary>
public sealed class TimerModel
{
    private const long MillisecondsInMinute = 60_000;

    public TimerModel() => Restart();

    /// <summary>Start of the current interval, or of the first one not counted yet.</summary>
    [AlwaysWrite] public long StartTime { get; set; }

    public int TimerIntervalSeconds { get; set; }

    [AlwaysWrite] public bool Enabled { get; set; } = true;

    public bool Looping { get; set; }

    /// <summary>Restarts keep to the intervals that began with the first start.</summary>
    public bool FixedSchedule { get; set; }

    public long InfiniteEndTime { get; set; }

    [JsonIgnore]
    public long TimeLeft
    {
        get
        {
            var passed = ModelTimeHelpers.GetTimeNow() - StartTime;
            return Looping && Interval != 0 ? Interval - passed % Interval : Math.Max(0, Interval - passed);
        }
    }

    [JsonIgnore] public int IntervalsPassed => (int)Math.Clamp(WholeIntervals, int.MinValue, int.MaxValue);

    private long Interval => TimerIntervalSeconds * 1000L;

    private long WholeIntervals => Interval == 0 ? 0 : (ModelTimeHelpers.GetTimeNow() - StartTime) / Interval;

    public void Restart()
    {
        if (FixedSchedule)
            KeepOnlyLastTimeInterval();
        else
            StartTime = ModelTimeHelpers.GetTimeNow();
    }

    /// <summary>Forgets the intervals that were counted and keeps the one under way.</summary>
    public void KeepOnlyLastTimeInterval() => StartTime += WholeIntervals * Interval;

    /// <summary>Moves the start back onto the intervals that pass through this time of day.</summary>
    public void AlignToTimeOfDay(string timeOfDayUtc)
    {
        if (TimerIntervalSeconds < 1)
            return;

        var aligned = ModelTimeHelpers.GetTimeOfDayAtOrBefore(timeOfDayUtc, StartTime);
        StartTime = aligned + (StartTime - aligned) / Interval * Interval;
    }

    /// <summary>A start in the future, left by a clock that was ahead, comes back to now.</summary>
    public void PullBack()
    {
        var now = ModelTimeHelpers.GetTimeNow();
        if (StartTime <= now)
            return;

        var ahead = StartTime - now;
        if (InfiniteEndTime > 0)
            InfiniteEndTime = Math.Max(0, InfiniteEndTime - ahead);
        StartTime = FixedSchedule && Interval > 0 ? now - (Interval - ahead % Interval) % Interval : now;
    }

    public void DebugAdvance(int seconds) => StartTime -= seconds * 1000L;

    public void AddInfiniteMinutes(int minutes) =>
        InfiniteEndTime = Math.Max(InfiniteEndTime, ModelTimeHelpers.GetTimeNow()) + minutes * MillisecondsInMinute;

    /// <summary>0 when the timer never was endless, negative once that is over.</summary>
    public long InfiniteTimeLeft() => InfiniteEndTime < 1 ? 0 : InfiniteEndTime - ModelTimeHelpers.GetTimeNow();

    public bool IsInfinite() => InfiniteTimeLeft() > 0;
}
