namespace Drovane.Social;

// The first match of each day brings a crate.
public sealed partial class ArenaPvPModel
{
    [Newtonsoft.Json.JsonIgnore] public bool IsArenaPvpDailyRewardClaimed => ClaimableDailyRewardCount == 0;

    /// <summary>A crate waits, or the first match of the day would bring one.</summary>
    public bool IsArenaDailyActionAvailable() => ArenaPvpDailyRewardRunCount switch
    {
        0 => !IsArenaPvpDailyRewardNotificationShown,
        > 0 => !IsArenaPvpDailyRewardClaimed,
        _ => false,
    };

    public bool HasUserSeenArenaPvpDailyOnce() => ArenaPvpDailyRewardRunCount >= 0 && IsArenaPvpDailyRewardNotificationShown;

    public void UserSeenArenaPvpDailyOnce() => IsArenaPvpDailyRewardNotificationShown = true;

    /// <summary>Begins a new day when the last is over.</summary>
    public void UpdateArenaPvpDailyReward()
    {
        var now = ModelTimeHelpers.GetTimeNow();
        if (ArenaPvpDailyRewardRefreshTime >= now)
            return;

        ArenaPvpDailyRewardRunCount = 0;
        ArenaPvpDailyRewardRefreshTime = now + ModelTimeHelpers.GetMillisecondsUntilTimeNextDay(
            S.GameData.GetConfig("ArenaPvP.DailyCrate.RefreshTime", "9:00"));
        IsArenaPvpDailyRewardNotificationShown = false;
    }

    /// <summary>A match was played to its end.</summary>
    public void CountDailyRun()
    {
        if (ArenaPvpDailyRewardRunCount == 0)
            ClaimableDailyRewardCount = Math.Min(ClaimableDailyRewardCount + 1, MaxUnclaimedDailyRewards);
        ArenaPvpDailyRewardRunCount++;
    }
}
