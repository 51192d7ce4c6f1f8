/*
 * Tells which trials still want the player's attention. The counts and notices first let AddWorlds
 * create missing entries for finished worlds, then read the states in Trials or compare the number
 * of finished worlds with UnlockedTrialWorlds.
 */
namespace Drovane.Model.Run;

public sealed partial class TrialsModel
{
    public static List<string>? GetTrialGameplayModifiers(int worldId, TrialDifficulty difficulty) => GetTrialData(worldId, difficulty)?.GameplayModifiers;

    public static int GetEnergyCost(int worldId) => StartCoreGameCommand.GetEnergyToStart(worldId);

    /// <summary>
    /// After the last difficulty the index lies past the list, and SetDifficultyState ignores it.
    /// </summary>
    public void UnlockNextDifficulty(int worldId, TrialDifficulty actualDifficulty) =>
        SetDifficultyState(worldId, (int)actualDifficulty + 1, TrialDifficultyState.Unlocked);

    /// <summary>Trials to play, or to collect a reward for.</summary>
    public int GetUncompletedTrialsCount()
    {
        AddWorlds();
        return Count(TrialDifficultyState.Unlocked) + Count(TrialDifficultyState.ClaimReward);
    }

    /// <summary>Another world was finished since the player last looked at the trials.</summary>
    public bool ShowNewTrialsNotification()
    {
        if (!PlayerModel.IsTrialsUnlocked())
            return false;

        var worlds = AddWorlds();
        if (UnlockedTrialWorlds < worlds)
        {
            // Remembering the new number makes this happen once per increase; the notice then
            // stays until PlayerHasSeenNewTrialWorlds is set.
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

    private int Count(TrialDifficultyState state) => Trials.Values.Sum(states => states.Count(one => one == state));

    // Finished worlds have trials. The first world is the way in and has none.
    private int AddWorlds()
    {
        var player = S.PlayerModel;
        var last = player.GetLastStoryWorldUnlockedId();
        // With world 5 as the last unlocked, this is 5 once it is completed and 4 before. The loop
        // is skipped when Trials already has that many entries.
        var finished = player.IsWorldCompleted(last) ? last : last - 1;
        if (Trials.Count < finished)
            for (var world = 1; world <= last; world++)
                if (player.IsWorldCompleted(world))
                    GetOrCreateTrialDifficulties(world);
        return finished;
    }
}
