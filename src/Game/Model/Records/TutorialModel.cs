namespace Drovane.Model.Records;

/// <summary>Tutorials done, and the step of the one under way.</summary>
public sealed class TutorialModel
{
    public List<string> CompletedTutorials { get; set; } = [];

    public string? CurrentTutorial { get; set; }

    public int CurrentTutorialStep { get; set; }

    public bool HasCompleted(string tutorialId) => CompletedTutorials.Contains(tutorialId);
}
