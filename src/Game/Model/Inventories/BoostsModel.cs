/*
 * Takes items whose id starts with "Boost", and has the energy soft limit set again after each
 * gift or removal, once the list has its new content.
 */
namespace Drovane.Model.Inventories;

/// <summary>The boosts the player owns.</summary>
public sealed class BoostsModel : InventoryModel<BoostModel>, IPlayerModelItemReceiver
{
    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (!itemId.StartsWith("Boost", StringComparison.Ordinal))
            return false;

        S.Analytics.Gain().Item(itemId, amount, "boost", null, rarity, action, actionDetail, actionDetail2).Send();
        AddItem(itemId, amount, canOverflowSoftLimit: false);
        S.PlayerModel.CurrencyInventory.SetEnergySoftLimit();
        return true;
    }

    public void RemoveAllFromOwner(string owner)
    {
        // Drops the boosts whole, whatever their amounts. The owner is the second part of the id,
        // so Boost/A/... goes with owner A.
        Items.RemoveAll(boost => boost.Owner == owner);
        S.PlayerModel.CurrencyInventory.SetEnergySoftLimit();
    }
}
