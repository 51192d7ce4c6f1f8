using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Shop;

/// <summary>What one opening of a box can give, and how likely: by kind, by rarity and thing by thing.</summary>
public sealed class ShopGachaInfoViewModel : ViewModelBase
{
    private const float Percent = 100f;
    private const float RoundingSlack = 0.1f;
    private const float PageHeight = 680f;
    private const float HeadHeight = 88f;
    private const float LeastRowHeight = 62f;
    private const float MostRowHeight = 104f;
    private const ShopGachaInfoItemViewModel.ItemType DataRow = ShopGachaInfoItemViewModel.ItemType.Row;

    /// <summary>For testers: the box that was opened last.</summary>
    public ShopGachaInfoViewModel()
    {
        var odds = S.PlayerModel.GachaModel.DebugRewardGachaInfo ?? new(null);
        Title = "Last Gacha";
        Description = "This is the last gacha computed.\nThe gacha box id was: " + odds.GachaBoxId;
        RewardTableItems = CreateRewardTable(odds);
    }

    public ShopGachaInfoViewModel(ShopItemModel item) : this(ShopConverters.GetShopName(item.ShopItemData!) ?? "", item.ShopItemData!.Box)
    {
        if (item.ShopItemData is { PityPerPullNumPulls: >= 1 })
        {
            var pulls = new PityPullInfo(item, 0);
            (PityDescription, Picture) = ($"{pulls.PityPullText}: {pulls.PityPullRewardText}", pulls.NextReward?.BigIcon);
            return;
        }

        var card = new ShopItemViewModel(item, "");
        Picture = card.CustomPictureBg ?? card.FirstRewardItem;
        PityDescription = ShopConverters.GetSurePrize(item);
    }

    public ShopGachaInfoViewModel(string title, string boxId)
    {
        var texts = S.GameData.GetGachaBox(boxId).FirstOrDefault()?.GachaOddsInfo.Split(',') ?? [];
        Title = title;
        Picture = AssetRepositoryConverters.GetLargeIcon(S.GameData.GetGachaBoxChestInfo(boxId).Icon);
        Description = FindText(texts, "desc=") ?? Texts.Get("Popup.Shop.Odds.Once");
        Rules = FindText(texts, "rules=");

        var merged = new RewardGachaInfo(boxId);
        var rewards = Weigh(merged);
        RewardTableItems = CreateRewardTable(merged);
        RarityTableItems = CreateTable(FindText(texts, "rarityTitle="), MakeSureTotalChanceIs100Percent(GetRarityRows(rewards, merged)));
        if (boxId == "KeepsakeCarnivalBox")
            return;

        var single = new RewardGachaInfo(boxId) { UseMergeTypes = false };
        Weigh(single);
        ListMainTableItems = CreateTable(FindText(texts, "mainItemsListTitle="), MakeSureTotalChanceIs100Percent(GetMainRows(single)));
    }

    public string Title { get; }

    public Sprite? Picture { get; }

    public string? Description { get; }

    public string? Rules { get; }

    public string? PityDescription { get; }

    public List<ShopGachaInfoItemViewModel> RewardTableItems { get; }

    public List<ShopGachaInfoItemViewModel> RarityTableItems { get; } = [];

    public List<ShopGachaInfoItemViewModel> ListMainTableItems { get; } = [];

    public bool HasRarityTable => RarityTableItems.Count > 0;

    public IReadOnlyList<ShopGachaInfoItemViewModel> Lines =>
        field ??= Spread([.. RarityTableItems, .. RewardTableItems, .. ListMainTableItems]);

    // A few rows are high enough to fill the page.
    private static List<ShopGachaInfoItemViewModel> Spread(List<ShopGachaInfoItemViewModel> lines)
    {
        var rows = lines.FindAll(static line => line.ItemTypeRow == DataRow);
        var heads = (lines.Count - rows.Count) / 2 * HeadHeight;
        var height = Math.Clamp((PageHeight - heads) / Math.Max(1, rows.Count), LeastRowHeight, MostRowHeight);
        rows.ForEach(row => row.Height = height);
        return lines;
    }

    // Only what rounding lost is spread. A box with two prizes adds up to 200, and one that may be empty to less.
    private static List<ShopGachaInfoItemViewModel> MakeSureTotalChanceIs100Percent(List<ShopGachaInfoItemViewModel> rows)
    {
        var missing = Percent - rows.Sum(static row => row.ChanceToDrop);
        if (rows.Count >= 2 && Math.Abs(missing) < RoundingSlack)
            rows.ForEach(row => row.ChanceToDrop += missing / rows.Count);
        return rows;
    }

    private static string? FindText(string[] entries, string key) =>
        Array.Find(entries, entry => entry.StartsWith(key, StringComparison.Ordinal)) is { } entry ? Texts.Find(entry[key.Length..]) : null;

