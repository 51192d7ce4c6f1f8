using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>What some neighbouring ranks win, for a board on which nobody stands yet.</summary>
public sealed class RankPrizes(int first, int last, string box)
{
    private const int Podium = 3;

    public string Ranks => first == last ? $"{first}" : $"{first}–{last}";

    public string RankPalette => last <= Podium ? "gold" : "quietRibbon";

    /// <summary>Some of what a chest holds comes only by chance, so it is shown closed.</summary>
    public string? Chest => S.GameData.GetGachaBoxChestInfo(box).Icon is null ? null : box;

    public List<RewardItemViewModel> Rewards => field ??= Chest is null ? Preview.CreateSummaryViewModels() : [];

    private RewardListModel? Preview => S.PlayerModel.GachaModel.GetGachaRewards(box, GenerationType.Visualization);

    public void OpenChest() => S.ViewManager.Open<Shop.ShopChestConfirmationView>(new Shop.ShopChestConfirmationViewModel(
        $"{Texts.Get("Popup.League.Rank")}: {Ranks}", Preview, S.GameData.GetGachaBoxChestInfo(box).Icon));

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
