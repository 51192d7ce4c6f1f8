using Drovane.Model.MiniGames;

namespace Drovane.Screens.MiniGames;

/// <summary>The card as it is drawn: cells row by row, and the prizes of rows, columns and diagonals.</summary>
public sealed class BingoBoard : Widget
{
    private const int NumbersInColumn = 15;

    private readonly List<BingoCell> _cells = [];
    private readonly List<BingoMajorRewardSlot> _slots = [];

    public IReadOnlyList<BingoCell> Cells => Find(_cells);

    private List<BingoMajorRewardSlot> Slots => Find(_slots);

    private static MiniGameEventBingoModel Card => S.PlayerModel.LiveOpsModel.MiniGameEventModel!.BingoModel;

    /// <summary>What is called for a cell. Each column has numbers of its own, and each cycle others.</summary>
    public static int GetNumber(int cell)
    {
        var (row, column) = Math.DivRem(cell, Card.GridSize);
        // Steps of four through fifteen numbers never meet within a column.
        return column * NumbersInColumn + 1 + (row * 4 + Math.Max(0, Card.BingoEventId) * 7 + column * 3) % NumbersInColumn;
    }

    public static string GetPalette(int cell) => $"ball{cell % Card.GridSize}";

    public void Refresh()
    {
        for (var i = 0; i < Cells.Count; i++)
        {
            Cells[i].Number!.Text = $"{GetNumber(i)}";
            Cells[i].SetReward(Card.CellRewards.ElementAtOrDefault(i));
            Cells[i].SetClaimed(Card.IsClaimed(i));
            Cells[i].SetHighlighted(false);
        }
        for (var i = 0; i < Slots.Count; i++)
            Slots[i].SetReward(Card.GetMajorReward(i));
    }

    public void HighlightCells(IEnumerable<int> cells, bool on)
    {
        foreach (var cell in cells)
            Cells[cell].SetHighlighted(on);
    }

    /// <summary>Turns the cells over, one after the other.</summary>
    /// <returns>The seconds that takes.</returns>
    public float CoverCells(IReadOnlyList<int> cells, float seconds, float stagger)
    {
        for (var i = 0; i < cells.Count; i++)
            Cells[cells[i]].Cover(seconds, i * stagger);
        return cells.Count * stagger + seconds;
    }

    public void PlayMajorRewardAnimations(IEnumerable<int> lines)
    {
        foreach (var line in lines)
            Slots[line].PlayShowAnimation();
    }

    private List<T> Find<T>(List<T> parts) where T : Component
    {
        if (parts.Count == 0)
            Object.GetAllBelow(parts, inactive: true);
        return parts;
    }
}
