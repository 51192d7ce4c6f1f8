/*
 * Holds the trials of finished worlds and moves each through its states, from Locked to Unlocked,
 * ClaimReward and Completed. AddWorlds creates missing entries from the game data when the counts
 * or notices are asked for, and SetDifficultyState makes the later changes. Winning and claiming
 * also refresh the blackboard counter. Entries must exist before a state is set, because setting
 * one never creates a world.
 */
using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public enum TrialDifficultyState
{
    /// <summary>
    /// Must stay 0: GetTrialDifficultyState relies on the enum's default meaning Locked.
    /// </summary>
    Locked = 0,
    Unlocked = 1,

    /// <summary>Done, but the reward still waits.</summary>
    ClaimReward = 2,

    /// <summary>
    /// Must stay above ClaimReward, since UpdateBlackboardStats counts won trials with &gt;=.
    /// </summary>
    Completed = 3,
}

/// <summary>Finished worlds played again at three harder difficulties.</summary>
public sealed class TrialsModel : IBlackboardStatistics
{
    /// <summary>By world, the state of each difficulty.</summary>
    [JsonProperty("T")] public Dictionary<int, List<TrialDifficultyState>> Trials { get; set; } = [];

    /// <summary>Worlds the player was told about.</summary>
    public int UnlockedTrialWorlds { get; set; }

    public bool PlayerHasSeenNewTrialWorlds { get; set; }

    public int CurrentTrialWorld { get; set; }

    public int GetCompletedTrialsCount() => Count(TrialDifficultyState.Completed);

    /// <summary>
    /// Counts won trials whether or not the reward was taken. A world at Completed, ClaimReward,
    /// Unlocked adds 2 here, but only 1 to GetCompletedTrialsCount.
    /// </summary>
    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax("TrialsCompleted",
        Trials.Values.Sum(states => states.Count(state => state >= TrialDifficultyState.ClaimReward)));

    public static List<string>? GetTrialGameplayModifiers(int worldId, TrialDifficulty difficulty) =>
        GetTrialData(worldId, difficulty)?.GameplayModifiers;

    public static int GetEnergyCost(int worldId) => StartCoreGameCommand.GetEnergyToStart(worldId);

    public void UnlockNextDifficulty(int worldId, TrialDifficulty actualDifficulty) =>
        SetDifficultyState(worldId, (int)actualDifficulty + 1, TrialDifficultyState.Unlocked);

    /// <summary>Trials to play, or to collect a reward for.</summary>
    public int GetUncompletedTrialsCount()
    {
        // Comes first so that a world just finished adds its open first difficulty to the count.
        AddWorlds();
        return Count(TrialDifficultyState.Unlocked) + Count(TrialDifficultyState.ClaimReward);
    }

    /// <summary>Another world was finished since the player last looked at the trials.</summary>
    public bool ShowNewTrialsNotification()
    {
        // Returns before AddWorlds, so no entries are made while trials are closed to the player.
        if (!PlayerModel.IsTrialsUnlocked())
            return false;

        var worlds = AddWorlds();
        if (UnlockedTrialWorlds < worlds)
        {
            // Only ever rises. Going from 4 to 5 finished worlds stores 5 and clears the seen
            // flag, so the notice shows on each call until that flag is set.
            UnlockedTrialWorlds = worlds;
            PlayerHasSeenNewTrialWorlds = false;
        }

        return UnlockedTrialWorlds > 0 && !PlayerHasSeenNewTrialWorlds;
    }

    public bool ShowUnclaimedRewardsNotification()
    {
        if (!PlayerModel.IsTrialsUnlocked())
            return false;

        AddWorlds();
        return Count(TrialDifficultyState.ClaimReward) > 0;
    }

    public static List<TrialData> GetTrialData(int worldId) => S.GameData.Trials.FindAll(row => row.WorldId == worldId);

    public static TrialData? GetTrialData(int worldId, TrialDifficulty difficulty) =>
        S.GameData.Trials.Find(row => row.WorldId == worldId && row.Difficulty == (int)difficulty);

    /// <summary>The first difficulty is open, each further one once the last is won.</summary>
    public List<TrialDifficultyState> GetOrCreateTrialDifficulties(int worldId)
    {
        if (Trials.TryGetValue(worldId, out var known) && known.Count > 0)
            return known;

        // A row is kept only if its difficulty equals its place among the world's rows, so the
        // table's order matters. Rows 0, 1, 2 give Unlocked, Locked, Locked; rows 0, 2, 1 give a
        // single Unlocked.
        return Trials[worldId] = GetTrialData(worldId).Where((row, i) => row.Difficulty == i)
            .Select((_, i) => i == 0 ? TrialDifficultyState.Unlocked : TrialDifficultyState.Locked).ToList();
    }

    public TrialDifficultyState GetTrialDifficultyState(int worldId, TrialDifficulty difficulty) =>
        Trials.GetValueOrDefault(worldId)?.ElementAtOrDefault((int)difficulty) ?? TrialDifficultyState.Locked;

    public bool IsRewardClaimed(int worldId, TrialDifficulty difficulty) =>
        GetTrialDifficultyState(worldId, difficulty) == TrialDifficultyState.Completed;

    /// <summary>The trial was won.</summary>
    public void SetCompletedAndAllowClaimRewards(int worldId, TrialDifficulty difficulty)
    {
        SetDifficultyState(worldId, (int)difficulty, TrialDifficultyState.ClaimReward);
        // For Champion this asks for index 3, which a list of three states does not have, so
        // nothing opens.
        SetDifficultyState(worldId, (int)difficulty + 1, TrialDifficultyState.Unlocked);
        UpdateBlackboardStats();
    }

    /// <summary>Its reward was taken.</summary>
    public void SetCompleted(int worldId, TrialDifficulty difficulty)
    {
        SetDifficultyState(worldId, (int)difficulty, TrialDifficultyState.Completed);
        UpdateBlackboardStats();
    }

    public void SetDifficultyState(int worldId, int difficultyId, TrialDifficultyState state)
    {
        if (Trials.TryGetValue(worldId, out var states) && difficultyId >= 0 && difficultyId < states.Count)
            states[difficultyId] = state;
    }

    private int Count(TrialDifficultyState state) => Trials.Values.Sum(states => states.Count(one => one == state));

    // Finished worlds have trials. The first world is the way in and has none.
    private int AddWorlds()
    {
        var player = S.PlayerModel;
        var last = player.GetLastStoryWorldUnlockedId();
        // The last unlocked world may still be unfinished, and then only those before it count.
        var finished = player.IsWorldCompleted(last) ? last : last - 1;
        if (Trials.Count < finished)
            for (var world = 1; world <= last; world++)
                if (player.IsWorldCompleted(world))
                    GetOrCreateTrialDifficulties(world);
        // The number of finished worlds, not of entries added; ShowNewTrialsNotification compares
        // it with the number last remembered.
        return finished;
    }
}
