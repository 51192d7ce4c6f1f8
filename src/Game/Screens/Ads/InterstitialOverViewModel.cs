using Drovane.Model.LiveOps;

namespace Drovane.Screens.Ads;

/// <summary>The offers that follow a tea break between two rooms.</summary>
public sealed class InterstitialOverViewModel : ViewModelBase
{
    public List<Shop.ShopItemViewModel> ShopItemViewModels { get; private set; } =
    [
        .. S.GameData.GetConfig("InterstitialsOffers", "").Split(';')
            .Select(id => S.PlayerModel.ShopModel.ShopItemModels.Get(id)).OfType<ShopItemModel>()
            .Where(item => item.NumberAvailableToPurchase > 0).Select(item => new Shop.ShopItemViewModel(item, "InterstitialOver")),
    ];

    /// <summary>What the run's hero owned at the opening.</summary>
    public List<string> Skins { get; } = [.. OwnedSkins];

    public string? NewSkin => OwnedSkins.Except(Skins).FirstOrDefault();

    private static List<string> OwnedSkins =>
        S.PlayerModel.CoreGameModel?.CharacterId is { } hero ? S.PlayerModel.SkinsModel.GetAvailableSkins(hero) ?? [] : [];

    public void RemoveSoldOut() =>
        ShopItemViewModels = ShopItemViewModels.FindAll(offer => offer.ShopItemModel.NumberAvailableToPurchase > 0);
}
