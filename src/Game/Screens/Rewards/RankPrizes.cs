using Drovane.Model.LiveOps;

namespace Drovane.Screens.Rewards;

/// <summary>What some neighbouring ranks win, for a board on which nobody stands yet.</summary>
public sealed class RankPrizes(int first, int last, string box)
{
    private const int Podium = 3;

    private List<RewardItemViewModel>? _rewards;

    public string Ranks => first == last ? $"{first}" : $"{first}–{last}";

    public string RankPalette => last <= Podium ? "gold" : "quietRibbon";

    /// <summary>Found when the row is first shown.</summary>
    public List<RewardItemViewModel> Rewards =>
        _rewards ??= S.PlayerModel.GachaModel.GetGachaRewards(box, GenerationType.Visualization).CreateSummaryViewModels();

    /// <param name="boxes">By rank.</param>
    public static List<RankPrizes> List(IReadOnlyList<string> boxes)
    {
        List<RankPrizes> rows = [];
        for (var (first, rank) = (1, 1); rank <= boxes.Count; rank++)
        {
            if (rank < boxes.Count && boxes[rank].Trim() == boxes[first - 1].Trim())
                continue;

            rows.Add(new(first, rank, boxes[first - 1].Trim()));
            first = rank + 1;
        }
        return rows;
    }
}
