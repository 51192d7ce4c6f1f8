/*
 * Carries out tutorial progress as commands on the player's model: saving the step under way,
 * finishing, reopening, and giving a step's reward. The first three write straight to
 * TutorialModel, while the reward command goes through S.TutorialManager for the step's data and
 * for its own mark of having been claimed. A reward is checked, granted and only then marked, so a
 * refused command changes nothing.
 */
namespace Drovane.Model.Commands;

/// <summary>Marks a tutorial as done and ends the one under way.</summary>
public sealed class TutorialCompletedCommand : IModelCommand
{
    public string Id { get; set; } = "";

    public ModelCommandErrorType Execute()
    {
        var tutorial = S.PlayerModel.TutorialModel;
        tutorial.CompletedTutorials.Add(Id);
        tutorial.CurrentTutorial = null;
        // -1 goes with the null tutorial above, since 0 could be read as a real step.
        tutorial.CurrentTutorialStep = -1;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Remembers where the tutorial goes on after a restart.</summary>
public sealed class TutorialSaveStateCommand : IModelCommand
{
    public string Id { get; set; } = "";

    public int Step { get; set; }

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.TutorialModel.CurrentTutorial = Id;
        S.PlayerModel.TutorialModel.CurrentTutorialStep = Step;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Lets a tutorial be played again.</summary>
public sealed class TutorialRemoveCompletedCommand(string id) : IModelCommand
{
    public string Id { get; } = id;

    public ModelCommandErrorType Execute()
    {
        // RemoveAll also clears repeated entries, as completing adds the id without looking for an
        // earlier one.
        S.PlayerModel.TutorialModel.CompletedTutorials.RemoveAll(completed => completed == Id);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what a tutorial step needs the player to have, once.</summary>
public sealed class TutorialGiveCurrencyCommand(string tutorialId, int step) : IModelCommand
{
    public string TutorialId { get; } = tutorialId;

    public int Step { get; } = step;

    /// <summary>
    /// Tutorial "Intro", step 3, gives "Intro-3". Execute saves this key as a completed tutorial
    /// and HasReceivedReward looks it up, so a changed format would let players claim old rewards
    /// again.
    /// </summary>
    public static string GetTutorialRewardId(string tutorialId, int step) => $"{tutorialId}-{step}";

    public static bool HasReceivedReward(string tutorialId, int step) =>
        S.TutorialManager?.HasCompletedTutorial(GetTutorialRewardId(tutorialId, step)) ?? false;

    public ModelCommandErrorType Execute()
    {
        if (S.TutorialManager?.GetTutorialStep(TutorialId, Step) is not { } row)
            return CommandHelpers.Refuse($"TutorialGiveCurrencyCommand: can't find tutorial {TutorialId}, {Step}");
        if (HasReceivedReward(TutorialId, Step))
            return CommandHelpers.Refuse($"TutorialGiveCurrencyCommand: reward alread received {TutorialId}, {Step}");

        var rewards = S.PlayerModel.GachaModel.GetGachaRewards(row.Param3);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: false, $"Tutorial_{TutorialId}");
        // Marks the reward as taken; without it the check above would let the same step pay out
        // again.
        S.TutorialManager.SaveTutorialCompleted(GetTutorialRewardId(TutorialId, Step));
        return ModelCommandErrorType.Ok;
    }
}
