namespace Drovane.Model.Rewards;

/// <summary>What one opening of a box can give: chances by rarity and kind, least and greatest amounts.</summary>
public sealed partial class RewardGachaInfo(string? gachaBoxId)
{
    public sealed class MinMax
    {
        public int Min { get; set; }

        public int Max { get; set; }
    }

    /// <summary>Counts single heroes, pets and pieces of equipment as one kind each.</summary>
    [AlwaysWrite] public bool UseMergeTypes { get; set; } = true;

    public Dictionary<int, float> ChancesByRarity { get; set; } = [];

    public Dictionary<string, float> ChancesByType { get; set; } = [];

    public Dictionary<string, MinMax> MinMaxAmountByType { get; set; } = [];

    /// <summary>What the rows of the box gave since the last fold into the totals.</summary>
    public Dictionary<string, MinMax> TempMinMaxAountByType { get; set; } = [];

    public string? GachaBoxId { get; set; } = gachaBoxId;
}
