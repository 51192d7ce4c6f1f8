using Newtonsoft.Json;

namespace Drovane.Model.Inventories;

/// <summary>The badges the player won, and the one shown on the profile.</summary>
public sealed partial class BadgeInventory : InventoryModel<SimpleInventoryItem>
{
    [JsonProperty("BD")] public string? Displayed { get; set; }
}
