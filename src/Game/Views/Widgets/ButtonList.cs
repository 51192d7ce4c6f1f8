namespace Drovane.Views;

/// <summary>An entry of a list that reports its item when it is pressed.</summary>
public sealed class ButtonList : Button
{
    [Authored("Shows the item, if that is a text.")] public Label? Label { get; init; }
    [Authored("Says that the entry leads on to others.")] public Widget? Arrow { get; init; }

    public object? Item { get; private set; }

    public Action<object?>? ClickCallback { get; set; }

    public void SetItem(object? item)
    {
        Item = item;
        Label?.Text = item as string ?? "";
        ShowArrow(false);
    }

    public void ShowArrow(bool showArrow) => Arrow?.Visible = showArrow;

    public void OnButtonClick() => ClickCallback?.Invoke(Item);

    protected override void OnCreated()
    {
        base.OnCreated();
        Clicked += OnButtonClick;
    }
}
