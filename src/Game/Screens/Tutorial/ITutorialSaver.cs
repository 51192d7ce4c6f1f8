using Drovane.Model.Commands;

namespace Drovane.Screens.Tutorial;

/// <summary>Remembers which tutorials are done, and where the one under way goes on.</summary>
public interface ITutorialSaver
{
    bool HasCompletedTutorial(string id);

    /// <summary>Also forgets the one under way.</summary>
    void SaveTutorialCompleted(string id);

    void SaveCurrentTutorial(string id, int step);

    (string? Id, int Step) GetCurrentTutorial();

    void RemoveTutorialCompleted(string id);
}

public sealed class TutorialSaverPlayerModel : ITutorialSaver
{
    public bool HasCompletedTutorial(string id) => S.PlayerModel.TutorialModel.HasCompleted(id);

    public void SaveTutorialCompleted(string id) => S.ModelCommandManager.Execute(new TutorialCompletedCommand { Id = id });

    public void SaveCurrentTutorial(string id, int step) =>
        S.ModelCommandManager.Execute(new TutorialSaveStateCommand { Id = id, Step = step });

    public (string? Id, int Step) GetCurrentTutorial() =>
        (S.PlayerModel.TutorialModel.CurrentTutorial, S.PlayerModel.TutorialModel.CurrentTutorialStep);

    public void RemoveTutorialCompleted(string id) => S.ModelCommandManager.Execute(new TutorialRemoveCompletedCommand(id));
}

/// <summary>For tools that play without a player's save.</summary>
public sealed class TutorialSaverPlayerPrefs : ITutorialSaver
{
    private const string Completed = "Tutorial-";
    private const string Current = "CurrentTutorial";
    private const string CurrentStep = "CurrentTutorialStep";

    private static IPlayerPrefs Prefs => S.PlayerPrefs;

    public bool HasCompletedTutorial(string id) => Prefs.GetBool(Completed + id);

    public void SaveTutorialCompleted(string id)
    {
        Prefs.SetBool(Completed + id, true);
        Prefs.DeleteKey(Current);
        Prefs.DeleteKey(CurrentStep);
        Prefs.Save();
    }

    public void SaveCurrentTutorial(string id, int step)
    {
        Prefs.SetString(Current, id);
        Prefs.SetInt(CurrentStep, step);
        Prefs.Save();
    }

    public (string? Id, int Step) GetCurrentTutorial() => (Prefs.GetString(Current), Prefs.GetInt(CurrentStep));

    public void RemoveTutorialCompleted(string id) => Prefs.DeleteKey(Completed + id);
}
