namespace Drovane.Model.Inventories;

/// <summary>The boosts the player owns.</summary>
public sealed partial class BoostsModel : InventoryModel<BoostModel>;
