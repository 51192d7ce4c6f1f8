namespace Drovane.Views.Widgets;

/// <summary>Holds one view, whichever its item names.</summary>
public sealed class ViewSlot : Widget
{
    private SceneObject? _shown;
    private string? _name;

    [Authored("What is shown. It names its view as an item of a list names its pattern.")]
    public object? Item
    {
        get;
        set
        {
            field = value;
            if (Object is { IsTemplate: false })
                Show((value as IPatternedItem)?.OverrideTemplate);
        }
    }

    private void Show(string? name)
    {
        if (name != _name)
        {
            _shown?.Destroy();
            _shown = string.IsNullOrEmpty(name) ? null : Assets.Template(name)?.Copy(Object);
            _name = name;
        }
        _shown?.Get<Scope>()?.Show(Item);
    }
}
