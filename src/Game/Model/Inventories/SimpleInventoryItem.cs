/*
 * Holds a number that adding caps at the largest int and removing lowers by no more than is there.
 */
namespace Drovane.Model.Inventories;

/// <summary>A plain count without limits.</summary>
public class SimpleInventoryItem : IInventoryItem
{
    public string Id { get; set; } = "";

    public int Amount { get; set; }

    /// <summary>
    /// Summed as long, so that a large gain can't wrap round to a negative amount.
    /// </summary>
    public void Add(int amountToAdd, bool canOverflowSoftLimit) => Amount = (int)Math.Min((long)Amount + amountToAdd, int.MaxValue);

    public int Remove(int amountToRemove)
    {
        var removed = Math.Min(amountToRemove, Amount);
        Amount -= removed;
        return removed;
    }
}
