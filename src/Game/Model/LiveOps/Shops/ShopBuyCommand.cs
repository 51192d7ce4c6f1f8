using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.MiniGames;

namespace Drovane.Model.LiveOps;

/// <summary>Buys an item of the shop and opens what is inside. Real money has been paid before.</summary>
/// <param name="shopItemId">The item.</param>
/// <param name="transactionId">The store's number of the payment.</param>
public sealed partial class ShopBuyCommand(string shopItemId, string? transactionId = null) : IModelCommand
{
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
}
