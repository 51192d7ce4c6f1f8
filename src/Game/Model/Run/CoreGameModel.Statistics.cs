using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    public int EnemiesKilled { get; set; }

    /// <summary>In the rooms that were won. Null in a run from before this was counted, until it wins one more.</summary>
    public int? EnemiesKilledBeforeRoom { get; set; }

    /// <summary>What their staff has given to perks that live on kills. Null like the count.</summary>
    public KillGains? KillGainsBeforeRoom { get; set; }

    public int EnemiesBossKilled { get; set; }

    public int EndlessWavesEnemiesKilled { get; set; }

    public int TitanHealthSegmentsCrossed { get; set; }

    public int TitanTrophies { get; set; }

    public int TitanPointsExtra { get; set; }

    /// <summary>In seconds.</summary>
    public long WorldTotalTime { get; set; }

    /// <summary>In milliseconds.</summary>
    public long TimeInRun { get; set; }

    /// <summary>In seconds.</summary>
    public long TimeSpentInCurrentRoom { get; set; }

    public int WorldHealthHealed { get; set; }

    public int DamageTakenInCurrentRoom { get; set; }

    public int HealthHealedInCurrentRoom { get; set; }

    public int MaxHealth { get; set; }

    public int NumberTimesHit { get; set; }

    public int NumberTimesHitInRoom { get; set; }

    public bool HealthDroppedBelow50Percent { get; set; }

    public int CurrentClearRoomsNoDamage { get; set; }

    public int MaxClearRoomsNoDamage { get; set; }

    public int NumberEnemyHitNoDamage { get; set; }

    public int MaxNumberEnemyHitNoDamage { get; set; }

    public bool IsPrepareEndCoreGameCommandSent { get; set; }

    public bool IsEndCoreGameCommandSent { get; set; }

    public bool IsLeagueScoreSent { get; set; }

    /// <summary>For testers.</summary>
    [JsonIgnore] public bool IsDebugInfiniteHealth { get; set; }
}
