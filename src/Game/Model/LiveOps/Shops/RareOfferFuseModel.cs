using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// Three alike make one better: whoever has two is offered the third.
public sealed partial class RareOfferFuseModel : IShopItemModelBehavior
{
    public const string FuseId = "Fuse";

    private const int Pair = 2;
    private const long LongAgo = 1;

    private static readonly (string ShopItemId, int Rarity)[] Offers =
        [("MythicalEquipment", 4), ("LegendaryEquipment", 3), ("EpicEquipment", 2), ("RareEquipment", 1)];

    [JsonIgnore] public ShopItemModel? CurrentShopItemModel => S.PlayerModel.ShopModel.ShopItemModels.Get(CurrentShopItemId);

    /// <summary>For testers: offers something whatever the player owns. Null when there is no such shop item.</summary>
    public static RareOfferFuseModel? ForceTrigger(string shopModelOfferId)
    {
        var offer = new RareOfferFuseModel();
        return offer.Start(shopModelOfferId, "ArmorBasic") ? offer : null;
    }

    public bool TryTriggerOffer()
    {
        var owned = S.PlayerModel.EquipmentModel.EquipmentItems;
        foreach (var row in S.GameData.Equipments)
            foreach (var (shopItem, rarity) in Offers)
                if (owned.Count(item => item.Id == row.Id && item.Rarity == rarity) == Pair)
                    return Start(shopItem, row.Id);
        return false;
    }

    public void InitShopItemBehavior()
    {
        if (CurrentShopItemModel is { } item)
            item.ShopItemModelBehavior = this;
    }

    public void ResetIfNeeded()
    {
        // One made on a clock that was ahead is still to come.
        if (CurrentShopItemModel is not { } item || item.CanShow() || ModelTimeHelpers.TimeLeftUntill(item.CreationTime) > 0)
            return;

        // Else a clock that is set back would offer it again, and nobody would know what it holds.
        item.CreationTime = LongAgo;
        CurrentShopItemId = EquipmentId = null;
    }

    public string? GetParameter() => EquipmentId;

    public string GetParameterType() => "Equipment";

    public void UpdateGachaBox(ShopItemModel shopItemModel)
    {
        if (EquipmentId is { } equipment && S.GameData.GetGachaBox(shopItemModel.ShopItemData?.Box) is [var row, ..])
            row.Item = equipment;
    }

    private bool Start(string shopItemId, string equipmentId)
    {
        if (S.PlayerModel.ShopModel.InitShopItem(shopItemId) is not { } item)
            return false;

        item.ResetAvailableTimer();
        (EquipmentId, CurrentShopItemId) = (equipmentId, shopItemId);
        InitShopItemBehavior();
        UpdateGachaBox(item);
        return true;
    }
}
