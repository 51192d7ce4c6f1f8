namespace Drovane.Model;

/// <summary>A part of the player model that items can be given to.</summary>
public interface IPlayerModelItemReceiver
{
    /// <summary>True when the item is of its kind and was taken. The actions say where the item came from.</summary>
    bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null);
}
