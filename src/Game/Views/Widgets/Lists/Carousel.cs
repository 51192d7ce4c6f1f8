namespace Drovane.Views;

/// <summary>On a list that moves sideways: the chosen cell glides to the middle, and cells grow as they come near it.</summary>
public sealed class Carousel : Component
{
    private int _centred = -1;
    private float? _besideMiddle;
    private bool _hadFocus;

    [Authored("The cell that stands in the middle, counted from 0.")] public int Index { get; set; }
    [Authored("The size of the cell in the middle.")] public float MiddleScale { get; init; } = 1.1f;
    [Authored("The size of the others.")] public float SideScale { get; init; } = 0.8f;
    [Authored("How long it glides.")] public float Seconds { get; init; } = 0.25f;
    [Authored("Stands beside the first cell while that is chosen, and glides away with it.")] public Widget? Companion { get; init; }

    /// <summary>The list has other items: the chosen one stands in the middle at once.</summary>
    public void Jump() => _centred = -1;

    protected override void OnEnabled() => Jump();

    protected override void OnLateUpdate(float seconds)
    {
        var list = Require<ItemList>();
        if (list.Cell(0)?.Get<Widget>() is not { } first)
            return;

        if (_centred < 0)
            Ui.LayoutNow(list);
        // The first and the last cell reach the middle too.
        list.Lead = MathF.Max(0f, (list.Rect.Width - first.Rect.Width) / 2f - list.Pad);
        var hasFocus = Ui.Selected?.Object.IsBelow(list.Object) == true;
        if (_centred != Index || (_hadFocus && !hasFocus))
            list.ScrollTo(Index, seconds: _centred < 0 ? 0f : Seconds);
        (_centred, _hadFocus) = (Index, hasFocus);
        // Keys that come from elsewhere begin at the chosen cell, not at the nearest.
        if (!hasFocus)
            list.LastFocus = list.Cell(Index)?.Get<Widget>();
        Scale(list, first.Rect.Width + list.Space);
        if (Companion is null)
            return;

        _besideMiddle ??= Companion.X;
        Companion.X = _besideMiddle.Value + first.Object.Position.X - list.Area.Center.X;
    }

    private void Scale(ItemList list, float pitch)
    {
        var middle = list.Area.Center.X;
        for (var i = 0; i < list.Count; i++)
            if (list.Cell(i) is { } cell)
                cell.LocalScale = new(float.Lerp(MiddleScale, SideScale, MathF.Min(1f, MathF.Abs(cell.Position.X - middle) / pitch)));
    }
}
