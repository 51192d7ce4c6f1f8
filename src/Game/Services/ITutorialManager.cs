using Drovane.Data;

namespace Drovane.Services;

/// <summary>Runs the tutorials.</summary>
public partial interface ITutorialManager : IService
{
    TutorialData? GetTutorialStep(string tutorialId, int step);

    bool HasCompletedTutorial(string id);

    void SaveTutorialCompleted(string id);
}
