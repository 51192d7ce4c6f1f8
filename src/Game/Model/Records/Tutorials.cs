namespace Drovane.Model.Records;

/// <summary>Tutorials that the rules ask about. Without the service that runs them, the player's own records answer.</summary>
internal static class Tutorials
{
    public const string Controls = "Controls";
    public const string FirstRun = "FirstRun";

    public static bool IsCompleted(string id) =>
        S.TutorialManager?.HasCompletedTutorial(id) ?? S.PlayerModel.TutorialModel.HasCompleted(id);

    public static void Complete(string id)
    {
        if (IsCompleted(id))
            return;

        if (S.TutorialManager is { } tutorials)
            tutorials.SaveTutorialCompleted(id);
        else
            S.PlayerModel.TutorialModel.CompletedTutorials.Add(id);
    }
}
