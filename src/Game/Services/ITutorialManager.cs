using Drovane.Data;

namespace Drovane.Services;

/// <summary>Runs the tutorials.</summary>
public interface ITutorialManager : IService
{
    bool Running { get; }

    /// <summary>Its layer covers the screen now, and takes the key that goes back.</summary>
    bool IsShown { get; }

    /// <summary>Empty while none runs.</summary>
    string CurrentTutorialId { get; }

    /// <summary>Whether that tutorial may begin on the view of that name, and not only in the lobby.</summary>
    bool CanStartTutorialOnView(string id, string viewName);

    /// <summary>Forced, it replays a completed one, but only for developers.</summary>
    void StartTutorial(string id, int step = 0, bool force = false);

    /// <summary>Takes up the one that was cut off, at the step that it saved.</summary>
    void RestoreTutorial();

    /// <summary>Ends the running one, which then counts as completed.</summary>
    void ForceEndTutorial();

    TutorialData? GetTutorialStep(string tutorialId, int step);

    bool HasCompletedTutorial(string id);

    void SaveTutorialCompleted(string id);

    void RemoveTutorialCompleted(string id);
}
