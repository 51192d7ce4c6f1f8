namespace Drovane.Views;

/// <summary>On a tab: a view that is open while the tab is chosen.</summary>
public sealed class TabView : Component, IContentChecked
{
    [Authored("The view.", Required = true)] public string View { get; init; } = "";
    [Authored("The model it is opened with. Left out: it makes its own in Init.")] public object? Context { get; set; }

    public IEnumerable<string> FindFaults() => Assets.Has("View/" + View) ? [] : [$"there is no view named '{View}'"];

    internal void Show(bool on)
    {
        if (on)
            Maybe.ViewManager?.Open(View, (ViewModelBase?)Context, Object.GetAbove<IViewBase>()?.GetTopLevelView());
        else
            Maybe.ViewManager?.Close(View);
    }
}
