using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The tasks of a mini-game event, made when they are first needed.</summary>
public sealed class MiniGameEventTasksModel
{
    [JsonProperty("T")] public Dictionary<MiniGameEventTaskTypes, MiniGameEventTaskModel> Tasks { get; set; } = [];

    [JsonIgnore] public MiniGameEventModelType MiniGameEventModelType { get; set; }

    /// <summary>Null while no cycle runs, and for tasks that this cycle doesn't have.</summary>
    public MiniGameEventTaskModel? GetTask(MiniGameEventTaskTypes type)
    {
        var owner = S.PlayerModel.LiveOpsModel.GetMiniGameEvent(MiniGameEventModelType);
        if (type == MiniGameEventTaskTypes.None || owner?.MiniGameEventData is not { } cycle)
            return null;

        if (!Tasks.TryGetValue(type, out var task))
        {
            if (!cycle.TaskTypes.Contains(type))
                return null;

            Tasks[type] = task = new MiniGameEventTaskModel { Id = cycle.TaskId, Type = type };
        }

        task.MiniGameEventModelType = MiniGameEventModelType;
        if (task.RewardCurrency == CurrencyType.None)
            task.RewardCurrency = cycle.Currency;
        return task.Type == MiniGameEventTaskTypes.None ? null : task;
    }

    /// <summary>Counts only what the running cycle asks for.</summary>
    public void AddProgress(MiniGameEventTaskTypes type, int amount) => GetTask(type)?.AddProgress(amount);

    public int GetNumberRewardsToCollect()
    {
        var count = 0;
        foreach (var task in Tasks.Values)
            if (task.CanClaimReward)
                count++;
        return count;
    }

    /// <summary>What can be claimed, and an ad that can be watched.</summary>
    public int GetNotifierCount() => GetNumberRewardsToCollect() + (GetTask(MiniGameEventTaskTypes.Ad)?.CanWatchAd() == true ? 1 : 0);

    public MiniGameEventTaskTypes GetUnclaimedTaskType() =>
        Tasks.FirstOrDefault(static task => task.Value.CanClaimReward).Key;

    public void Reset() => Tasks.Clear();

    /// <summary>A save doesn't hold what its tasks are paid in.</summary>
    internal void RestoreCurrencies()
    {
        foreach (var type in Tasks.Keys)
            GetTask(type);
    }
}
