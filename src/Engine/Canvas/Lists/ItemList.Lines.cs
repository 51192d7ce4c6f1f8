/*
 * Splits the items into lines along the list's direction, places their cells on them and decides
 * which items need a cell. Measure and ArrangeChildren both run Build, which fills _lines;
 * scrolling, pinning and item lookups read those lines until the next Build. Lengths come from
 * cells where there are any and are guessed elsewhere, so lines can shift once more cells exist.
 * _anchor and _wasAtEnd, taken before a rebuild, tell ArrangeChildren how to keep the view steady
 * through such shifts.
 */
namespace Drovane.Engine;

// Where the cells stand. "Along" is the direction in which the list moves.
public sealed partial class ItemList
{
    /// <summary>
    /// Serves as the length of an item when no cell has been measured yet, and also as the margin
    /// around the window in Near.
    /// </summary>
    private const float GuessedLength = 100f;
    private const int FirstCells = 20;
    private const int FirstGradualCells = 6;
    private const int CellsAStep = 3;

    private static readonly (int, float) NoAnchor = (-1, 0f);

    private readonly ListLines _lines = new();
    /// <summary>
    /// Indexed like _items, with NaN for an item not measured yet. A length outlives its cell, so a
    /// line keeps its size after its cells are taken back.
    /// </summary>
    private readonly List<float> _lengths = [];
    private readonly List<(int Pattern, float Length)> _guesses = [];
    /// <summary>
    /// An item and the distance from At to the start of its line. A line at 480 with At at 500
    /// gives −20; if it later starts at 530, the list moves to 550.
    /// </summary>
    private (int Index, float Distance) _anchor = NoAnchor;
    private bool _wasAtEnd = true;

    /// <summary>Its size along the way comes from its cells: then all of them are shown.</summary>
    private bool FitsContent => Across ? Width is null && (Left ?? Inset) is null | (Right ?? Inset) is null
        : Height is null && (Top ?? Inset) is null | (Bottom ?? Inset) is null;

    public override Vector2 Measure(float width = float.PositiveInfinity)
    {
        if (_isStale && Object is { IsTemplate: false })
            Refresh();
        var beside = Across ? Height ?? float.PositiveInfinity : width;
        var length = Build(beside);
        var widest = float.IsFinite(beside) ? beside : Beside() + 2f * Pad;
        return Across ? new(length, widest) : new(widest, length);
    }

    internal override void ArrangeChildren()
    {
        if (_items.Count == 0)
        {
            // Else the bar of what was shown before would stay.
            SetLength(0f);
            return;
        }

        // Must come before Build, which clears the lines that AnchorAt reads. An anchor already
        // set by FindPlaceAgain takes precedence.
        var keeps = _anchor.Index < 0 && HasGaps ? AnchorAt(At) : _anchor;
        var length = Build(Across ? Rect.Height : Rect.Width);
        SetLength(length, KeepEnd && _wasAtEnd ? length - Window : keeps.Index >= 0 ? _lines.Of(keeps.Index).Start - keeps.Distance : null);
        _anchor = NoAnchor;

        var holder = Holder;
        var size = Across ? new Vector2(length, Rect.Height) : new(Rect.Width, length);
        holder.Arrange(size, Corner(size));
        // Only lines shorter than the window leave room. The vertical share is turned round
        // because Y grows upwards while lines count down from the top.
        var room = MathF.Max(0f, Window - length) * (Across ? Align.Share().X : 1f - Align.Share().Y);
        for (var i = 0; i < _lines.Count; i++)
            ArrangeLine(_lines[i], holder.Rect, room);
        PlacePinned();
        // SetLength may have moved the view and measured lengths may have replaced guesses, so
        // items without cells can now be in sight.
        if (HasGaps && LacksCells())
            Ui.LayoutAgain(this);
    }

    /// <summary>Makes the cells that the last layout found missing.</summary>
    internal void FillGaps() => FillView(all: false);

    private protected override void Follow()
    {
        base.Follow();
        // Whoever has moved away from the end is not taken back there.
        _wasAtEnd = KeepEnd && At >= Range - 1f;
        // The pinned cell's place depends on At, so it is worked out again whenever the list
        // moves.
        PlacePinned();
        if (!HasGaps || !LacksCells())
            return;

        FillView(all: false);
        MarkLayout();
    }

    private float GoalFor(int index, float viewAt, float itemAt)
    {
        // Needs built lines. With a line at 600 of length 100, a window of 400 and both shares
        // 0.5, the goal is 600 + 50 − 200 = 450.
        var line = _lines.Of(index);
        return line.Start + itemAt * line.Length - viewAt * Window;
    }

