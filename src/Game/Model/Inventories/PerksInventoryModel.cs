namespace Drovane.Model.Inventories;

/// <summary>Perks the player has unlocked.</summary>
public sealed class PerksInventoryModel : InventoryModel<SimpleInventoryItem>, IPlayerModelItemReceiver
{
    /// <summary>However many are given, one is added.</summary>
    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (S.GameData.GetPerk(itemId) is null)
            return false;

        AddItem(itemId, 1, canOverflowSoftLimit: false);
        return true;
    }
}
