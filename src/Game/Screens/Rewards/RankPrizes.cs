using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Leagues;

namespace Drovane.Screens.Rewards;

/// <summary>What some neighbouring ranks win, for a board on which nobody stands yet.</summary>
public sealed class RankPrizes(int first, int last, string box) : IPatternedItem
{
    private const int Podium = 3;

    public string Ranks => first == last ? $"{first}" : $"{first}–{last}";

    public string RankPalette => last <= Podium ? "gold" : "quietRibbon";

    public string? Chest => S.GameData.GetGachaBoxChestInfo(box).Icon is null ? null : box;

    public List<RewardItemViewModel> Rewards => field ??= Chest is null ? LeaguePlayerViewModel.Preview(box).CreateSummaryViewModels() : [];

    public Sprite? ChestPicture => AssetRepositoryConverters.GetLargeIcon(S.GameData.GetGachaBoxChestInfo(box).Icon);

    /// <summary>What the chest holds for sure. The rest is up to chance.</summary>
    public List<RewardItemViewModel> InChest => field ??=
        [.. S.GameData.GetGachaBox(box).Where(static line => line is { Chance: 0, Weight: 0 })
            .Select(static line => new RewardItemModel(line.Item, line.Rarity, line.MinAmount))
            .Select(static item => RewardItemViewModelFactory.CreateSummaryViewModel(item))];

    /// <summary>A chest is shown large, with its contents beside it.</summary>
    public string? OverrideTemplate => Chest is null ? null : "ChestRow";

    public void OpenChest() => ShowContents(box, Ranks);

    /// <summary>What lies in a chest. Of what comes only by chance it says no more than its kind, and how likely it is.</summary>
    public static void ShowContents(string chest, string ranks)
    {
        var odds = new RewardGachaInfo(chest);
        var contents = S.PlayerModel.GachaModel.GetGachaRewards(chest, GenerationType.DropOdds, rewardGachaInfo: odds)!;
        contents.Rewards = [.. contents.Rewards.Where(static reward => reward.Id != nameof(CurrencyType.TowerPoints))
            .DistinctBy(reward => odds.GetMergedType(reward.Id))];
        foreach (var reward in contents.Rewards)
        {
            var kind = odds.GetMergedType(reward.Id);
            if (MathF.Round(100f * odds.GetChanceForType(kind)) is not (< 100f and var percent))
                continue;

            reward.Id = kind;
            var name = RewardItemViewModelFactory.CreateSummaryViewModel(reward).Name;
            reward.TooltipTextToAppend = $"{name} ({Texts.Get("Events.Wheel.Chance{Percent}", percent)})";
        }
        S.ViewManager.Open<Shop.ShopChestConfirmationView>(new Shop.ShopChestConfirmationViewModel(
            $"{Texts.Get("Popup.League.Rank")}: {ranks}", contents, S.GameData.GetGachaBoxChestInfo(chest).Icon));
    }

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
