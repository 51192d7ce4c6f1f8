namespace Drovane.DebugTools;

/// <summary>One page of the debug menu at a time: a folder, a text, or the parameters of an entry.</summary>
public sealed class DebugMenuViewModel : ViewModelBase
{
    private DebugMenuItem _page = null!;

    public DebugMenuViewModel() => Show(DebugMenuItem.BuildTree(typeof(DebugMenu).Assembly.GetExportedTypes()));

    public string Title => _page.Parent is null ? "Debug menu" : _page.Path.Replace("/", " > ");

    public bool CanGoBack => _page.Parent is not null;

    public List<Entry> Entries { get; private set; } = [];

    public List<string> Parameters { get; private set; } = [];

    public string Text => _page.IsText ? _page.ReadText().Replace("\t", "     ") : "";

    public string Name => _page.Name;

    public void GoBack()
    {
        if (_page.Parent is { } parent)
            Show(parent);
        else
            View?.Close();
    }

    public void RunWith(List<string> inputs) => Run(_page, inputs);

    private void Show(DebugMenuItem page)
    {
        _page = page;
        Entries = page.IsFolder ? page.ListChildren().ConvertAll(item => new Entry(item, this)) : [];
        Parameters = [.. page.Parameters.Select(parameter => parameter.Name!)];
        View?.UpdateBindings();
    }

    private void Run(DebugMenuItem item, List<string> inputs)
    {
        // Before the menu closes, so that whoever mistyped can mend it.
        var run = item.Prepare(inputs);
        // First, or what the entry opens would lie under the menu.
        if (item.Attribute.AutoClose)
            View?.Close();
        run();
        UiBinder.UpdateAllBinders();
        if (item.Attribute.AutoHierarchyGoUp && item.Parent?.Parent is { } above)
            Show(above);
    }

    public sealed class Entry(DebugMenuItem item, DebugMenuViewModel menu)
    {
        public string Label => item.Label;

        public bool IsFolder => item.IsFolder;

        public void Press()
        {
            if (item.IsFolder || item.IsText || item.Parameters.Count > 0)
                menu.Show(item);
            else
                menu.Run(item, []);
        }
    }
}
