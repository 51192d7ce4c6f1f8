namespace Drovane.Bench;

/// <summary>A room of 32 × 18 cells: its rim, and platforms inside.</summary>
internal static class RoomPlan
{
    public const int Width = 32;
    public const int Height = 18;

    private static readonly string[] Rows =
    [
        "################################",
        "#..............................#",
        "#..............................#",
        "#..............................#",
        "#.....######........######.....#",
        "#..............................#",
        "#..............................#",
        "#...........########...........#",
        "#..............................#",
        "#..............................#",
        "#.....######........######.....#",
        "#..............................#",
        "#..............................#",
        "#...........########...........#",
        "#..............................#",
        "#..............................#",
        "#....#######........#######....#",
        "################################",
    ];

    public static bool IsWall(int x, int y) => x < 0 || y < 0 || x >= Width || y >= Height || Rows[Height - 1 - y][x] == '#';

    /// <summary>The middles of all cells that are solid.</summary>
    public static IEnumerable<Vector2> Walls() =>
        from y in Enumerable.Range(0, Height)
        from x in Enumerable.Range(0, Width)
        where IsWall(x, y)
        select new Vector2(x + 0.5f, y + 0.5f);

    /// <summary>Some place in the air.</summary>
    public static Vector2 AnyPlace()
    {
        while (true)
        {
            var at = new Vector2(Rng.Range(1.5f, Width - 1.5f), Rng.Range(2f, Height - 3f));
            if (!IsWall((int)at.X, (int)at.Y) && !IsWall((int)at.X, (int)(at.Y + 1f)))
                return at;
        }
    }
}
