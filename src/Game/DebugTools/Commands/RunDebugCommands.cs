using Drovane.Model.Run;

namespace Drovane.DebugTools;

/// <summary>So many rooms of the selected world.</summary>
public sealed class CompleteLevelsDebugCommand(int numberLevels) : DebugCommand
{
    public int NumberLevels { get; set; } = numberLevels;

    protected override void Change()
    {
        S.PlayerModel.PlayedWorld = S.PlayerModel.CurrentWorld;
        S.PlayerModel.CompleteLevels(NumberLevels);
    }
}

/// <summary>Lists the perk in the run; the hero has it from the next room on.</summary>
public sealed class AddPerkDebugCommand(string perkId) : DebugCommand
{
    public string PerkId { get; set; } = perkId;

    protected override void Change()
    {
        S.PlayerModel.CoreGameModel?.Perks.Add(PerkId);
        S.PlayerModel.CoreGameModel?.UpdateGachaRules();
    }
}

/// <summary>In every world that has trials so far.</summary>
public sealed class CompleteTrialsDifficultyDebugCommand(TrialDifficulty trialDifficulty) : DebugCommand
{
    public TrialDifficulty TrialDifficulty { get; set; } = trialDifficulty;

    protected override void Change()
    {
        var trials = S.PlayerModel.TrialsModel;
        if (trials.Trials.Count == 0)
            for (var world = 1; world < S.PlayerModel.GetLastStoryWorldUnlockedId(); world++)
                trials.GetOrCreateTrialDifficulties(world);
        foreach (var world in trials.Trials.Keys)
        {
            trials.SetCompleted(world, TrialDifficulty);
            if (trials.GetTrialDifficultyState(world, TrialDifficulty + 1) == TrialDifficultyState.Locked)
                trials.UnlockNextDifficulty(world, TrialDifficulty);
        }
    }
}
