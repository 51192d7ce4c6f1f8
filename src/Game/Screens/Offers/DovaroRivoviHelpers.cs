using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Screens.Shop;

namespace Drovane.Screens.Offers;

/// <summary>The boutique: a shop that is open while any of its wares is, with a back room for guests who own outfits.</summary>
public static class DovaroRivoviHelpers
{
    public const string ShopType = "DovaroRivovi";
    public const string OffersCategoryId = "DovaroRivoviOffers";
    public const string SkinsNeededConfig = "DovaroRivovi.SkinsNeeded";

    public static bool IsRunning() => FeatureSwitch.IsUnlocked("DovaroRivovi") && GetLiveItems().Any();

    public static IEnumerable<ShopItemModel> GetLiveItems() => S.PlayerModel.ShopModel.ShopItemModels.Items
        .Where(static item => item is { ShopCategoryData.ShopType: ShopType, AvailableTimeLeftMilliseconds: > 0 });

    public static long GetTimeLeftMilli() =>
        GetLiveItems().Select(static item => item.AvailableTimeLeftMilliseconds).DefaultIfEmpty().Max();

    /// <summary>Windows that touch or overlap keep the boutique open.</summary>
    public static long GetEventTimeLeftMilli()
    {
        var (now, left) = (ModelTimeHelpers.GetTimeNow(), GetTimeLeftMilli());
        if (left is < 1 or long.MaxValue)
            return left;

        var end = now + left;
        var rows = S.GameData.ShopItems.Where(static row =>
            row is { StartTime: not "", HasAvailableDuration: true }
                && S.GameData.GetShopCategory(row.ShopCategoryId)?.ShopType == ShopType);
        foreach (var (start, length) in rows.SelectMany(GetWindows).Order())
            if (start <= end)
                end = Math.Max(end, start + length);
        return end - now;
    }

    /// <summary>0 when the boutique closes before anything new comes.</summary>
    public static long GetNewOffersTimeLeftMilli() => GetTimeLeftMilli() is var left && left < GetEventTimeLeftMilli() ? left : 0;

    public static int GetUnlockThreshold() => S.GameData.GetConfig(SkinsNeededConfig, 10);

    public static int GetOutfitsOwned() => S.PlayerModel.SkinsModel.GetNumButtonSkinsUnlocked();

    public static bool AreOffersUnlocked() => GetOutfitsOwned() >= GetUnlockThreshold();

    public static void Open(string origin)
    {
        var model = new ShopViewModel(origin, ShopType, forceNoSideTabs: true) { ShowHardWithWalletCurrencies = true };
        model.SetShopTitle(Texts.Get("Popup.DovaroRivovi.Title"));
        model.SetShowPriceIfCantAfford(true);
        model.SetShopEndTime(GetEventTimeLeftMilli(), "Generic.EndsIn{Time}");
        model.SetCategoryTimer(OffersCategoryId, GetNewOffersTimeLeftMilli, "Popup.DovaroRivovi.NewOffersIn{Time}");
        S.ViewManager.ForceOpen<ShopView>(model);
    }

    private static IEnumerable<(long Start, long Length)> GetWindows(ShopItemData row)
    {
        var starts = row.RepeatAfter == ""
            ? row.StartTime
            : DateListHandler.GetCurrentDateWithRepeater(row.StartTime, row.RepeatAfter, row.AvailableDuration, includeNextDate: true);
        return (starts?.Split(',') ?? [])
            .Select(start => (ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(start), row.AvailableDurationMilliseconds));
    }
}
