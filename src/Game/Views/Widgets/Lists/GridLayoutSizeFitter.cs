/*
 * Counts the active children at each update and, when the number has changed, copies the columns,
 * cell sizes and space of the matching option to the grid on the same object.
 */
namespace Drovane.Views;

/// <summary>Gives a grid other cells the more children it has. Options are listed by rising numbers.</summary>
public sealed class GridLayoutSizeFitter : Component
{
    [Authored("The last one that fits counts.")] public List<GridOption> Options { get; init; } = [];

    /// <summary>
    /// Starts at a count that can't occur, so the first update applies an option even to an empty
    /// grid.
    /// </summary>
    private int _lastAmount = -1;

    protected override void OnUpdate(float seconds)
    {
        var amount = Object.Children.Count(static child => child.ActiveInScene);
        if (amount == _lastAmount)
            return;

        _lastAmount = amount;
        // With options from 0, 5 and 10 children, 7 children get the one from 5. The list must
        // rise, because the last match wins, not the largest. If none fits, the grid keeps its
        // values.
        if (Options.FindLast(option => option.MinimumItems <= amount) is not { } chosen)
            return;

        var grid = Require<Grid>();
        grid.Columns = chosen.Columns;
        grid.CellWidth = chosen.CellWidth;
        grid.CellHeight = chosen.CellHeight;
        grid.Space = chosen.Space;
    }
}

public sealed class GridOption : Definition
{
    [Authored("From how many children on.")] public int MinimumItems { get; init; }
    [Authored("Cells in a line.")] public int Columns { get; init; } = 1;
    [Authored("Left out: an equal share of the width.")] public float? CellWidth { get; init; }
    [Authored("Left out: the highest child.")] public float? CellHeight { get; init; }
    [Authored("Space between the cells.")] public float Space { get; init; }
}
