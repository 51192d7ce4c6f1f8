using Drovane.Model;
using Drovane.Screens.Buying;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Shop;

/// <summary>A card of a shop. Its buttons buy; it tells the shop and the statistics afterwards.</summary>
public sealed class ShopItemView : ViewBase<ShopItemViewModel>
{
    private const string Source = "main_menu_view";

    [Authored("Buys the item.", Required = true)] public ButtonBuy? ButtonBuy { get; init; }

    [Authored("Gets the item for a tea break, where its category has that beside the price.")]
    public ButtonBuy? ButtonWatchAd { get; init; }

    public override void SetContext(object? context)
    {
        var isNew = context != Context;
        ButtonWatchAd?.ForceCurrencyAd();
        base.SetContext(context);
        if (isNew && Context is { TrackOfferImpression: true } card)
            ReportImpression(card);
    }

    /// <summary>The next poster takes its place.</summary>
    public void OnTimeUp() => GetAbove<ShopCategoryView>()?.OnRefreshDue();

    public void OnPurchaseSuccess() => AfterPurchase(Context!, viaAdButton: false, ButtonBuy!.LastPurchaseWasDailyCardClaim);

    public void OnPurchaseSuccessFromAdButton() => AfterPurchase(Context!, viaAdButton: true, ButtonWatchAd!.LastPurchaseWasDailyCardClaim);

    internal static void AfterPurchase(ShopItemViewModel card, bool viaAdButton, bool isClaim)
    {
        var (item, currency) = (card.ShopItemModel, card.ShopItemModel.PriceCurrencyType);
        foreach (var shop in S.ViewManager.OpenedViews.OfType<ShopPageView>().ToList())
        {
            shop.Context?.UpdateContent();
            shop.UpdateBindings();
        }

        Season.SeasonalPassHelpers.ShowCompletedTasksAndAchievementHandling().WrapErrors();
        if (item.ShopCategoryData?.ShopType == "ArenaPvP")
            FeatureEngagement.Use("arena_pvp_view", FeatureEngagement.Category.ArenaPvP, $"shop_{item.Id}_{ArenaPvPLeague.GetArenaId()}",
                currency);
        if (!card.TrackOfferBuy)
            return;
        if (viaAdButton || currency == CurrencyType.Ad)
            FeatureEngagement.WatchAd(Source, FeatureEngagement.Category.Offer, item.Id);
        else
            FeatureEngagement.Use(Source, FeatureEngagement.Category.Offer, item.Id, isClaim ? CurrencyType.None : currency);
    }

    private static long GetOfferRunStartTime(ShopItemViewModel card) => card.Row switch
    {
        { StartTime: "", RepeatAfter: "" } => card.ShopItemModel.CreationTime,
        { StartTime: "" } => ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(card.ShopItemModel.GetCurrentStartTimeWithRepeater()),
        _ => ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(card.ShopItemModel.GetCurrentStartTime()),
    };

    private void ReportImpression(ShopItemViewModel card)
    {
        var start = GetOfferRunStartTime(card);
        if (Object.GetAbove<IOfferHost>()?.TryRegisterOfferImpression($"{card.Row.Id}_{start}") != false)
            FeatureEngagement.View("shop_view", FeatureEngagement.Category.Offer, card.Row.Id, isForced: false, start);
    }
}
