using System.Globalization;
using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Ads;

/// <summary>
/// How often the player lately watched ads in one place. A watch stops counting after some minutes or at a time of day,
/// but only while the clock is known to be right: setting it forward brings no new ads.
/// </summary>
public sealed class AdPlacementModel
{
    private MediationData? _data;

    public string Placement { get; set; } = "";

    /// <summary>Ticks of the watches that still count, the oldest first.</summary>
    public List<long>? LastWatchedTimes { get; set; }

    /// <summary>For each watch, the ticks from it to the time of day at which it stops counting.</summary>
    public List<long>? RefreshPaceTicks { get; set; }

    [JsonIgnore] public MediationData? Data => _data ??= S.GameData.GetMediationForPlacement(Placement);

    [JsonIgnore] public bool IsRefreshTime => !string.IsNullOrEmpty(Data?.RefreshTime);

    /// <summary>Below 0 when fewer are allowed now than were watched.</summary>
    [JsonIgnore] public int ImpressionsLeft => (Data?.Cap ?? 0) - (LastWatchedTimes?.Count ?? 0);

    [JsonIgnore] public int WatchesThisSession { get; private set; }

    private static long Now => ModelTimeHelpers.GetUniversalDateTime().Ticks;

    private static bool IsClockRight =>
        S.InternetReachability is { IsInternetConfirmed: true } && S.Nakama is { ServerClockReceived: true };

    private long PaceTicks => (Data?.Pace ?? 0) * TimeSpan.TicksPerMinute;

    private long OldestWindow => IsRefreshTime && RefreshPaceTicks is [var first, ..] ? first : PaceTicks;

    public bool CanWatchAd()
    {
        if (LastWatchedTimes is null)
            return true;

        UpdateLastWatchedTimes();
        return ImpressionsLeft > 0;
    }

    public void WatchedAd()
    {
        UpdateLastWatchedTimes();
        var now = Now;
        (LastWatchedTimes ??= []).Add(now);
        WatchesThisSession++;
        if (IsRefreshTime)
            (RefreshPaceTicks ??= []).Add(GetTicksUntilTimeNextDay(Data!.RefreshTime, new DateTime(now)));
    }

    public int SecondsLeftToWatchNext()
    {
        UpdateLastWatchedTimes();
        return LastWatchedTimes is [var oldest, ..] ? (int)Math.Max(0, (OldestWindow + oldest - Now) / TimeSpan.TicksPerSecond) : 0;
    }

    /// <summary>Forgets the watches that no longer count.</summary>
    public void UpdateLastWatchedTimes()
    {
        if (LastWatchedTimes is not { } watched)
            return;

        AlignRefreshPaceTicks();
        if (!IsClockRight)
            return;

        var now = Now;
        while (watched.Count > 0 && OldestWindow - TimeSpan.TicksPerSecond < now - watched[0])
        {
            watched.RemoveAt(0);
            if (IsRefreshTime)
                RefreshPaceTicks?.RemoveAt(0);
        }
    }

    /// <summary>For prices paid in ads: all watches stop counting together, with the first.</summary>
    public void RemoveAllWatchAdTimesIfLastIsOldEnough()
    {
        if (IsRefreshTime)
            UpdateLastWatchedTimes();
        else if (LastWatchedTimes is [var oldest, ..] && IsClockRight && PaceTicks - TimeSpan.TicksPerSecond < Now - oldest)
        {
            LastWatchedTimes.Clear();
            RefreshPaceTicks?.Clear();
        }
    }

    /// <summary>From the watch to the next time the clock shows this time of day.</summary>
    public long GetTicksUntilTimeNextDay(string targetTimeString, DateTime adWatchTime)
    {
        if (!TimeSpan.TryParse(targetTimeString, CultureInfo.InvariantCulture, out var timeOfDay))
            S.Log.Error($"Invalid time format in {Placement} placement. Please use format like '9:00' or '14:30'.");

        var target = adWatchTime.Date + new TimeSpan(timeOfDay.Hours, timeOfDay.Minutes, timeOfDay.Seconds);
        if (target <= adWatchTime)
            target = target.AddDays(1);
        return (target - adWatchTime).Ticks;
    }

    /// <summary>Works out when each watch stops counting, unless that is known.</summary>
    public void AlignRefreshPaceTicks()
    {
        if (IsRefreshTime && LastWatchedTimes is { } watched && RefreshPaceTicks?.Count != watched.Count)
            RefreshPaceTicks = [.. watched.Select(ticks => GetTicksUntilTimeNextDay(Data!.RefreshTime, new DateTime(ticks)))];
    }
}
