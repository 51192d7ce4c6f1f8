namespace Drovane.Views;

public sealed class SelectFromListViewModel(string titleId, IEnumerable<string> items) : ViewModelBase
{
    public SelectFromListViewModel(string titleId, string list, char delimiter) : this(titleId, list.Split(delimiter)) { }

    public string Title { get; } = Texts.Get(titleId);

    public string[] Items { get; } = [.. items];

    public IReadOnlyList<SelectFromListLine> Lines => field ??= [.. Items.Select(item => new SelectFromListLine(item, this))];
}

public sealed class SelectFromListLine(string text, SelectFromListViewModel list)
{
    public string Text => text;

    public void OnClick() => (list.View as SelectFromListView)?.Select(text);
}

/// <summary>Lets the player pick one of some texts.</summary>
public sealed class SelectFromListView : ViewBase<SelectFromListViewModel>
{
    /// <summary>Once it has closed; null if nothing was chosen.</summary>
    public string? Selected { get; private set; }

    public override void OnOpen()
    {
        base.OnOpen();
        Selected = null;
    }

    public void Select(string text)
    {
        Selected = text;
        Close();
    }
}
