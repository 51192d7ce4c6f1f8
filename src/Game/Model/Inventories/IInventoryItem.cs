namespace Drovane.Model.Inventories;

/// <summary>Something the player owns a number of.</summary>
public interface IInventoryItem
{
    string Id { get; set; }

    int Amount { get; }

    void Add(int amountToAdd, bool canOverflowSoftLimit);

    /// <summary>Takes what is there, up to the amount asked for, and says how much that was.</summary>
    int Remove(int amountToRemove);
}
