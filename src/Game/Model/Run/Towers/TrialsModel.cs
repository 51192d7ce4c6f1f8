using Newtonsoft.Json;

namespace Drovane.Model.Run;

public enum TrialDifficultyState
{
    Locked = 0,
    Unlocked = 1,

    /// <summary>Done, but the reward still waits.</summary>
    ClaimReward = 2,

    Completed = 3,
}

/// <summary>Finished worlds played again at three harder difficulties.</summary>
public sealed partial class TrialsModel : IBlackboardStatistics
{
    /// <summary>By world, the state of each difficulty.</summary>
    [JsonProperty("T")] public Dictionary<int, List<TrialDifficultyState>> Trials { get; set; } = [];

    /// <summary>Worlds the player was told about.</summary>
    public int UnlockedTrialWorlds { get; set; }

    public bool PlayerHasSeenNewTrialWorlds { get; set; }

    public int CurrentTrialWorld { get; set; }

    public int GetCompletedTrialsCount() => Count(TrialDifficultyState.Completed);

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax("TrialsCompleted",
        Trials.Values.Sum(states => states.Count(state => state >= TrialDifficultyState.ClaimReward)));
}
