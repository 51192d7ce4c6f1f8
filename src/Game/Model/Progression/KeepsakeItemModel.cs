using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>A keepsake the player owns. Its level strengthens its bonus and rises with every star.</summary>
public sealed partial class KeepsakeItemModel : IInventoryItem
{
    public const int MaxStars = 10;

    public string Id { get; set; } = "";

    public int Amount => 1;

    [AlwaysWrite] public int Level { get; set; } = 1;

    public int Stars { get; set; }

    public void Add(int amountToAdd, bool canOverflowSoftLimit) => throw new NotSupportedException("A keepsake is owned once.");

    public int Remove(int amountToRemove) => throw new NotSupportedException("A keepsake is never taken away.");
}
