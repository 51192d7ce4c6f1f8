namespace Drovane.DebugTools;

/// <summary>Which tutorials a preset counts as done.</summary>
public sealed class KickStarterSelectTutorials : ViewBase<KickStarterSelectTutorialsModel>;

public sealed class KickStarterSelectTutorialsModel : ViewModelBase
{
    public KickStarterSelectTutorialsModel() =>
        Tutorials = [.. S.GameData.Tutorial.Where(step => step.StepNumber == 0).Select(step => new Tutorial(step.Id, this))];

    public List<Tutorial> Tutorials { get; }

    public Dictionary<string, bool> GetTutorialsList() => Tutorials.ToDictionary(tutorial => tutorial.Id, tutorial => tutorial.IsDone);

    public void ClickAll() => Set(Tutorials, true);

    public void ClickNone() => Set(Tutorials, false);

    private void Set(List<Tutorial> tutorials, bool isDone)
    {
        tutorials.ForEach(tutorial => tutorial.IsDone = isDone);
        View?.UpdateBindings();
    }

    public sealed class Tutorial(string id, KickStarterSelectTutorialsModel list)
    {
        public string Id => id;

        public bool IsDone { get; set; } = true;

        public string Label => $"{id}: {(IsDone ? "done" : "to play")}";

        public void Press() => list.Set([this], !IsDone);
    }
}
