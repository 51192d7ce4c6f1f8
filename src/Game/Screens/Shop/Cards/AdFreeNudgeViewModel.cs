using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.Buying;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Rewards;
using Drovane.Screens.TopBar;
using Drovane.Services;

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
