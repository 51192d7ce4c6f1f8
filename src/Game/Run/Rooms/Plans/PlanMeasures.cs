/*
 * Reads a PlanGrid and yields one sentence for each thing that makes the room unfair. FindFaults
 * first demands exactly one start on the floor, then FindWays fills _ways with links from each
 * standable cell to the cells a walk, jump or fall leads to. Reach searches these links from the
 * start and from the left end of each ground; FindLoneWays and FindWrongPlaces follow. _ways is
 * empty until FindWays has run, so whatever reads it must come after.
 */
namespace Drovane.Run.Rooms;

/// <summary>What makes a room fair, by measure: every place is reached by plain jumps, in more than one way, and left again.</summary>
internal sealed class PlanMeasures(PlanGrid grid)
{
    // The last line would lie behind the displays.
    private const int MostRows = 4;
    /// <summary>
    /// Counted in columns and used twice: for the length of a raised ground, and for how far apart
    /// the leftmost and rightmost take-off to a row must lie.
    /// </summary>
    private const int LeastWidth = 4;
    /// <summary>
    /// Open columns a level jump may cross, so it lands at most 5 columns away.
    /// </summary>
    private const int GapLevel = 4;
    /// <summary>
    /// Rising one row costs reach: the landing is at most 4 columns away.
    /// </summary>
    private const int GapUpwards = 3;
    private const float LeastDistance = 8f;
    private const int StartColumns = 6;

    private readonly Dictionary<(int Column, int Row), List<(int Column, int Row)>> _ways = [];

    /// <param name="waves">How many waves come. A fight has at least two.</param>
    public IEnumerable<string> FindFaults(int waves)
    {
        if (grid.Rows > MostRows)
            yield return $"only {MostRows} lines fit below the displays";
        var starts = grid.Letters.Where(l => l.Letter == 'S').ToList();
        if (starts is not [var start] || start.Row > 0 || start.Column >= StartColumns)
        {
            yield return "one S must stand on the floor at the left";
            yield break;
        }

        FindWays();
        var reached = Reach((start.Column, 0), _ways);
        foreach (var run in Grounds().Where(g => g.Row > 0 && g.To - g.From < LeastWidth))
            yield return $"the ground at {PlanGrid.Name(run.From, run.Row)} is narrower than {LeastWidth}";
        // Walks links neighbours on one ground, so its left end answers for the whole of it.
        foreach (var run in Grounds().Where(g => !reached.Contains((g.From, g.Row))))
            yield return $"nobody gets up to {PlanGrid.Name(run.From, run.Row)} with a plain jump";
        foreach (var stuck in Grounds().Where(g => !Reach((g.From, g.Row), _ways).Contains((start.Column, 0))))
            yield return $"nobody gets away from {PlanGrid.Name(stuck.From, stuck.Row)}";
        foreach (var fault in FindLoneWays().Concat(FindWrongPlaces(start.Column, waves)))
            yield return fault;
    }

    private IEnumerable<string> FindWrongPlaces(int start, int waves)
    {
        var doors = grid.Letters.Where(l => l.Letter == 'D').ToList();
        if (doors is not [var door] || !grid.IsStand(door.Column, door.Row))
            yield return "one D must stand on the ground";
        else if (!IsAir(door.Column - 1, door.Row) || !IsAir(door.Column, door.Row) || !IsAir(door.Column + 1, door.Row))
            yield return "something hangs over the door";
        var places = grid.Letters.Where(l => PlanGrid.IsPlace(l.Letter)).ToList();
        if (waves > 1 && places.Count is < 8 or > 14)
            yield return $"a fight has 8 to 14 places for staff, not {places.Count}";
        foreach (var twins in places.GroupBy(p => p.Letter).Where(g => g.Count() > 1))
            yield return $"there are two places {twins.Key}";
        foreach (var place in places)
            if (Vector2.Distance(PlanGrid.Foot(place.Column, place.Row), PlanGrid.Foot(start, 0)) < LeastDistance)
                yield return $"place {place.Letter} is within {LeastDistance} units of the start";
    }

    // Whoever waits at the only way up owns the place.
    private IEnumerable<string> FindLoneWays()
    {
        for (var row = 1; row <= grid.Rows; row++)
        {
            // Take-offs from any lower row count, also steam from two rows down. From columns 3
            // and 6 the spread is 3 and a fault; 3 and 7 pass.
            var ways = _ways.SelectMany(way => way.Value.Where(to => to.Row == row
                && way.Key.Row < row).Select(to => (From: way.Key.Column, To: to.Column))).ToList();
            if (ways.Count > 0 && ways.Max(w => w.From) - ways.Min(w => w.From) < LeastWidth)
                yield return $"there is only one way up to the height of {row * PlanGrid.RowHeight}";
        }
    }

