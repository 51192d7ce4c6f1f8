using Drovane.Model.Inventories;

namespace Drovane.Model.LiveOps;

/// <summary>What the shop offers the player and what was bought.</summary>
public sealed partial class ShopModel
{
    public long LastPurchaseTime { get; set; }

    public InventoryModel<ShopItemModel> ShopItemModels { get; set; } = new();

    public InventoryModel<DailyCardModel> DailyCardModels { get; set; } = new();

    public long LastAdfreeNudgeShownTime { get; set; }

    public long BannerMultipleOpenTime { get; set; }

    [AlwaysWrite] public string? ShopOfferBannerMultipleOpenAutoDuration { get; set; } = "1d";

    /// <summary>A daily card that spares the player ads is running.</summary>
    public bool CanSkipAds()
    {
        var now = ModelTimeHelpers.GetTimeNow();
        return DailyCardModels.Items.Exists(card =>
            card.EndTime > now && S.GameDataLoader.GameData.DailyCardDatas.Exists(row => row.Id == card.Id && row.CanSkipAds));
    }

    /// <summary>Lets the first purchase of every item count double once more.</summary>
    public void ResetFirstTimePurchases()
    {
        foreach (var item in ShopItemModels.Items)
            item.FirstPurchased = false;
    }
}
