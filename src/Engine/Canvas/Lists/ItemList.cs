using System.Collections;

namespace Drovane.Engine;

/// <summary>An item that says itself which pattern shows it.</summary>
public interface IPatternedItem
{
    /// <summary>The name of a pattern; null leaves the choice to the item's class.</summary>
    string? OverrideTemplate { get; }
}

/// <summary>Shows one cell for each item of a sequence. Without a size of its own it is as long as its cells and does not scroll.</summary>
public sealed partial class ItemList : Scroll
{
    /// <summary>Up to here every item has a cell; beyond, only those near the window.</summary>
    private const int AllCellsUpTo = 200;

    /// <summary>The name of the pattern for items that are null. Without it their places stay empty.</summary>
    private const string NullPattern = "Nothing";

    private readonly List<object?> _items = [];
    private readonly List<object?> _itemsBefore = [];
    private bool _isStale;

    [Authored("Any sequence; a single value is a list of one, nothing hides the list.")]
    public object? Items
    {
        get;
        set
        {
            field = value;
            if (Object is { ActiveInScene: true })
                Refresh();
            else
                _isStale = true;
        }
    }

    [Authored("The cells to copy, one for each kind of item.", Patterns = true)]
    public List<SceneObject> Patterns { get; init; } = [];

    [Authored("Cells in a line. 0: as many as fit.")]
    public int Columns { get; set => Change(ref field, value); } = 1;

    [Authored("Space between cells.")]
    public float Space { get; set => Change(ref field, value); }

    [Authored("Space around all cells.")]
    public float Pad { get; set => Change(ref field, value); }

    [Authored("More space before the first line and behind the last one.")]
    public float Lead { get; set => Change(ref field, value); }

    [Authored("Where the cells stand when there is room left.")]
    public Align Align { get; set => Change(ref field, value); } = Align.Top;

    [Authored("The most items shown. 0: all.")]
    public int Max { get; set; }

    [Authored("For chats: follows new items while it stands at its end, and else keeps the rows in view in place.")]
    public bool KeepEnd { get; set; }

    [Authored("For many cells that are costly to make: those out of view follow a few a step.")]
    public bool Gradual { get; set; }

    /// <summary>The number of items shown.</summary>
    public int Count => _items.Count;

    /// <summary>The first item in view, or −1.</summary>
    public int First => ItemAt(At, 0);

    /// <summary>The last item in view, or −1.</summary>
    public int Last => ItemAt(At + Window, 1);

    /// <summary>A cell was given another item.</summary>
    public event Action<SceneObject>? Reused;

    /// <summary>A cell, new or used, has been given its item.</summary>
    public event Action<SceneObject, object?>? ItemPlaced;

    internal override bool IsHidden => Items is null;

    /// <summary>Reads the items again. An equal item keeps its cell, and the list its place.</summary>
    public void Refresh()
    {
        _isStale = false;
        RememberPlace();
        _itemsBefore.Clear();
        _itemsBefore.AddRange(_items);
        ReadItems();
        ChoosePatterns();
        FindPlaceAgain();
        MatchCells();
        FillView(all: true);
        MarkLayout();
    }

    /// <summary>Puts another item in the place of one, in the model's own list.</summary>
    public void ReplaceItem(object? before, object? after)
    {
        if (Items is not IList { IsReadOnly: false } list || list.IndexOf(before) is not (>= 0 and var index))
            return;

        list[index] = after;
        Refresh();
    }

    public override void Rewind()
    {
        base.Rewind();
        if (KeepEnd)
            Offset = 0f;
    }

    public int IndexOf(object? item) => _items.IndexOf(item);

    /// <summary>The cell of an item, or null when it has none because it is far from the window.</summary>
    public SceneObject? Cell(int index) => index >= 0 && index < _cells.Count ? _cells[index]?.Widget.Object : null;

    /// <summary>The item that a cell shows.</summary>
    public object? ItemOf(SceneObject cell) => _cells.Find(c => c?.Widget.Object == cell)?.Item;

    /// <summary>Moves until a point of the cell stands at a point of the window, both as shares from the beginning.</summary>
    public void ScrollTo(int index, float viewAt = 0.5f, float itemAt = 0.5f, float seconds = 0f)
    {
        if (index < 0 || index >= _items.Count)
            return;

        if (Canvas is { NeedsLayout: true })
            Ui.LayoutNow(this);
        var item = _items[index];
        Glide(() => GoalFor(PlaceOf(item, index), viewAt, itemAt), seconds);
        if (seconds > 0f || !HasGaps)
            return;

        // The lines on the way there were only guessed: measure those that came into view, then stand exactly.
        Ui.LayoutNow(this);
        Glide(() => GoalFor(index, viewAt, itemAt), 0f);
    }

    /// <summary>Keeps an item's cell at the edge of the window when it would leave it.</summary>
    public void Pin(object? item)
    {
        _pinned = item;
        FillView(all: false);
        MarkLayout();
    }

    protected override void OnEnabled()
    {
        if (_isStale)
            Refresh();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (HasGaps && !IsLong)
            FillMore();
    }

    private void ReadItems()
    {
        _items.Clear();
        switch (Items)
        {
            case null:
                break;
            case string or not IEnumerable:
                _items.Add(Items);
                break;
            case IEnumerable sequence:
                foreach (var item in sequence)
                {
                    if (Max > 0 && _items.Count == Max)
                        break;

                    _items.Add(item);
                }
                break;
        }
    }
}
