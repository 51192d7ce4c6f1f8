using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Buys an item of the shop and opens what is inside. Real money has been paid before.</summary>
/// <param name="shopItemId">The item.</param>
/// <param name="transactionId">The store's number of the payment.</param>
public sealed class ShopBuyCommand(string shopItemId, string? transactionId = null) : IModelCommand
{
    private const string Pity = "Pity";
    private const string Bonus = "Bonus";

    public string ShopItemId { get; } = shopItemId;

    public string? TransactionId { get; } = transactionId;

    /// <summary>The player watched an ad instead of paying.</summary>
    public bool ForceCurrencyAd { get; init; }

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.ShopModel.ShopItemModels.Get(ShopItemId) is not { ShopItemData: { } row } item)
            return CommandHelpers.Refuse($"No ShopItemModel found with id: {ShopItemId}");
        if (FeatureSwitch.IsEnabled("ShopBuyResetNewWindow"))
            item.ResetIfNewAvailabilityWindow();
        if (item.NumberAvailableToPurchase == 0)
            return CommandHelpers.Refuse("ShopBuyCommand: no more of this item left to purchase.");
        if (ForceCurrencyAd && !item.CanWatchAdToOpen)
            return CommandHelpers.Refuse($"ShopBuyCommand: Cannot watch ad to open: {ShopItemId}");

        var money = (decimal)Math.Min(item.Price, int.MaxValue);
        var (currency, price) = ForceCurrencyAd ? (CurrencyType.Ad, 1) : (item.PriceCurrencyType, (int)Math.Min(money, int.MaxValue));
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: true))
            return CommandHelpers.Refuse($"ShopBuyCommand: Cannot afford: {ShopItemId}", ModelCommandErrorType.NotEnoughCurrency);

        var isCard = DailyCardModel.GetDailyCardData(ShopItemId) is not null;
        if (isCard && item.DailyCardModel is { MaxPurchasedReached: true } full)
            return CommandHelpers.Refuse($"ShopBuyCommand: too many days. Current is {full.GetDaysLeft()}");
        if (!CanOpen(row.Box) && !(isCard && row.Box == ""))
            return CommandHelpers.Refuse($"ShopBuyCommand: '{ShopItemId}' has no box '{row.Box}'");

        if (isCard)
            AddCard();
        Give(item, row);
        Pay(item, row, currency, price, money);
        Count(row);
        return ModelCommandErrorType.Ok;
    }

    private void AddCard()
    {
        var card = S.PlayerModel.ShopModel.DailyCardModels.GetOrCreate(ShopItemId);
        card.CollectFirstRewardImmediately = true;
        card.AddNewCard();
    }

    private void Give(ShopItemModel item, ShopItemData row)
    {
        var player = S.PlayerModel;
        item.ShopItemModelBehavior?.UpdateGachaBox(item);
        var pulls = GetPulls(row);
        for (var pull = 0; pull < pulls; pull++)
            OpenBox(item, row, pull);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, "buy_shop", row.Id, TransactionId);
        item.NumberTimesBought++;
        item.NumberTimesBoughtLifeTime++;

        // Ten at once count for the single one.
        var counted = row.Parent == "" ? item : player.ShopModel.ShopItemModels.Get(row.Parent);
        if (counted is not null)
            counted.NumberPityPulls += pulls;
        player.BannersModel.SaveNumberPityPulls(row, counted?.NumberPityPulls ?? 0);
    }

    private static void Pay(ShopItemModel item, ShopItemData row, CurrencyType currency, int price, decimal money)
    {
        var player = S.PlayerModel;
        item.TimeLastTimeBought = PlayerModel.DeviceTime / 1000;
        if (currency == CurrencyType.Ad)
            item.SalePriceTimerModel?.Restart();
        else
        {
            player.ShopModel.LastPurchaseTime = item.TimeLastTimeBought;
            Cashier.Pay(currency, price, currencyExchangeAllowed: true, "buy_shop", row.Id);
            if (currency == CurrencyType.Iap)
                player.AddSpent(decimal.Round(money, 2));
        }

        player.ShopModel.Bought(item.Id, currency, price);
    }

    private static void Count(ShopItemData row)
    {
        var player = S.PlayerModel;
        player.BlackboardModel.IncreaseCounter(row.Id, GetPulls(row));
        if (row.Id == "Chest1_11x")
            player.BlackboardModel.IncreaseCounter("Chest1", GetPulls(row));
        else if (row.Id == "Conversion_Weapon")
            player.BlackboardModel.SetToggle("CanDropEquipment", true);
        player.ShopModel.UpdateShopItems();
        if (row.ShopCategoryId is "Chests" or "Summon" or "Pets" or "Banner" or "Keepsakes")
            player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.OpenGacha, GetPulls(row));
        if (row.ShopCategoryId == "Keepsakes")
            player.LiveOpsModel.GamifiedGachaEventModel?.TasksModel.AddProgress(MiniGameEventTaskTypes.OpenKeepsakeCrate, GetPulls(row));
    }

    private static int GetPulls(ShopItemData row) => Math.Max(1, row.NumberPulls);

    // Which box a pull opens: after so many without luck, a better one.

    private static bool CanOpen(string box) => box.Contains(':') || S.GameData.GetGachaBox(box).Count > 0;

    private void OpenBox(ShopItemModel item, ShopItemData row, int pullIndex)
    {
        var gacha = S.PlayerModel.GachaModel;
        var box = ChooseBox(item, row);
        var rewards = gacha.GetGachaRewards(box, gachaRules: GetRules(box)) ?? new RewardListModel(box);
        if (row.Type == "GetAllToGetBonus")
            NoteCollected(item, box, rewards);

        if (pullIndex == 0)
            gacha.LastGachaResult = rewards;
        else
            gacha.LastGachaResult!.AddRewards(rewards, combineSameRewards: false);
        if (!item.FirstPurchased && item.CanShowFirstPurchaseReward())
        {
            item.FirstPurchased = true;
            gacha.LastGachaResult!.AddRewards(gacha.GetGachaRewards(box), combineSameRewards: false);
        }

        gacha.LastGachaResult!.ShopItemId = ShopItemId;
    }

    private static string ChooseBox(ShopItemModel item, ShopItemData row)
    {
        var box = row.Box;
        if (item.NumberToPity == 0)
        {
            box += Pity;
            item.ResetPityCounter();
        }
        else if (item.NumberToPity > 0)
            item.NumberToPity--;

        if (LiveOpsHelpers.FindLiveOpsThatCanBeApplied("Gacha", where: box) is { Info: "Replace" } replacement)
            box = replacement.Id;
        if (item.NumberTimesBoughtLifeTime == 0 && row.BoxFirstTime != "")
            box = row.BoxFirstTime;
        if (box == row.Box || CanOpen(box))
            return box;

        S.Log.Error($"GachaBox '{box}' not found. Giving the normal one.");
        return row.Box;
    }

    /// <summary>The main prize of a banner comes more easily to those who have one already.</summary>
    public static List<GachaRule>? GetRules(string box)
    {
        var increase = S.GameData.GetConfig("BannerEquipment.MainReward.WeightIncreasePercent", 0);
        return increase >= 1 && box.EndsWith("BannerEquipment", StringComparison.Ordinal)
            ? [new GachaRule("BannerMainItem", 0, increase) { ApplyIfOwn = true }]
            : null;
    }

    private static void NoteCollected(ShopItemModel item, string box, RewardListModel rewards)
    {
        if (item.AlreadyCollected is null)
        {
            item.AlreadyCollected = [];
            item.CollectedAmount = S.GameData.GetGachaBox(box).Count;
            item.CollectedAmountBonus = S.GameData.GetGachaBox(box + Bonus).Count;
        }

        item.AlreadyCollected = [.. item.AlreadyCollected.Union(rewards.Rewards.Select(reward => reward.Id))];
    }
}
