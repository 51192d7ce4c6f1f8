namespace Drovane.Engine;

/// <summary>Places its children one after the other.</summary>
public abstract class Group : Widget
{
    [Authored("Space between the children.")] public float Space { get; set; }
    [Authored("Space between the edge and the children.")] public float Pad { get; set; }
    [Authored("Where the children stand when there is room left.")] public Align Align { get; set; }
}

/// <summary>From left to right.</summary>
public sealed class Row : Group;

/// <summary>From top to bottom.</summary>
public sealed class Column : Group;

/// <summary>In lines of equal cells.</summary>
public sealed class Grid : Group
{
    [Authored("Cells in a line. 0: as many as fit.")] public int Columns { get; set; }
    [Authored("Lines; the cells then go down first.")] public int Rows { get; set; }
    [Authored("Left out: an equal share of the width, or the widest child.")] public float? CellWidth { get; set; }
    [Authored("Left out: the highest child.")] public float? CellHeight { get; set; }
    [Authored("Where the first child stands.")] public Align Corner { get; set; } = Align.TopLeft;
}
