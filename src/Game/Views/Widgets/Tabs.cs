namespace Drovane.Views;

/// <summary>Makes the toggles below it the tabs of a bar: one of them is chosen, and stands out.</summary>
public sealed class Tabs : Component
{
    private readonly List<Toggle> _tabs = [];
    private Toggle? _selected;
    private float _height;

    [Authored("Which tab is chosen when the bar appears, counted from 0.")] public int Selected { get; set; }
    [Authored("How much higher the chosen tab is.")] public float Lift { get; init; }

    /// <summary>The chosen tab is about to give way to this one.</summary>
    public event Action<Toggle>? OnBeforeTabChangedHandler;

    public event Action<Toggle>? OnTabChangedHandler;

    public Toggle? SelectedTab => _selected.OrNull();

    public int SelectedIndex => _selected is null ? -1 : _tabs.IndexOf(_selected);

    /// <summary>Chooses a tab. Numbers beyond the last are ignored.</summary>
    public void SelectTab(int index)
    {
        Gather();
        if (index >= 0 && index < _tabs.Count)
            _tabs[index].On = true;
    }

    /// <summary>Begins anew with the usual tab, as a view does at each opening. Coming back to a view keeps the chosen one.</summary>
    public static void InitTabsInSceneObject(SceneObject o)
    {
        var bars = new List<Tabs>();
        o.GetAllBelow(bars);
        foreach (var bar in bars)
            bar.Reset();
    }

    // The model that the bar shows is known by now.
    protected override void OnStart() => Begin();

    protected override void OnEnabled()
    {
        if (Running)
            Begin();
    }

    protected override void OnUpdate(float seconds)
    {
        if (_selected is { IsAlive: true, On: true })
            return;

        Gather();
        if (_tabs.Find(static tab => tab.On) is { } next)
            Change(next);
    }

    protected override void OnDisabled()
    {
        foreach (var tab in _tabs)
            if (tab.Exists())
                tab.Get<TabView>()?.Show(false);
        _selected = null;
    }

    private void Reset()
    {
        Gather();
        foreach (var tab in _tabs)
            tab.SetQuietly(false);
        _selected = null;
        if (Running)
            Begin();
    }

    private void Begin()
    {
        Gather();
        if (!_tabs.Exists(static tab => tab.On))
            SelectTab(Selected);
        if (_tabs.Find(static tab => tab.On) is { } first)
            Change(first);
    }

    private void Gather()
    {
        _tabs.Clear();
        Object.GetAllBelow(_tabs, inactive: true);
        foreach (var tab in _tabs)
            tab.Group ??= Get<Widget>();
    }

    private void Change(Toggle next)
    {
        OnBeforeTabChangedHandler?.Invoke(next);
        foreach (var tab in _tabs)
        {
            if (_height == 0f)
                _height = tab.Height ?? 0f;
            if (Lift > 0f)
                tab.Height = _height + (tab == next ? Lift : 0f);
            tab.Get<TabView>()?.Show(tab == next);
        }
        _selected = next;
        // What the tab has brought to light shows old values.
        Object.GetAbove<IViewBase>()?.UpdateBindings();
        OnTabChangedHandler?.Invoke(next);
    }
}

/// <summary>On a tab: a view that is open while the tab is chosen.</summary>
public sealed class TabView : Component, IContentChecked
{
    [Authored("The view.", Required = true)] public string View { get; init; } = "";

    public IEnumerable<string> FindFaults() => Assets.Has("View/" + View) ? [] : [$"there is no view named '{View}'"];

    internal void Show(bool on)
    {
        if (on)
            S.ViewManager?.Open(View);
        else
            S.ViewManager?.Close(View);
    }
}