    /// <summary>
    /// Cuts each row, with the floor as row 0, into runs of standable columns. To is the first
    /// column after the run, so To - From is its width.
    /// </summary>
    private IEnumerable<(int From, int To, int Row)> Grounds()
    {
        for (var row = 0; row <= grid.Rows; row++)
            for (var from = 0; from < PlanGrid.Columns; from++)
            {
                var to = from;
                while (to < PlanGrid.Columns && grid.IsStand(to, row))
                    to++;
                if (to == from)
                    continue;
                yield return (from, to, row);
                from = to;
            }
    }

    private void FindWays()
    {
        foreach (var (from, to, row) in Grounds())
            for (var column = from; column < to; column++)
                _ways[(column, row)] = [.. Walks(column, row).Concat(Jumps(column, row)).Concat(Falls(column, row)).Distinct()];
    }

    private IEnumerable<(int, int)> Walks(int column, int row)
    {
        foreach (var side in (int[])[-1, 1])
        {
            if (grid.IsStand(column + side, row))
                yield return (column + side, row);
            // Standing at column 5 with columns 6 to 9 open, gap 4 lands on column 10. A solid
            // cell ends the loop, as the jump must pass through each cell between.
            for (var gap = 1; gap <= GapLevel && IsOpen(column + side * gap, row); gap++)
                if (grid.IsStand(column + side * (gap + 1), row))
                    yield return (column + side * (gap + 1), row);
        }
    }

    // Up beside the edge of what is solid, or through what is not, and then in over it.
    private IEnumerable<(int, int)> Jumps(int column, int row)
    {
        // The ground under row + 1 is the cell at this row, so a solid one stops the head while a
        // plank lets it through.
        if (IsOpen(column, row) && grid.IsStand(column, row + 1))
            yield return (column, row + 1);
        // Steam carries twice as high.
        if (grid[column, row] == 'v' && IsOpen(column, row + 1))
            foreach (var to in Enumerable.Range(column - 1, 3).Where(to => grid.IsStand(to, row + 2)))
                yield return (to, row + 2);
        // Gap 0 rises in his own column and lands on the next one. Wider gaps need each column on
        // the way to pass IsWay and to have no wall one row higher.
        foreach (var side in (int[])[-1, 1])
            for (var gap = 0; gap <= GapUpwards && IsWay(column + side * gap, row) && !grid.IsWall(column + side * gap, row + 1); gap++)
                if (grid.IsStand(column + side * (gap + 1), row + 1))
                    yield return (column + side * (gap + 1), row + 1);
    }

    private IEnumerable<(int, int)> Falls(int column, int row)
    {
        foreach (var side in (int[])[-1, 0, 1])
        {
            var to = column + side;
            // Straight down leads only through a plank, thin ground or a shelf. Sideways, a cell
            // standable at this height belongs to Walks, not to a fall.
            if (grid.IsWall(to, row) || (side == 0 && grid[column, row - 1] is not ('-' or '~' or '_'))
                || (side != 0 && grid.IsStand(to, row)))
                continue;

            // The search ends at row 0, the floor; from row 0 itself it begins at -1 and yields
            // nothing.
            var below = row - 1;
            while (below > 0 && !grid.IsStand(to, below))
                below--;
            if (below >= 0)
                yield return (to, below);
        }
    }

    // A head passes.
    private bool IsOpen(int column, int row) => grid[column, row] is not ('#' or '=');

    // Through a hole as narrow as himself nobody jumps, however often he tries.
    private bool IsWay(int column, int row) => IsOpen(column, row) && (IsOpen(column - 1, row) || IsOpen(column + 1, row));

    private bool IsAir(int column, int row) => grid[column, row] == '.' || char.IsLetterOrDigit(grid[column, row]);

    /// <summary>
    /// Breadth first; Add is false for a cell already met, so circles end. Each cell met must have
    /// an entry in ways, or the lookup throws.
    /// </summary>
    private static HashSet<(int, int)> Reach((int, int) from, Dictionary<(int Column, int Row), List<(int Column, int Row)>> ways)
    {
        var reached = new HashSet<(int, int)> { from };
        var open = new Queue<(int, int)>(reached);
        while (open.TryDequeue(out var at))
            foreach (var next in ways[at])
                if (reached.Add(next))
                    open.Enqueue(next);
        return reached;
    }
}
