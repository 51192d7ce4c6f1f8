namespace Drovane.Engine;

/// <summary>Cells side by side.</summary>
/// <param name="Slot">Room for each cell across the way of the list.</param>
internal readonly record struct ListLine(int First, int Count, float Start, float Length, float Slot)
{
    public int End => First + Count;
}

/// <summary>The lines of a list one after the other, found by place or by item.</summary>
internal sealed class ListLines
{
    private readonly List<ListLine> _lines = [];

    public int Count => _lines.Count;

    public ListLine this[int index] => _lines[index];

    public void Clear() => _lines.Clear();

    public void Add(in ListLine line) => _lines.Add(line);

    /// <summary>The number of the first line that ends behind a place.</summary>
    public int At(float place)
    {
        var (low, high) = (0, _lines.Count - 1);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (_lines[middle].Start + _lines[middle].Length > place)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }

    /// <summary>The line in which an item stands.</summary>
    public ListLine Of(int item)
    {
        var (low, high) = (0, _lines.Count - 1);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (item < _lines[middle].End)
                high = middle;
            else
                low = middle + 1;
        }
        return _lines[low];
    }
}
