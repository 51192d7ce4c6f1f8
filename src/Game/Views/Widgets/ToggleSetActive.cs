namespace Drovane.Views;

/// <summary>On a toggle: shows some objects while it is on, and others while it is off.</summary>
public sealed class ToggleSetActive : Component
{
    [Authored("Seen while it is on.")] public List<SceneObject> ShowObjectsWhenOn { get; init; } = [];
    [Authored("Seen while it is off.")] public List<SceneObject> HideObjectsWhenOn { get; init; } = [];

    protected override void OnEnabled()
    {
        var toggle = Require<Toggle>();
        toggle.Changed += Show;
        Show(toggle.On);
    }

    protected override void OnDisabled() => Require<Toggle>().Changed -= Show;

    private void Show(bool on)
    {
        foreach (var o in ShowObjectsWhenOn)
            o.Active = on;
        foreach (var o in HideObjectsWhenOn)
            o.Active = !on;
    }
}
