using Drovane.Data;

namespace Drovane.Screens.Shop;

/// <summary>The card that spares its owner the tea breaks.</summary>
public sealed class AdFreeNudgeViewModel : ViewModelBase
{
    public AdFreeNudgeViewModel()
    {
        if (GetAdFreeCardShopItem() is { } row && S.PlayerModel.ShopModel.InitShopItem(row.Id, row) is { } item)
            ShopItemViewModel = new(item, "AdFreeNudge");
    }

    public ShopItemViewModel? ShopItemViewModel { get; }

    public static ShopItemData? GetAdFreeCardShopItem() =>
        S.GameData.GetShopItem(S.GameData.DailyCardDatas.Find(static card => card is { CanSkipAds: true, IsInfinite: true })?.Id);
}
