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
        var liveOps = S.PlayerModel.LiveOpsModel;
        var owner = MiniGameEventModelType == MiniGameEventModelType.MiniGame
            ? liveOps.MiniGameEventModel
            : liveOps.GamifiedGachaEventModel;
        if (type == MiniGameEventTaskTypes.None || owner?.MiniGameEventData is not { } cycle)
            return null;

        if (!Tasks.TryGetValue(type, out var task))
        {
            if (!cycle.TaskTypes.Contains(type))
                return null;

            Tasks[type] = task = new MiniGameEventTaskModel { Id = cycle.TaskId, Type = type };
        }

        return task.Type == MiniGameEventTaskTypes.None ? null : task;
    }

    /// <summary>Counts only what the running cycle asks for.</summary>
    public void AddProgress(MiniGameEventTaskTypes type, int amount) => GetTask(type)?.AddProgress(amount);
}
