using Drovane.Screens.Rewards;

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
