using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>The player's season: tiers collected, tasks under way and what was bought.</summary>
public sealed partial class SeasonalPassModel
{
    /// <summary>-1 between seasons.</summary>
    [AlwaysWrite] public int Season { get; set; } = -1;

    public bool Paid { get; set; }

    public bool PaidSuper { get; set; }

    public long DailyTaskStartTime { get; set; }

    public long SeasonTaskStartTime { get; set; }

    public List<int> FreeRewardsCollected { get; set; } = [];

    public List<int> PaidRewardsCollected { get; set; } = [];

    public List<int> PaidSuperRewardsCollected { get; set; } = [];

    public List<string> DailyTasks { get; set; } = [];

    public List<string> SeasonTasks { get; set; } = [];

    /// <summary>Tasks already drawn, the next to open first.</summary>
    public List<string> SeasonTasksLocked { get; set; } = [];

    public int CurrentSeasonTaskBatch { get; set; }

    public bool BonusRewardCanCollect { get; set; }

    public int BonusRewardAmount { get; set; }

    /// <summary>What was collected of this season's bonus so far.</summary>
    [JsonProperty("BRP")] public int BonusRewardPaid { get; set; }

    /// <summary>By their number.</summary>
    [JsonProperty("PS")] public Dictionary<int, PastSeasonModel> PastSeasons { get; set; } = [];

    [JsonProperty("PD")] public List<PastRound<DailyTasksProgress>> PastDays { get; set; } = [];

    /// <summary>The shards last chosen where a tier lets the player choose a hero.</summary>
    public CurrencyType ChosenHeroCurrencyType { get; set; }

    [JsonProperty("NTS")] public int NumberTimesSkipped { get; set; }

    /// <summary>Coming seasons whose paid track opens by itself.</summary>
    [JsonProperty("AAL")] public int AutoActivationLeft { get; set; }

    [JsonProperty("AALS")] public int AutoActivationLeftSuper { get; set; }
}
