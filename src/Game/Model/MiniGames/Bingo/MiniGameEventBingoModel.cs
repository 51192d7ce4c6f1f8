using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>A bingo card. Cells are counted row by row; lines are the rows, the columns, then the two diagonals.</summary>
public sealed class MiniGameEventBingoModel
{
    public const int DefaultGridSize = 4;

    private const int NoCard = -1;

    /// <summary>The cycle the card was drawn for; -1 without a card.</summary>
    [JsonProperty("BI"), AlwaysWrite] public int BingoEventId { get; set; } = NoCard;

    [JsonProperty("GS"), AlwaysWrite] public int GridSize { get; set; } = DefaultGridSize;

    [JsonProperty("CR")] public List<string?> CellRewards { get; set; } = [];

    /// <summary>Uncovered cells, in the order in which they were drawn.</summary>
    [JsonProperty("CC")] public List<int> ClaimedCellIndices { get; set; } = [];

    [JsonProperty("MR")] public List<string?> MajorRewards { get; set; } = [];

    /// <summary>Full lines whose reward waits to be claimed.</summary>
    [JsonProperty("AL")] public List<int> ArmedLineIndices { get; set; } = [];

    [JsonIgnore] public int TotalCells => GridSize * GridSize;

    [JsonIgnore] public int LineCount => 2 * GridSize + 2;

    [JsonIgnore] public int UnclaimedCount => TotalCells - ClaimedCellIndices.Count;

    // The card.

    public bool IsInitialized(int eventId) =>
        BingoEventId == eventId && CellRewards?.Count == TotalCells && MajorRewards?.Count == LineCount;

    /// <summary>Draws a card for a new cycle, or for one whose card is damaged.</summary>
    public void EnsureInitialized(int eventId, string? rewardsId)
    {
        if (IsInitialized(eventId))
            return;

        Reset();
        BingoEventId = eventId;
        for (var cell = 0; cell < TotalCells; cell++)
            CellRewards.Add(BingoHelper.GetRandomMinorReward(rewardsId));
        for (var line = 0; line < LineCount; line++)
            MajorRewards.Add(BingoHelper.GetRandomMajorReward(rewardsId));
    }

    public void Reset()
    {
        BingoEventId = NoCard;
        GridSize = DefaultGridSize;
        CellRewards = [];
        ClaimedCellIndices = [];
        MajorRewards = [];
        ArmedLineIndices = [];
    }

    // Cells.

    public bool IsClaimed(int cell) => ClaimedCellIndices.Contains(cell);

    public void ClaimCell(int cell)
    {
        if (!IsClaimed(cell))
            ClaimedCellIndices.Add(cell);
    }

    /// <summary>-1 when all are uncovered.</summary>
    public int PickRandomUnclaimedCell()
    {
        var covered = Enumerable.Range(0, TotalCells).Where(cell => !IsClaimed(cell)).ToList();
        return covered.Count == 0 ? -1 : covered[Rng.Range(0, covered.Count)];
    }

    // Lines.

    public IEnumerable<int> GetCellsForLine(int line)
    {
        if (line < 0 || line >= LineCount)
            return [];

        var (start, step) = line switch
        {
            _ when line < GridSize => (line * GridSize, 1),
            _ when line < 2 * GridSize => (line - GridSize, GridSize),
            _ when line == 2 * GridSize => (0, GridSize + 1),
            _ => (GridSize - 1, GridSize - 1),
        };
        return Enumerable.Range(0, GridSize).Select(i => start + i * step);
    }

    public bool IsLineArmed(int line) => ArmedLineIndices.Contains(line);

    public bool IsLineFullyClaimed(int line) => line >= 0 && line < LineCount && GetCellsForLine(line).All(IsClaimed);

    public string? GetMajorReward(int line) => MajorRewards.ElementAtOrDefault(line);

    /// <summary>Arms the lines that have become full and returns them, in rising order.</summary>
    public List<int> ArmCompletedLines()
    {
        var armed = Enumerable.Range(0, LineCount).Where(line => !IsLineArmed(line) && IsLineFullyClaimed(line)).ToList();
        ArmedLineIndices.AddRange(armed);
        return armed;
    }

    /// <summary>Covers the cells of a claimed line again, with new rewards under them and at its end.</summary>
    public void ResetLine(int line, string? rewardsId)
    {
        ArmedLineIndices.Remove(line);
        foreach (var cell in GetCellsForLine(line))
        {
            ClaimedCellIndices.Remove(cell);
            if (cell < CellRewards.Count)
                CellRewards[cell] = BingoHelper.GetRandomMinorReward(rewardsId);
        }

        if (line < MajorRewards.Count)
            MajorRewards[line] = BingoHelper.GetRandomMajorReward(rewardsId);
    }
}
