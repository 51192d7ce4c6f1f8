namespace Drovane.Engine;

// Which cell shows which item.
public sealed partial class ItemList
{
    private readonly List<ListCell> _spare = [];
    private readonly List<ListCell> _loose = [];
    private readonly Dictionary<object, int> _homeless = [];

    /// <summary>For each item the number of the pattern that shows it, −1 if there is none.</summary>
    private readonly List<int> _chosen = [];

    private List<ListCell?> _cells = [];
    private List<ListCell?> _cellsBefore = [];
    private Widget? _holder;
    private object? _pinned;
    private int _missing;

    private bool IsLong => _items.Count > AllCellsUpTo && !FitsContent;

    /// <summary>Some items have no cell, at least for now.</summary>
    private bool HasGaps => _missing > 0;

    private Widget Holder
    {
        get
        {
            if (_holder is not null)
                return _holder;

            // The copy of a living list brings the cells of the original along.
            Content?.Object.Destroy();
            return Content = _holder = new SceneObject("Cells", Object).Add(new ListContent());
        }
    }

    // Items that were shown before keep their cells, wherever they stand now.
    private void MatchCells()
    {
        (_cells, _cellsBefore) = (_cellsBefore, _cells);
        _cells.Clear();
        for (var i = 0; i < _items.Count; i++)
            _cells.Add(null);
        for (var i = 0; i < _cellsBefore.Count; i++)
        {
            if (_cellsBefore[i] is not { } cell)
                continue;

            if (i < _items.Count && Equals(_items[i], cell.Item) && _chosen[i] == cell.Pattern)
                _cells[i] = cell;
            else
                _loose.Add(cell);
        }
        if (_loose.Count == 0)
            return;

        for (var i = _items.Count - 1; i >= 0; i--)
            if (_cells[i] is null && _items[i] is { } item)
                _homeless[item] = i;
        foreach (var cell in _loose)
        {
            if (cell.Item is not null && _homeless.Remove(cell.Item, out var index) && _chosen[index] == cell.Pattern)
                _cells[cell.Index = index] = cell;
            else
                _spare.Add(cell);
        }
        _loose.Clear();
        _homeless.Clear();
    }

    /// <summary>Gives a cell to each item near the window, and takes back those that are far.</summary>
    /// <param name="all">Shows the items again in cells that kept theirs.</param>
    private void FillView(bool all)
    {
        var holder = Holder;
        var (first, last) = Near();
        var pinned = _pinned is null ? -1 : IndexOf(_pinned);
        for (var i = 0; i < _cells.Count; i++)
        {
            if ((i >= first && i <= last) || i == pinned || _cells[i] is not { } far)
                continue;

            if (!IsLong)
            {
                Fill(i, holder, all);
                continue;
            }

            _spare.Add(far);
            _cells[i] = null;
        }
        for (var i = first; i <= last; i++)
            Fill(i, holder, all);
        if (pinned >= 0)
            Fill(pinned, holder, all);
        foreach (var cell in _spare)
            cell.Widget.Visible = false;
        SortCells(holder, pinned);
        CountMissing();
    }

    /// <summary>Makes the next few cells of those that were out of view.</summary>
    private void FillMore()
    {
        var holder = Holder;
        var left = CellsAStep;
        for (var i = 0; i < _cells.Count && left > 0; i++)
            if (_cells[i] is null && _chosen[i] >= 0)
            {
                Fill(i, holder, all: false);
                left--;
            }
        SortCells(holder, _pinned is null ? -1 : IndexOf(_pinned));
        CountMissing();
        MarkLayout();
    }

    private void CountMissing()
    {
        _missing = 0;
        for (var i = 0; i < _cells.Count; i++)
            if (_cells[i] is null && _chosen[i] >= 0)
                _missing++;
    }

    private void Fill(int index, Widget holder, bool all)
    {
        if (_cells[index] is { } cell)
        {
            if (all)
                cell.Scope?.Show(_items[index]);
            return;
        }

        var pattern = _chosen[index];
        if (pattern < 0)
            return;

        var spare = _spare.FindIndex(c => c.Pattern == pattern && c.Index == index);
        if (spare < 0)
            spare = _spare.FindIndex(c => c.Pattern == pattern);
        if (spare >= 0)
        {
            cell = _spare[spare];
            _spare.RemoveAt(spare);
        }
        else
        {
            var copy = Patterns[pattern].Copy(holder.Object);
            cell = new(copy.Widget ?? copy.Add(new Widget()), pattern, copy.Get<Scope>());
        }
        cell.Widget.Visible = true;
        (cell.Item, cell.Index, _cells[index]) = (_items[index], index, cell);
        cell.Scope?.Show(cell.Item);
        if (spare >= 0)
            Reused?.Invoke(cell.Widget.Object);
        ItemPlaced?.Invoke(cell.Widget.Object, cell.Item);
    }

    // Cells are drawn in the order of their items, the pinned one on top.
    private void SortCells(Widget holder, int pinned)
    {
        var place = 0;
        for (var i = 0; i < _cells.Count; i++)
            if (i != pinned && _cells[i] is { } cell)
                Put(cell, place++);
        if (pinned >= 0 && _cells[pinned] is { } top)
            Put(top, holder.Object.ChildList.Count - 1);

        void Put(ListCell cell, int at)
        {
            if (holder.Object.ChildList[at] != cell.Widget.Object)
                cell.Widget.Object.Index = at;
        }
    }

    private void ChoosePatterns()
    {
        _chosen.Clear();
        foreach (var item in _items)
            _chosen.Add(PatternFor(item));
    }

    // The one that the item names, else the one for its class, else the first.
    private int PatternFor(object? item)
    {
        var name = item is null ? NullPattern : (item as IPatternedItem)?.OverrideTemplate;
        for (var i = 0; i < Patterns.Count; i++)
            if (string.IsNullOrEmpty(name) ? Patterns[i].Get<Scope>()?.ModelClass?.IsInstanceOfType(item) ?? false
                : Patterns[i].Name == name)
                return i;

        return item is null ? -1 : Patterns.FindIndex(static pattern => pattern.Name != NullPattern);
    }

    /// <summary>A copy of a pattern and what it shows.</summary>
    private sealed class ListCell(Widget widget, int pattern, Scope? scope)
    {
        public Widget Widget { get; } = widget;
        public int Pattern { get; } = pattern;
        public Scope? Scope { get; } = scope;
        public object? Item { get; set; }
        public int Index { get; set; }
    }
}

/// <summary>Carries the cells of a list.</summary>
internal sealed class ListContent : Widget
{
    internal override bool CullsChildren => true;
}
