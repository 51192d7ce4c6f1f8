using Drovane.Model.LiveOps;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

/// <summary>How far the player has climbed in the tower, and its daily crates.</summary>
public sealed class EndlessTowerModel
{
    public const string ModifierCataclysm = "Cataclysm";
    public const int MaxUnclaimedDailyRewards = 2;

    private int? _maxTowerFloor;

    /// <summary>From 0.</summary>
    public int TowerFloor { get; set; }

    [JsonProperty("CDC")] public int ClaimableDailyRewardCount { get; set; }

    public long TowerDailyRewardRefreshTime { get; set; }

    public bool IsTowerDailyRewardNotificationShown { get; set; }

    /// <summary>Runs of this day that were not given up.</summary>
    public int TowerDailyRewardRunCount { get; set; }

    public int NumberOfTriesInCurrentFloor { get; set; }

    /// <summary>Milliseconds spent on this floor.</summary>
    [JsonProperty("CTR")] public long TimeInRun { get; set; }

    [JsonProperty("TFC")] public bool IsLastTowerFloorCompleted { get; set; }

    public bool IsTowerDailyRewardClaimed => ClaimableDailyRewardCount == 0;

    /// <summary>The tower's league is over. Screens remember it until they have said so.</summary>
    [JsonIgnore] public bool IsTowerLeagueEnded { get; set; }

    /// <summary>The highest floor.</summary>
    [JsonIgnore] public int MaxTowerFloor => _maxTowerFloor ??= LiveEventHelpers.GetEndlessTowerDifficultyDataCount() - 1;

    /// <summary>Begins a new day of crates when the last is over, and tells the player again.</summary>
    public void UpdateTowerDailyReward()
    {
        if (BeginDailyRewardDay())
            IsTowerDailyRewardNotificationShown = false;
    }

    /// <summary>False while the last day goes on.</summary>
    internal bool BeginDailyRewardDay()
    {
        var now = ModelTimeHelpers.GetTimeNow();
        if (TowerDailyRewardRefreshTime >= now)
            return false;

        TowerDailyRewardRunCount = 0;
        TowerDailyRewardRefreshTime = now + ModelTimeHelpers.GetMillisecondsUntilTimeNextDay(
            S.GameData.GetConfig("Tower.DailyCrate.RefreshTime", "9:00"));
        return true;
    }

    public bool HasUserSeenTowerDailyOnce() => TowerDailyRewardRunCount >= 0 && IsTowerDailyRewardNotificationShown;

    public void UserSeenTowerDailyOnce() => IsTowerDailyRewardNotificationShown = true;

    /// <summary>A crate waits, or the first run of the day would bring one.</summary>
    public bool IsTowerDailyActionAvailable() =>
        TowerDailyRewardRunCount > 0 ? !IsTowerDailyRewardClaimed : !IsTowerDailyRewardNotificationShown;

    /// <summary>A run in the tower's league was played to its end: the first of the day brings a crate.</summary>
    public void CountDailyRun()
    {
        if (TowerDailyRewardRunCount == 0)
            ClaimableDailyRewardCount = Math.Min(ClaimableDailyRewardCount + 1, MaxUnclaimedDailyRewards);
        TowerDailyRewardRunCount++;
    }

    public void IncrementTowerFloor()
    {
        TowerFloor = Math.Min(TowerFloor + 1, MaxTowerFloor);
        NumberOfTriesInCurrentFloor = 0;
    }

    /// <summary>From some floor on, the roof comes down if the fight takes too long.</summary>
    public bool CanEnableCataclysmModifier() => TowerFloor >= S.GameData.GetConfig("Tower.StartCataclysmFloor", 31) - 1;

    /// <summary>Milliseconds into the run.</summary>
    public static int GetCataclysmStartTime() =>
        S.GameData.GetPerk(ModifierCataclysm) is { EffectsStats: [var start, ..] } ? start : 0;

    public int GetNormalisedTowerFloor() => Math.Min(TowerFloor, MaxTowerFloor);

    /// <summary>For testers.</summary>
    public void DebugIncrementTowerFloor(int addTowerFloors)
    {
        TowerFloor = Math.Min(TowerFloor + addTowerFloors, MaxTowerFloor);
        NumberOfTriesInCurrentFloor = 0;
        S.PlayerModel.BlackboardModel.SetCounter(PlayerModel.GetBlackboardCompletedLevelCounterName(PlayerModel.TowerModeWorldId), 0);
    }
}
