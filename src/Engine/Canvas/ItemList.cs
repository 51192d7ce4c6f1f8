namespace Drovane.Engine;

/// <summary>Shows one cell for each item of a sequence. Cells are kept while their item stays, and reused.</summary>
public class ItemList : Scroll
{
    [Authored("Any sequence; a single value is a list of one, nothing hides the list.")] public object? Items { get; set; }
    [Authored("The cells to copy, one for each kind of item.")] public List<SceneObject> Patterns { get; init; } = [];
    [Authored("Cells in a line. 0: as many as fit.")] public int Columns { get; set; } = 1;
    [Authored("Space between cells.")] public float Space { get; set; }
    [Authored("Space before the first and after the last line.")] public float Pad { get; set; }
    [Authored("The most items shown. 0: all.")] public int Max { get; set; }
    [Authored("Stays at its end when items come, and keeps the rows in view in place: for chats.")] public bool KeepEnd { get; set; }

    /// <summary>The first item in view, or −1.</summary>
    public int First => -1;

    /// <summary>The last item in view, or −1.</summary>
    public int Last => -1;

    /// <summary>A cell was given another item.</summary>
    public event Action<SceneObject>? Reused { add { } remove { } }

    /// <summary>Reads the items again.</summary>
    public void Refresh() { }

    public int IndexOf(object? item) => -1;

    /// <summary>The cell of an item, or null when it is off screen.</summary>
    public SceneObject? Cell(int index) => null;

    /// <summary>Moves until a point of the cell stands at a point of the window, both as shares from the beginning.</summary>
    public void ScrollTo(int index, float viewAt = 0.5f, float itemAt = 0.5f, float seconds = 0f) { }

    /// <summary>Keeps an item's cell in view at the edge when it is scrolled out.</summary>
    public void Pin(object? item) { }
}
