namespace Drovane.Views;

/// <summary>On the pattern of a list: gives every second row another ground.</summary>
public sealed class RepeaterItemBackgroundToggle : Component
{
    private (int Place, int First) _seen = (-1, -1);

    [Authored("Seen in the first row, the third and so on.")] public Widget? BackgroundOnEven { get; init; }
    [Authored("Seen in the rows between.")] public Widget? BackgroundOnOdd { get; init; }

    protected override void OnUpdate(float seconds)
    {
        // Rows change their items only when the list moves or is sorted anew.
        if (Object.Parent?.GetAbove<ItemList>() is not { } list || _seen == (Object.Index, list.First))
            return;

        _seen = (Object.Index, list.First);
        var isEven = list.IndexOf(list.ItemOf(Object)) % 2 == 0;
        if (BackgroundOnEven.Exists())
            BackgroundOnEven.Visible = isEven;
        if (BackgroundOnOdd.Exists())
            BackgroundOnOdd.Visible = !isEven;
    }
}
