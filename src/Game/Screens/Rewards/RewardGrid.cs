namespace Drovane.Screens.Rewards;

/// <summary>How rewards fill a hall: in rows of like length, and the fewer, the larger.</summary>
public static class RewardGrid
{
    private const int MostColumns = 7;
    private const int MostCards = 5;
    private const float LargestScale = 1.5f;
    private const float CellWidth = 196f;
    private const float CellHeight = 220f;
    private const float CardWidth = 316f;
    private const float HallWidth = 1640f;
    private const float HallHeight = 720f;

    public static int Columns(int cells) => Math.Max(1, Divide(cells, Rows(cells)));

    /// <summary>Many keep their size and scroll.</summary>
    public static Vector2 Scale(int cells, float height = HallHeight) =>
        new(Math.Clamp(MathF.Min(HallWidth / (Columns(cells) * CellWidth), height / (Rows(cells) * CellHeight)), 1f, LargestScale));

    /// <summary>So few are shown as cards.</summary>
    public static bool AreFew(int rewards) => rewards <= MostCards;

    /// <summary>Cards lie in one row.</summary>
    public static Vector2 ScaleOfCards(int cards) => new(Math.Clamp(HallWidth / (cards * CardWidth), 1f, LargestScale));

    private static int Rows(int cells) => Math.Max(1, Divide(cells, MostColumns));

    private static int Divide(int cells, int by) => (cells + by - 1) / by;
}
