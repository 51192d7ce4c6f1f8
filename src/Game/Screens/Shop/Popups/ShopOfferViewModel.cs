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

/// <summary>One item of the shop in a popup of its own, of whatever kind.</summary>
public sealed class ShopOfferViewModel(string shopItemId, string? origin) : ViewModelBase
{
    public const string UsualOrigin = "BuyOfferFromPopup";

    public string Origin { get; } = origin ?? UsualOrigin;

    public ShopItemViewModel ShopItemViewModel { get; } =
        new(S.PlayerModel.ShopModel.ShopItemModels.Get(shopItemId)!, origin ?? UsualOrigin) { TrackOfferBuy = true };

    public List<RewardItemViewModel> RewardItemViewModels => ShopItemViewModel.RewardsSummaryItemViewModels;

    public override void Update() => ShopItemViewModel.Update();
}
