namespace Drovane.Model.Inventories;

/// <summary>Perks the player has unlocked for good.</summary>
public sealed partial class PerksInventoryModel : InventoryModel<SimpleInventoryItem>;
