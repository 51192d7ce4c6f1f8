using Newtonsoft.Json;

namespace Drovane.Model.Run;

/// <summary>How far the player has climbed in the tower, and its daily crates.</summary>
public sealed partial class EndlessTowerModel
{
    public const string ModifierCataclysm = "Cataclysm";
    public const int MaxUnclaimedDailyRewards = 2;

    /// <summary>From 0.</summary>
    public int TowerFloor { get; set; }

    [JsonProperty("CDC")] public int ClaimableDailyRewardCount { get; set; }

    public long TowerDailyRewardRefreshTime { get; set; }

    public bool IsTowerDailyRewardNotificationShown { get; set; }

    public int TowerDailyRewardRunCount { get; set; }

    public int NumberOfTriesInCurrentFloor { get; set; }

    /// <summary>Milliseconds spent on this floor.</summary>
    [JsonProperty("CTR")] public long TimeInRun { get; set; }

    [JsonProperty("TFC")] public bool IsLastTowerFloorCompleted { get; set; }

    public bool IsTowerDailyRewardClaimed => ClaimableDailyRewardCount == 0;
}
