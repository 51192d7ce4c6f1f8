namespace Drovane.Screens.Season;

/// <summary>Slides in with a task, ticks it off, and leaves by itself.</summary>
public sealed class TaskCompletedHudView : ViewBase<TaskCompletedHudViewModel>
{
    [Authored("Seconds it rests between sliding in and out.")] public float TimeShown { get; init; } = 1.5f;

    protected override void OnOpenAnimationDone()
    {
        base.OnOpenAnimationDone();
        ShowContentAsync().WrapErrors();
    }

    private async Task ShowContentAsync()
    {
        var model = Context!;
        model.Completed = true;
        UpdateBindings();
        SetState("Completed");
        await Wait.Real(TimeShown).Within(Lifetime);
        if (IsOpen && Context == model)
            Close();
    }
}

public sealed class TaskCompletedHudViewModel : ViewModelBase
{
    public TaskCompletedHudViewModel(string taskId)
    {
        if (S.PlayerModel.AchievementManagerModel.GetAchievementData(taskId) is { } row)
            TaskName = row.NameWithExtraData();
        else
            S.Log.Error($"TaskCompletedHudViewModel: cannot find achievement with id '{taskId}'");
    }

    public string TaskName { get; } = "";

    public bool Completed { get; set; }
}
