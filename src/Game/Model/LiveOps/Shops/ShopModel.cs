using Drovane.Data;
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
    public bool CanSkipAds() => HasRunningCard(row => row.CanSkipAds);

    /// <summary>One is running with which events need not be played for their rewards.</summary>
    public bool CanSkipDungeons() => HasRunningCard(row => row.CanSkipDungeons);

    /// <summary>Lets the first purchase of every item count double once more.</summary>
    public void ResetFirstTimePurchases()
    {
        foreach (var item in ShopItemModels.Items)
            item.FirstPurchased = false;
    }

    private bool HasRunningCard(Predicate<DailyCardData> allows) =>
        DailyCardModels.Items.Exists(card => card.GetTimeToEnd() > 0 && card.DailyCardData is { } row && allows(row));
}