    // Others may come in before it while the list is on its way there.
    private int PlaceOf(object? item, int index) =>
        (index >= _items.Count || !Equals(_items[index], item)) && IndexOf(item) is >= 0 and var place ? place : index;

    // Returns the length of all lines.
    private float Build(float beside)
    {
        _lines.Clear();
        while (_lengths.Count < _items.Count)
            _lengths.Add(float.NaN);
        var inside = beside - 2f * Pad;
        var columns = ColumnsIn(inside);
        var at = Pad + Lead;
        for (var first = 0; first < _items.Count;)
        {
            var count = 1;
            // A full-row item stands alone: it takes no neighbours and ends the line before it.
            if (!IsFullRow(first))
                while (count < columns && first + count < _items.Count && !IsFullRow(first + count))
                    count++;
            // With 320 inside, three columns and a Space of 10, each slot is (320 − 20) / 3 = 100.
            var slot = IsFullRow(first) || !float.IsFinite(inside) ? inside : (inside - Space * (columns - 1)) / columns;
            var length = LineLength(first, count, slot);
            _lines.Add(new(first, count, at, length, slot));
            at += length + Space;
            first += count;
        }
        // The last line added a Space with nothing behind it, so that is taken off. Two lines of
        // 50 with Pad 10, Space 5 and no Lead start at 10 and 65, and give 120 − 5 + 10 = 125.
        return at - (_lines.Count > 0 ? Space : 0f) + Pad + Lead;
    }

    private int ColumnsIn(float inside)
    {
        if (Columns > 0 || !float.IsFinite(inside) || _cells.Find(c => c is not null && !c.Widget.FullRow) is not { } cell)
            return Math.Max(1, Columns);

        var size = cell.Widget.OwnSize(float.PositiveInfinity);
        // The 0.01 keeps rounding from losing a column that fits exactly: 320 inside with cells of
        // 100 and a Space of 10 gives 330.01 / 110, so 3.
        return Math.Max(1, (int)((inside + Space + 0.01f) / MathF.Max(1f, (Across ? size.Y : size.X) + Space)));
    }

    private bool IsFullRow(int index) => _chosen[index] >= 0 && Patterns[_chosen[index]].Widget is { FullRow: true };

    private float LineLength(int first, int count, float slot)
    {
        var longest = 0f;
        for (var i = first; i < first + count; i++)
        {
            // Existing cells are measured on each build, so a cell whose size changed corrects its
            // line.
            if (_cells[i] is { } cell)
                Learn(i, Across ? cell.Widget.OwnSize(float.PositiveInfinity).X : cell.Widget.OwnSize(slot).Y);
            longest = MathF.Max(longest, float.IsNaN(_lengths[i]) ? Guess(i) : _lengths[i]);
        }
        return longest;
    }

    private void Learn(int index, float length)
    {
        _lengths[index] = length;
        // The first measured length of a pattern stays its guess; later ones don't replace it, not
        // even after a refresh.
        var known = _guesses.FindIndex(g => g.Pattern == _chosen[index]);
        if (known < 0)
            _guesses.Add((_chosen[index], length));
    }

    // As long as the first one that looked like it.
    private float Guess(int index)
    {
        // An item without a pattern never gets a cell to measure, so it takes the first length
        // known at all.
        foreach (var known in _guesses)
            if (known.Pattern == _chosen[index] || _chosen[index] < 0)
                return known.Length;

        return GuessedLength;
    }

    private void ArrangeLine(in ListLine line, in Box inside, float room)
    {
        // A full line stands in the middle of the list; the last one begins below its first cell.
        var own = _cells[line.First]?.Widget is { } first ? (Across ? first.Height : first.Width) ?? line.Slot : line.Slot;
        var columns = ColumnsIn((Across ? inside.Height : inside.Width) - 2f * Pad);
        // Under a heading even a few cells begin where it does.
        var most = IsFullRow(0) ? columns : Math.Min(_items.Count, columns);
        // Counts the columns of a full line even if this one has fewer cells. Five cells of 100 in
        // three columns with a Space of 10 give 320 for both lines, so both start at the same
        // left.
        var whole = (line.Count == 1 && most == 1) || IsFullRow(line.First) ? own : most * own + (most - 1) * Space;
        var left = Pad + ((Across ? inside.Height : inside.Width) - 2f * Pad - whole) * (Across ? 1f - Align.Share().Y : Align.Share().X);
        for (var i = 0; i < line.Count; i++)
        {
            if (_cells[line.First + i]?.Widget is not { } cell)
                continue;

            var beside = left + i * (own + Space);
            var slot = Across
                ? new Box(inside.Left + line.Start + room, inside.Top - beside - own, inside.Left + line.Start + room + line.Length,
                    inside.Top - beside)
                : new Box(inside.Left + beside, inside.Top - line.Start - room - line.Length, inside.Left + beside + own,
                    inside.Top - line.Start - room);
            cell.PlaceIn(slot, Align.Middle, cell.Width is null, cell.Height is null);
        }
    }

