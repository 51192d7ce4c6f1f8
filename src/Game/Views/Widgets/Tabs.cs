namespace Drovane.Views;

/// <summary>Makes the toggles below it the tabs of a bar: one is chosen, and stands out. Tabs may come and go at any time.</summary>
public sealed class Tabs : Component
{
    private const string PreviousAction = "PreviousTab";
    private const string NextAction = "NextTab";

    private static readonly List<Tabs> Shown = [];

    private readonly List<Toggle> _tabs = [];
    private Toggle? _selected;
    private float _height;

    [Authored("Which tab is chosen when the bar appears, counted from 0.")]
    public int Selected
    {
        get;
        set
        {
            var isNew = field != value;
            field = value;
            if (isNew && Follows && _selected is not null)
                SelectTab(value);
        }
    }

    [Authored("Later changes of Selected choose their tab too.")] public bool Follows { get; init; }
    [Authored("How much higher the chosen tab is.")] public float Lift { get; init; }

    [Authored("Q, E and the shoulder buttons turn its pages. Of several such bars the highest hears them.")]
    public bool HearsKeys { get; init; } = true;

    [Authored("Called after each change, also for the first tab.")] public Action? Changed { get; set; }

    /// <summary>The chosen tab is about to give way to this one.</summary>
    public event Action<Toggle>? OnBeforeTabChangedHandler;

    public event Action<Toggle>? OnTabChangedHandler;

    public Toggle? SelectedTab => _selected.OrNull();

    public int SelectedIndex => _selected is null ? -1 : _tabs.IndexOf(_selected);

    private bool HasKeys => HearsKeys && SelectedTab is { } tab && Ui.CanReach(tab);

    /// <summary>Chooses a tab. Numbers beyond the last are ignored.</summary>
    public void SelectTab(int index)
    {
        Gather();
        if (index >= 0 && index < _tabs.Count)
            _tabs[index].On = true;
    }

    /// <summary>A view switches all tabs off before it opens, then begins with the usual ones. Coming back keeps the chosen.</summary>
    public static void InitTabsInSceneObject(SceneObject o, bool init)
    {
        var bars = new List<Tabs>();
        o.GetAllBelow(bars, inactive: !init);
        foreach (var bar in bars)
        {
            if (!init)
                bar.DeinitTabs();
            else if (bar.Object.ActiveInScene)
                bar.Follow();
        }
    }

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnUpdate(float seconds)
    {
        var step = (Input.WentDown(NextAction) ? 1 : 0) - (Input.WentDown(PreviousAction) ? 1 : 0);
        if (step != 0 && Shown.Where(static bar => bar.HasKeys).MaxBy(static bar => bar._selected!.Area.Top) == this)
            Turn(step);
    }

    // Late, so that a bar which a key has just brought to light doesn't hear the same key.
    protected override void OnLateUpdate(float seconds) => Follow();

    protected override void OnDisabled()
    {
        Shown.Remove(this);
        _selected = null;
        foreach (var tab in _tabs.ToArray())
            if (tab.Exists())
                tab.Get<TabView>()?.Show(false);
    }

    private static bool CanChoose(Toggle tab) => tab is { Can: true, Object.ActiveInScene: true };

    private void DeinitTabs()
    {
        Gather();
        foreach (var tab in _tabs.ToArray())
            tab.On = false;
        _selected = null;
    }

    private void Turn(int step)
    {
        for (var i = 1; i < _tabs.Count; i++)
        {
            var tab = _tabs[(SelectedIndex + step * i + _tabs.Count) % _tabs.Count];
            if (!CanChoose(tab))
                continue;

            Ui.Click(tab);
            return;
        }
    }

    private void Follow()
    {
        Gather();
        if ((FindOn() ?? FindUsual()) is { } next && (next != _selected || !next.On))
            Change(next);
    }

    // One that was made switched on has not yet put out the others.
    private Toggle? FindOn()
    {
        Toggle? on = null;
        foreach (var tab in _tabs)
            if (tab is { On: true, Object.ActiveInScene: true } && (on is null || on == _selected))
                on = tab;
        return on;
    }

    private Toggle? FindUsual() =>
        Selected >= 0 && Selected < _tabs.Count && _tabs[Selected].Object.ActiveInScene ? _tabs[Selected]
        : Selected < 0 ? null
        : _tabs.Find(CanChoose);

    private void Gather()
    {
        _tabs.Clear();
        Object.GetAllBelow(_tabs, inactive: true);
        foreach (var tab in _tabs)
            tab.Group ??= Get<Widget>();
    }

    private void Change(Toggle next)
    {
        _selected = next;
        OnBeforeTabChangedHandler?.Invoke(next);
        // What is called on the way may gather the tabs anew.
        var tabs = _tabs.ToArray();
        foreach (var tab in tabs)
        {
            tab.On = tab == next;
            if (_height == 0f)
                _height = tab.Height ?? 0f;
            if (Lift > 0f)
                tab.Height = _height + (tab == next ? Lift : 0f);
            if (tab != next)
                tab.Get<TabView>()?.Show(false);
        }
        next.Get<TabView>()?.Show(true);
        Changed?.Invoke();
        Object.GetAbove<IViewBase>()?.UpdateBindings();
        OnTabChangedHandler?.Invoke(next);
    }
}
