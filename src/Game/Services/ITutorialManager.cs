using Drovane.Data;

namespace Drovane.Services;

/// <summary>Runs the tutorials.</summary>
public partial interface ITutorialManager : IService
{
    bool Running { get; }

    /// <summary>Whether that tutorial may begin on the view of that name, and not only in the lobby.</summary>
    bool CanStartTutorialOnView(string id, string viewName);

    void StartTutorial(string id, int step = 0, bool force = false);

    TutorialData? GetTutorialStep(string tutorialId, int step);

    bool HasCompletedTutorial(string id);

    void SaveTutorialCompleted(string id);
}
