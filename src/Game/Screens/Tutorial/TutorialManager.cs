using Drovane.Data;
using Drovane.Services;

namespace Drovane.Screens.Tutorial;

/// <summary>Plays the rows of a tutorial one after the other, each by the action that it names.</summary>
public sealed class TutorialManager(IReadOnlyList<TutorialData> tutorials, ITutorialSaver saver) : ITutorialManager
{
    public const string TriggerOnView = "TriggerOnView";

    private static readonly Dictionary<string, Func<TutorialManager, TutorialData, TutorialAction>> Kinds = new()
    {
        ["Notification"] = static (manager, step) => new TutorialActionNotification(manager, step),
        ["Save"] = static (manager, step) => new TutorialActionSave(manager, step),
        ["Tap"] = static (manager, step) => new TutorialActionTap(manager, step),
        ["Text"] = static (manager, step) => new TutorialActionText(manager, step),
        ["Wait"] = static (manager, step) => new TutorialActionWait(manager, step),
        ["WaitForMarker"] = static (manager, step) => new TutorialActionWaitForMarker(manager, step),
        ["SelectCharacter"] = static (manager, step) => new TutorialActionSelectCharacter(manager, step),
    };

    private TutorialData? _step;
    private Scene? _scene;
    private TutorialUi? _layer;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>A change of scenes cuts a tutorial off, as closing the game does.</summary>
    public bool Running => _step is not null && _scene == Scenes.Active;

    public bool IsShown => Running && _layer.OrNull() is { IsCovering: true };

    public string CurrentTutorialId => Running ? _step!.Id : "";

    public TutorialAction? CurrentTutorialAction { get; private set; }

    public static void Register() =>
        ServiceLocator.Register<ITutorialManager>(static () => new TutorialManager(S.GameData.Tutorial, new TutorialSaverPlayerModel()));

    public static bool IsAction(string name) => Kinds.ContainsKey(name);

    /// <summary>Whether the running tutorial waits for a press on something in that view, which must stay open meanwhile.</summary>
    public static bool WaitsForTapIn(IViewBase view) =>
        (S.TutorialManager as TutorialManager)?.CurrentTutorialAction is TutorialActionTap { Used: true, Target: { } target }
        && target.Object.IsBelow(view.Object);

    public bool HasCompletedTutorial(string id) => saver.HasCompletedTutorial(id);

    public void SaveTutorialCompleted(string id) => saver.SaveTutorialCompleted(id);

    public void RemoveTutorialCompleted(string id) => saver.RemoveTutorialCompleted(id);

    public TutorialData? GetTutorialStep(string tutorialId, int step) =>
        tutorials.FirstOrDefault(row => row.Id == tutorialId && row.StepNumber == step);

    public bool CanStartTutorialOnView(string id, string viewName) =>
        tutorials.FirstOrDefault(row => row.Id == id && row.Action == TriggerOnView)?.Param1 == viewName;

    public void StartTutorial(string id, int step = 0, bool force = false)
    {
        var mayReplay = force && S.EnvironmentConfigurationManager.ActiveConfiguration.DebugMenu;
        if (Running || (HasCompletedTutorial(id) && !mayReplay))
            return;

        if (GetTutorialStep(id, step) is not { } row)
            S.Log.Error($"TutorialManager.StartTutorial: Tutorial with id '{id}' and step {step} not found.");
        else if (step != 0 || row.LockedBy == "" || HasCompletedTutorial(row.LockedBy))
            StartStep(row);
    }

    public void RestoreTutorial()
    {
        if (saver.GetCurrentTutorial() is ({ Length: > 0 } id, var step))
            StartTutorial(id, step);
    }

    public void SaveCurrentTutorial()
    {
        if (Running)
            saver.SaveCurrentTutorial(_step!.Id, _step.StepNumber);
    }

    public void NextStep()
    {
        if (!Running)
            return;

        if (GetTutorialStep(_step!.Id, _step.StepNumber + 1) is { } next)
            StartStep(next);
        else
            ForceEndTutorial();
    }

    public void ForceEndTutorial()
    {
        if (!Running)
            return;

        var id = _step!.Id;
        CurrentTutorialAction?.Release();
        _step = null;
        // What the tutorial asked for may have completed it already.
        if (!HasCompletedTutorial(id))
            SaveTutorialCompleted(id);
    }

    public TutorialUi GetTutorialUi() =>
        _layer = _layer.OrNull() ?? Assets.Template(nameof(TutorialUi))!.CopyInactive().Require<TutorialUi>();

    public void Destroy() => _step = null;

    private void StartStep(TutorialData row)
    {
        _step = row;
        _scene = Scenes.Active;
        CurrentTutorialAction = Kinds.GetValueOrDefault(row.Action)?.Invoke(this, row);
        if (CurrentTutorialAction is null)
            S.Log.Error($"Tutorial: could not create action with id '{row.Action}'");
        else
            CurrentTutorialAction.Start();
    }
}
