using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>One task, worked on tier by tier. Progress counts from the first tier on.</summary>
public sealed class MiniGameEventTaskModel
{
    private const int NoTarget = 99999;

    private MiniGameEventTaskData? _targets;
    private MiniGameEventTaskData? _rewards;

    /// <summary>The group of rows that holds the task's goals and rewards.</summary>
    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("T")] public MiniGameEventTaskTypes Type { get; set; }

    [JsonProperty("CT")] public int CurrentTier { get; set; }

    [JsonProperty("P")] public int Progress { get; set; }

    /// <summary>Progress beyond this tier's goal, for the next ones.</summary>
    [JsonProperty("E")] public int ExcessProgress { get; set; }

    [JsonProperty("C")] public bool IsRewardClaimed { get; set; }

    /// <summary>The tickets that the task pays.</summary>
    [JsonIgnore] public CurrencyType RewardCurrency { get; set; }

    [JsonIgnore] public MiniGameEventModelType MiniGameEventModelType { get; set; }

    [JsonIgnore] public int CurrentTarget => GetOfTier(TaskTargetData, NoTarget);

    [JsonIgnore] public int CurrentReward => GetOfTier(TaskRewardData, 1);

    /// <summary>As tables write rewards.</summary>
    [JsonIgnore] public string Reward => $"{RewardCurrency}:{CurrentReward}";

    [JsonIgnore] public int MaxTier => TaskTargetData?.Data.Count ?? 1;

    [JsonIgnore] public bool IsAtMaxTier => CurrentTier >= MaxTier;

    [JsonIgnore] public bool IsCompleted => (long)Progress + ExcessProgress >= CurrentTarget;

    [JsonIgnore] public bool CanClaimReward => !IsAtMaxTier && IsCompleted && !IsRewardClaimed;

    [JsonIgnore] public int AmountMissingToCompleteTier => IsAtMaxTier ? 0 : CurrentTarget - Progress;

    /// <summary>Where the ads are counted that pay for the task of watching them.</summary>
    [JsonIgnore]
    public string AdPlacement =>
        MiniGameEventModelType == MiniGameEventModelType.GamifiedGacha ? "GamifiedGachaEventTask" : "MiniGameEventTask";

    private MiniGameEventTaskData? TaskTargetData => Find(ref _targets, DataTypes.Target);

    private MiniGameEventTaskData? TaskRewardData => Find(ref _rewards, DataTypes.Reward);

    public void AddProgress(int amount)
    {
        if (IsAtMaxTier)
            return;

        var total = (int)Math.Min((long)amount + Progress + ExcessProgress, int.MaxValue);
        Progress = Math.Min(total, CurrentTarget);
        ExcessProgress = total - Progress;
    }

    /// <summary>On to the next tier.</summary>
    public bool ClaimReward()
    {
        if (!CanClaimReward)
            return false;

        CurrentTier++;
        AddProgress(0);
        return true;
    }

    /// <summary>It is the task of watching ads, still pays, and one can be had now.</summary>
    public bool CanWatchAd() =>
        Type == MiniGameEventTaskTypes.Ad && !IsAtMaxTier && S.PlayerModel.GetPlacement(AdPlacement)?.CanWatchAd() == true;

    private int GetOfTier(MiniGameEventTaskData? row, int without) =>
        row is { Data: { Count: > 0 } tiers } ? tiers[Math.Min(CurrentTier, tiers.Count - 1)] : without;

    // Every enemy's death asks for it.
    private MiniGameEventTaskData? Find(ref MiniGameEventTaskData? known, DataTypes dataType)
    {
        if (known?.Id == Id)
            return known;

        foreach (var row in S.GameData.MiniGameEventTasks)
            if (row.Id == Id && row.Type == Type && row.DataType == dataType)
                return known = row;
        return null;
    }
}