    private static List<RewardItemModel> Weigh(RewardGachaInfo odds)
    {
        var box = odds.GachaBoxId!;
        var rewards = S.PlayerModel.GachaModel.GetGachaRewards(box, GenerationType.DropOdds, ShopBuyCommand.GetRules(box), false, odds);

        // The amounts of the draw by weight are still apart from the totals.
        odds.AddMinMaxTempDataForSameIdItemCombination(guaranteedToGetBox: true);
        return rewards?.Rewards ?? [];
    }

    private static RewardItemViewModel Describe(string id) =>
        RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel(id, -1, 0));

    // All the shards of an outfit are one outfit.
    private static (int Least, int Most) GetAmounts(RewardGachaInfo odds, string id) => odds.MinMaxAmountByType.GetValueOrDefault(id) switch
    {
        null => (0, 0),
        var amounts when SkinsModel.GetInfoFromItemId(id) is ({ } wearer, { } skin)
            && amounts.Min >= SkinsModel.GetShardsNeeded(wearer, skin) => (1, 1),
        var amounts => (amounts.Min, amounts.Max),
    };

    // The poster's guest and the others are drawn apart, but both are a few pieces of one portrait.
    private static List<ShopGachaInfoItemViewModel> CreateRewardTable(RewardGachaInfo odds)
    {
        var rows = new List<ShopGachaInfoItemViewModel>();
        foreach (var (id, chance) in odds.ChancesByType)
        {
            var (reward, (least, most)) = (Describe(id), GetAmounts(odds, id));
            if (rows.Find(row => row.Name == reward.Name) is { } alike)
            {
                alike.ChanceToDrop = Math.Min(Percent, alike.ChanceToDrop + chance * Percent);
                alike.MinAmount = Math.Min(alike.MinAmount, least);
                alike.MaxAmount = Math.Max(alike.MaxAmount, most);
                continue;
            }
            rows.Add(new(DataRow, id, reward.RewardItemModel.Rarity)
            {
                Name = reward.Name,
                Icon = reward.Icon,
                Plate = reward.Plate,
                ChanceToDrop = chance * Percent,
                MinAmount = least,
                MaxAmount = most,
            });
        }
        return CreateTable(Texts.Get("Popup.Shop.GachaInfo.RewardTable"), rows, hasAmounts: true);
    }

    private static List<ShopGachaInfoItemViewModel> GetRarityRows(List<RewardItemModel> rewards, RewardGachaInfo odds) =>
    [
        .. rewards.Where(static reward => RewardGachaInfo.NeedToAddToRarityTable(reward.Id)).DistinctBy(static reward => reward.Rarity)
            .Select(reward => new ShopGachaInfoItemViewModel(DataRow, RewardIds.Equipment, reward.Rarity)
            {
                Name = RarityConverters.GetRarityText(reward.Rarity),
                Icon = EquipmentConverters.GetRarityIcon(reward.Rarity),
                ChanceToDrop = odds.GetChanceForRarity(reward.Rarity) * Percent,
            }),
    ];

    private static List<ShopGachaInfoItemViewModel> GetMainRows(RewardGachaInfo odds)
    {
        var rows = new List<ShopGachaInfoItemViewModel>();
        foreach (var (id, chance) in odds.ChancesByType.Where(static entry => RewardGachaInfo.IsMainItem(entry.Key)))
        {
            var outcomes = RewardGachaInfo.GenerateRewardList(new RewardItemModel(id, -1, 0)).Rewards;
            foreach (var outcome in outcomes)
            {
                var row = rows.Find(row => row.Id == outcome.Id);
                if (row is null && Describe(outcome.Id) is var reward)
                    rows.Add(row = new(DataRow, outcome.Id, -1) { Name = reward.Name, Icon = reward.Icon, Plate = reward.Plate });
                row.ChanceToDrop += chance * Percent / outcomes.Count;
            }
        }
        return rows;
    }

    private static List<ShopGachaInfoItemViewModel> CreateTable(string? title, IEnumerable<ShopGachaInfoItemViewModel> rows,
        bool hasAmounts = false)
    {
        var sorted = rows.OrderByDescending(static row => RewardGachaInfo.IsMainItem(row.Id)).ThenBy(static row => row.Rarity)
            .ThenByDescending(static row => row.ChanceToDrop).ToList();
        for (var i = 0; i < sorted.Count; i++)
            sorted[i].RowIndex = i;
        return sorted.Count == 0 ? [] :
        [
            new(ShopGachaInfoItemViewModel.ItemType.Title) { Title = title },
            new(ShopGachaInfoItemViewModel.ItemType.Legend) { HasAmountColumn = hasAmounts },
            .. sorted,
        ];
    }
}
