using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

public sealed partial class ShopItemModel
{
    private const int Unlimited = -1;
    private const string SkinBox = "Skin/";

    [JsonIgnore] public ShopItemData? ShopItemData => S.GameData.GetShopItem(Id);

    [JsonIgnore] public bool IsLegacy => ShopItemData?.Type == "Legacy";

    /// <summary>-1 when nothing limits the purchases.</summary>
    [JsonIgnore]
    public int NumberAvailableToPurchase
    {
        get
        {
            if (ShopItemData is not { } row)
                return Unlimited;
            if (row.Box.StartsWith(SkinBox, StringComparison.Ordinal) && S.PlayerModel.SkinsModel.OwnSkin(row.Box.Split(':')[0]))
                return 0;

            var left = int.MaxValue;
            if (row.MaxPurchases >= 1)
                left = row.MaxPurchases - NumberTimesBought;
            if (row.MaxPurchasesLifeTime >= 1)
                left = Math.Min(left, row.MaxPurchasesLifeTime - NumberTimesBoughtLifeTime);
            // Newer game data may allow fewer than were bought.
            return left != int.MaxValue ? Math.Max(left, 0) : GetAdsLeft(row);
        }
    }

    /// <summary>Starts counting towards a sure prize again; a banner goes on where it last stopped.</summary>
    public void ResetPityCounter()
    {
        var row = ShopItemData;
        NumberPityPulls = BannersModel.GetCurrentPityPull(row);
        PityPullsIndex = 0;
        NumberToPity = row?.PityCounter >= 1 ? row.PityCounter : Unlimited;
    }

    private static int GetAdsLeft(ShopItemData row)
    {
        if (row.AdPlacement == "" || row.RecurrentSaleCurrency == CurrencyType.Ad)
            return Unlimited;
        if (S.PlayerModel.GetPlacement(row.AdPlacement) is not { } placement)
            return 1;

        placement.RemoveAllWatchAdTimesIfLastIsOldEnough();
        return Math.Max(placement.ImpressionsLeft, 0);
    }
}
