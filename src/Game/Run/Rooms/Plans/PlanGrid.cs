namespace Drovane.Run.Rooms;

/// <summary>The letters of a room plan by column and row, from the lower left. Beyond the sides and below is wall, above is air.</summary>
internal sealed class PlanGrid
{
    public const int Columns = 30;
    public const int RowHeight = 3;
    public const int FloorY = -7;

    private const string Grounds = ".#=-~_()";
    private const char Shelf = '_';
    private const char Air = '.';
    private const char Wall = '#';
    private const float PlankHeight = 0.5f;
    private const float BodyHeight = 1.4f;

    private readonly string[] _rows;

    public PlanGrid(string text)
    {
        _rows = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Array.Reverse(_rows);
        for (var row = 0; row < _rows.Length; row++)
            if (_rows[row].Length != Columns)
                throw new FormatException($"a line of a room has {Columns} letters, this one {_rows[row].Length}: {_rows[row]}");
        if (text.FirstOrDefault(c => !char.IsWhiteSpace(c) && !char.IsLetterOrDigit(c) && !Grounds.Contains(c)) is not '\0' and var strange)
            throw new FormatException($"the letter '{strange}' means nothing in a room");
    }

    public int Rows => _rows.Length;

    /// <summary>Everything but ground and air.</summary>
    public IEnumerable<(char Letter, int Column, int Row)> Letters =>
        from row in Enumerable.Range(0, Rows)
        from column in Enumerable.Range(0, Columns)
        where char.IsLetterOrDigit(this[column, row])
        select (this[column, row], column, row);

    public char this[int column, int row] => column is < 0 or >= Columns || row < 0 ? Wall : row >= Rows ? Air : _rows[row][column];

    public static bool IsPlace(char letter) => letter is (>= '1' and <= '9') or (>= 'A' and <= 'F' and not 'D');

    /// <summary>The middle of the lower edge of a letter.</summary>
    public static Vector2 Foot(int column, int row) => new(column + 0.5f - Columns / 2f, FloorY + row * RowHeight);

    /// <summary>A letter as a maker of rooms would look for it.</summary>
    public static string Name(int column, int row) => $"column {column + 1}, height {row * RowHeight}";

    public bool IsWall(int column, int row) => this[column, row] == Wall;

    /// <summary>Whether one can stand in this letter.</summary>
    public bool IsStand(int column, int row) => !IsWall(column, row) && this[column, row - 1] is Wall or '=' or '-' or '~' or Shelf;

    /// <summary>What one stands on there slides away with some later wave.</summary>
    public bool IsOnShelf(int column, int row) => this[column, row - 1] == Shelf;

    /// <summary>Where the middle of a body is: upright on the ground, or halfway up in the air.</summary>
    /// <param name="height">Of the body, if it is taller than the hero's.</param>
    public Vector2 PlaceAt(int column, int row, float height = 0f) =>
        Foot(column, row) + new Vector2(0f, IsStand(column, row) ? MathF.Max(height, BodyHeight) / 2f : RowHeight / 2f);

    /// <summary>All ledges of that letter; a plank is thinner.</summary>
    public IEnumerable<Box> Ledges(char letter)
    {
        var height = letter == '=' ? 1f : PlankHeight;
        for (var row = 0; row < Rows; row++)
            foreach (var (from, to) in Runs(column => this[column, row] == letter))
            {
                var top = FloorY + (row + 1) * RowHeight;
                yield return new(from - Columns / 2f, top - height, to - Columns / 2f, top);
            }
    }

    /// <summary>The upper edges of all belts of that letter. They go on below whoever stands on them.</summary>
    public IEnumerable<Box> Belts(char letter)
    {
        for (var row = 0; row < Rows; row++)
            foreach (var (from, to) in Runs(column => this[column, row] == letter
                || (char.IsLetterOrDigit(this[column, row]) && IsBelted(column, row, letter))))
                yield return new(from - Columns / 2f, FloorY + row * RowHeight, to - Columns / 2f, FloorY + row * RowHeight);
    }

    /// <summary>All walls as upright boxes, none of which lies on top of another.</summary>
    public IEnumerable<Box> Walls()
    {
        for (var bottom = 0; bottom < Rows; bottom++)
            for (var top = bottom + 1; top <= Rows; top++)
                foreach (var (from, to) in Runs(column => IsColumn(column, bottom, top)))
                    yield return new(from - Columns / 2f, FloorY + bottom * RowHeight, to - Columns / 2f, FloorY + top * RowHeight);
    }

    private bool IsBelted(int column, int row, char letter)
    {
        var (left, right) = (column, column);
        while (char.IsLetterOrDigit(this[left, row]))
            left--;
        while (char.IsLetterOrDigit(this[right, row]))
            right++;
        return this[left, row] == letter && this[right, row] == letter;
    }

    private bool IsColumn(int column, int bottom, int top)
    {
        for (var row = bottom; row < top; row++)
            if (!IsWall(column, row))
                return false;

        return !IsWall(column, top) && (bottom == 0 || !IsWall(column, bottom - 1));
    }

    private static IEnumerable<(int From, int To)> Runs(Func<int, bool> isIn)
    {
        for (var from = 0; from < Columns; from++)
        {
            if (!isIn(from))
                continue;

            var to = from + 1;
            while (to < Columns && isIn(to))
                to++;
            yield return (from, to);
            from = to;
        }
    }
}
