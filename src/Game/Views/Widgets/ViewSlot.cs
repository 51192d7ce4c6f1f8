namespace Drovane.Views;

/// <summary>Holds one view, whichever its item names.</summary>
public sealed class ViewSlot : Widget
{
    private SceneObject? _shown;
    private string? _name;
    private bool _isReady;

    [Authored("What is shown. It names its view as an item of a list names its pattern.")]
    public object? Item
    {
        get;
        set
        {
            field = value;
            if (_isReady)
                Show((value as IPatternedItem)?.OverrideTemplate);
        }
    }

    protected override void OnCreated() => _isReady = true;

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
