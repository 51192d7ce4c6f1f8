using Drovane.Model.LiveOps;

namespace Drovane.Screens.Ads;

/// <summary>The offers that follow a tea break between two rooms.</summary>
public sealed class InterstitialOverViewModel : ViewModelBase
{
    public List<InterstitialOffer> ShopItemViewModels { get; private set; } =
    [
        .. S.GameData.GetConfig("InterstitialsOffers", "").Split(';')
            .Select(id => S.PlayerModel.ShopModel.ShopItemModels.Get(id)).OfType<ShopItemModel>()
            .Where(item => item.NumberAvailableToPurchase > 0).Select(item => new InterstitialOffer(item)),
    ];

    /// <summary>What the run's hero owned at the opening.</summary>
    public List<string> Skins { get; } = [.. OwnedSkins];

    public string? NewSkin => OwnedSkins.Except(Skins).FirstOrDefault();

    private static List<string> OwnedSkins =>
        S.PlayerModel.CoreGameModel?.CharacterId is { } hero ? S.PlayerModel.SkinsModel.GetAvailableSkins(hero) ?? [] : [];

    public void RemoveSoldOut() => ShopItemViewModels = ShopItemViewModels.FindAll(offer => offer.Item.NumberAvailableToPurchase > 0);
}

public sealed class InterstitialOffer(ShopItemModel item)
{
    public ShopItemModel Item => item;

    public string? Name => ShopConverters.GetShopName(item.ShopItemData!);

    public Sprite? Icon => Assets.Get<Sprite>(item.ShopItemData!.Icon);
}
