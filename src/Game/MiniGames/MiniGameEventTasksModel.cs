using Newtonsoft.Json;

namespace Drovane.MiniGames;

/// <summary>The tasks of a mini-game event, made when they are first needed.</summary>
public sealed partial class MiniGameEventTasksModel
{
    [JsonProperty("T")] public Dictionary<MiniGameEventTaskTypes, MiniGameEventTaskModel> Tasks { get; set; } = [];
}

/// <summary>One task, worked on tier by tier.</summary>
public sealed partial class MiniGameEventTaskModel
{
    /// <summary>The group of rows that holds the task's goals and rewards.</summary>
    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("T")] public MiniGameEventTaskTypes Type { get; set; }

    [JsonProperty("CT")] public int CurrentTier { get; set; }

    [JsonProperty("P")] public int Progress { get; set; }

    /// <summary>Progress beyond this tier's goal, for the next ones.</summary>
    [JsonProperty("E")] public int ExcessProgress { get; set; }

    [JsonProperty("C")] public bool IsRewardClaimed { get; set; }
}
