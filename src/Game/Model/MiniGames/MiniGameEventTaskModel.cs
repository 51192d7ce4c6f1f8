using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>One task, worked on tier by tier. Progress counts from the first tier on.</summary>
public sealed class MiniGameEventTaskModel
{
    private const int NoTarget = 99999;

    /// <summary>The group of rows that holds the task's goals and rewards.</summary>
    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("T")] public MiniGameEventTaskTypes Type { get; set; }

    [JsonProperty("CT")] public int CurrentTier { get; set; }

    [JsonProperty("P")] public int Progress { get; set; }

    /// <summary>Progress beyond this tier's goal, for the next ones.</summary>
    [JsonProperty("E")] public int ExcessProgress { get; set; }

    [JsonProperty("C")] public bool IsRewardClaimed { get; set; }

    [JsonIgnore]
    public int CurrentTarget =>
        TaskTargetData?.Data is { Count: > 0 } targets ? targets[Math.Min(CurrentTier, targets.Count - 1)] : NoTarget;

    [JsonIgnore] public int MaxTier => TaskTargetData?.Data.Count ?? 1;

    [JsonIgnore] public bool IsAtMaxTier => CurrentTier >= MaxTier;

    private MiniGameEventTaskData? TaskTargetData => S.GameData.MiniGameEventTasks.Find(row =>
        row.Id == Id && row.Type == Type && row.DataType == DataTypes.Target);

    public void AddProgress(int amount)
    {
        if (IsAtMaxTier)
            return;

        var total = (int)Math.Min((long)amount + Progress + ExcessProgress, int.MaxValue);
        Progress = Math.Min(total, CurrentTarget);
        ExcessProgress = total - Progress;
    }
}
