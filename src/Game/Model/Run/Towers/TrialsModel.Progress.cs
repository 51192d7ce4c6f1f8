/*
 * Keeps the state of each trial, from its creation out of the game data to the claimed reward.
 * Winning moves a trial to ClaimReward and opens the next, taking the reward moves it to
 * Completed, and both go through SetDifficultyState and then refresh the statistics.
 */
using Drovane.Data;

namespace Drovane.Model.Run;

public sealed partial class TrialsModel
{
    public static List<TrialData> GetTrialData(int worldId) => S.GameData.Trials.FindAll(row => row.WorldId == worldId);

    public static TrialData? GetTrialData(int worldId, TrialDifficulty difficulty) =>
        S.GameData.Trials.Find(row => row.WorldId == worldId && row.Difficulty == (int)difficulty);

    /// <summary>The first difficulty is open, each further one once the last is won.</summary>
    public List<TrialDifficultyState> GetOrCreateTrialDifficulties(int worldId)
    {
        // An empty list counts as missing and is built again from the game data.
        if (Trials.TryGetValue(worldId, out var known) && known.Count > 0)
            return known;

        return Trials[worldId] = GetTrialData(worldId).Where((row, i) => row.Difficulty == i)
            .Select((_, i) => i == 0 ? TrialDifficultyState.Unlocked : TrialDifficultyState.Locked).ToList();
    }

    /// <summary>
    /// An unknown world gives null and a difficulty past the list gives the enum's 0; both end as
    /// Locked.
    /// </summary>
    public TrialDifficultyState GetTrialDifficultyState(int worldId, TrialDifficulty difficulty) =>
        Trials.GetValueOrDefault(worldId)?.ElementAtOrDefault((int)difficulty) ?? TrialDifficultyState.Locked;

    public bool IsRewardClaimed(int worldId, TrialDifficulty difficulty) =>
        GetTrialDifficultyState(worldId, difficulty) == TrialDifficultyState.Completed;

    /// <summary>The trial was won.</summary>
    public void SetCompletedAndAllowClaimRewards(int worldId, TrialDifficulty difficulty)
    {
        SetDifficultyState(worldId, (int)difficulty, TrialDifficultyState.ClaimReward);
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
        // Worlds without an entry and indexes outside the list are ignored, so callers may pass
        // difficulty + 1 after the last one.
        if (Trials.TryGetValue(worldId, out var states) && difficultyId >= 0 && difficultyId < states.Count)
            states[difficultyId] = state;
    }
}