    private void PlacePinned()
    {
        if (_pinned is null || IndexOf(_pinned) is not (>= 0 and var index) || _cells[index]?.Widget is not { } cell || _lines.Count == 0)
            return;

        var line = _lines.Of(index);
        // With At 500, a window of 400 and a line of 50, the start is held between 500 and 850.
        // The inner Max matters for a line longer than the window, as Clamp throws when its upper
        // bound is below the lower.
        var shown = Math.Clamp(line.Start, At, MathF.Max(At, At + Window - line.Length));
        var by = shown - line.Start;
        var holder = Content!.Rect;
        var place = Across
            ? cell.Place with { X = holder.Left + line.Start + by + cell.Pivot.X * cell.Rect.Width }
            : cell.Place with { Y = holder.Top - line.Start - by - (1f - cell.Pivot.Y) * cell.Rect.Height };
        cell.MoveTo(place);
    }

    private float Beside()
    {
        var widest = 0f;
        foreach (var cell in _cells)
            if (cell is not null)
                widest = MathF.Max(widest, Across ? cell.Widget.OwnSize(float.PositiveInfinity).Y
                    : cell.Widget.OwnSize(float.PositiveInfinity).X);
        var columns = Math.Min(Math.Max(1, Columns), Math.Max(1, _items.Count));
        return columns * widest + (columns - 1) * Space;
    }

    // What must have a cell now: what is seen and some way around it.
    private (int First, int Last) Near()
    {
        if (!IsLong && !Gradual)
            return (0, _items.Count - 1);

        // What is seen of it only the one around it knows.
        if (FitsContent)
            return (0, Math.Min(_items.Count, FirstCells) - 1);

        if (_lines.Count == 0)
        {
            var most = Math.Min(_items.Count, Gradual ? FirstGradualCells : FirstCells);
            return KeepEnd && _wasAtEnd ? (_items.Count - most, _items.Count - 1) : (0, most - 1);
        }

        // A window of 400 gets 300 on either side. A gradual list that is not long needs no
        // margin, because FillMore makes the rest step by step.
        var margin = !Gradual ? Window / 2f + GuessedLength : IsLong ? GuessedLength : 0f;
        return (_lines[_lines.At(At - margin)].First, Math.Min(_items.Count, _lines[_lines.At(At + Window + margin)].End) - 1);
    }

    private bool LacksCells()
    {
        // Items without a pattern are not counted below, since Fill makes no cell for them and
        // another layout would change nothing.
        if (FitsContent)
            return false;

        // The lines of a list that has become shorter stand until the next layout.
        for (var line = _lines.At(At); line < _lines.Count && _lines[line].Start < At + Window; line++)
            for (var i = _lines[line].First; i < Math.Min(_lines[line].End, _cells.Count); i++)
                if (_cells[i] is null && _chosen[i] >= 0)
                    return true;

        return false;
    }

    private int ItemAt(float at, int end)
    {
        if (_lines.Count == 0 || _items.Count == 0)
            return -1;

        // The small shift keeps a line that only touches the window's edge from counting as in
        // view.
        var line = _lines[_lines.At(end == 0 ? at + 0.01f : at - 0.01f)];
        return end == 0 ? line.First : line.End - 1;
    }

    private (int Index, float Distance) AnchorAt(float at)
    {
        if (_lines.Count == 0)
            return NoAnchor;

        // The old lines may reach past the end of a list that has become shorter, hence the limit
        // on the index.
        var line = _lines[_lines.At(at)];
        return (Math.Min(line.First, _items.Count - 1), line.Start - at);
    }

    private void RememberPlace()
    {
        // Indexes may stand for other items after a refresh. _lines stays, because FindPlaceAgain
        // still needs the old lines.
        _lengths.Clear();
        _wasAtEnd = KeepEnd && At >= Range - 1f;
        _anchor = NoAnchor;
    }

    // The first row in view that is still there keeps its place.
    private void FindPlaceAgain()
    {
        if (!KeepEnd || _wasAtEnd || _lines.Count == 0)
            return;

        for (var i = _lines.At(At); i < _lines.Count && _lines[i].Start < At + Window; i++)
            if (_lines[i].First < _itemsBefore.Count && IndexOf(_itemsBefore[_lines[i].First]) is >= 0 and var index)
            {
                // The lines still describe _itemsBefore, while the index is already that of the
                // new list.
                _anchor = (index, _lines[i].Start - At);
                return;
            }
    }
}
