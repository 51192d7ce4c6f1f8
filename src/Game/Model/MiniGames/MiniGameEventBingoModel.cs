using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>A bingo card. Cells are counted row by row; lines are the rows, the columns, then the two diagonals.</summary>
public sealed class MiniGameEventBingoModel
{
    public const int DefaultGridSize = 4;

    /// <summary>The cycle the card was drawn for; -1 without a card.</summary>
    [JsonProperty("BI"), AlwaysWrite] public int BingoEventId { get; set; } = -1;

    [JsonProperty("GS"), AlwaysWrite] public int GridSize { get; set; } = DefaultGridSize;

    [JsonProperty("CR")] public List<string?> CellRewards { get; set; } = [];

    [JsonProperty("CC")] public List<int> ClaimedCellIndices { get; set; } = [];

    [JsonProperty("MR")] public List<string?> MajorRewards { get; set; } = [];

    /// <summary>Full lines whose reward waits to be claimed.</summary>
    [JsonProperty("AL")] public List<int> ArmedLineIndices { get; set; } = [];
}
