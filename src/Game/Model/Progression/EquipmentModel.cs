/*
 * Keeps the player's equipment, materials and four sets, each with its pieces, pet, name and
 * colour. The first set lives in the properties without a number and the others in those ending in
 * 2 to 4, while set indices run from 0 to 3. GetEquippedEquipments, GetPet and SetPet translate
 * between the two, and their variants without an index work on CurrentLoadout. A place in a set
 * belongs to the slot at the same place in Slots, so these lists must keep their length and order.
 */
using System.Runtime.InteropServices;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>Equipment the player owns, and four sets of it to choose between. In a set, 0 is an empty slot.</summary>
public sealed partial class EquipmentModel : IBlackboardStatistics
{
    public const int MaxLoadOuts = 4;

    /// <summary>
    /// Json.NET builds a loaded object through this constructor. By default it adds to lists that
    /// already exist, so places filled in here would come on top of the saved ones. Sets 2 to 4
    /// stay null if the data lacks them.
    /// </summary>
    public EquipmentModel() { }

    public EquipmentModel(IEnumerable<EquipmentType> slots)
    {
        Slots = [.. slots];
        // EmptyLoadout counts Slots, so Slots must be set first. Each set gets a list of its own;
        // a shared one would change in all sets at once.
        EquippedEquipments = EmptyLoadout();
        EquippedEquipments2 = EmptyLoadout();
        EquippedEquipments3 = EmptyLoadout();
        EquippedEquipments4 = EmptyLoadout();
    }

    public List<EquipmentType> Slots { get; set; } = [];

    /// <summary>
    /// From 0 to 3. Any other number ends up at the first set, through the default arms of the
    /// switches.
    /// </summary>
    [JsonProperty("CL")] public int CurrentLoadout { get; set; }

    public List<int> EquippedEquipments { get; set; } = [];

    [JsonProperty("EE2")] public List<int>? EquippedEquipments2 { get; set; }

    [JsonProperty("EE3")] public List<int>? EquippedEquipments3 { get; set; }

    [JsonProperty("EE4")] public List<int>? EquippedEquipments4 { get; set; }

    [JsonProperty("PT1")] public string? Pet { get; set; }

    [JsonProperty("PT2")] public string? Pet2 { get; set; }

    [JsonProperty("PT3")] public string? Pet3 { get; set; }

    [JsonProperty("PT4")] public string? Pet4 { get; set; }

    [JsonProperty("LN")] public List<string?>? LoadoutNames { get; set; }

    [JsonProperty("LC")] public List<int>? LoadoutColorIndices { get; set; }

    public List<EquipmentItemModel> EquipmentItems { get; set; } = [];

    public InventoryModel<InventoryItemModel> Materials { get; set; } = new();

    /// <summary>Ids of equipment that was owned once and fused or scrapped since.</summary>
    public List<string>? Removed { get; set; }

    [JsonProperty("Chat")] public EquipmentAdvertiseInChatModel AdvertiseInChatModel { get; set; } = new();

    /// <summary>One empty place for every slot.</summary>
    public List<int> EmptyLoadout() => [.. Slots.Select(_ => 0)];

    /// <summary>The pieces in the slots of one set, in slot order.</summary>
    public List<int>? GetEquippedEquipments(int loadoutIndex) => loadoutIndex switch
    {
        1 => EquippedEquipments2,
        2 => EquippedEquipments3,
        3 => EquippedEquipments4,
        _ => EquippedEquipments,
    };

    /// <summary>
    /// Null if the current set is one of 2 to 4 and was never filled, so callers have to allow for
    /// it.
    /// </summary>
    public List<int>? GetEquippedEquipments() => GetEquippedEquipments(CurrentLoadout);

    /// <summary>Takes everything off, in all sets.</summary>
    public void ClearEquippedEquipments()
    {
        // Clearing the span writes 0 into each place and keeps the length, whereas List.Clear
        // would remove the places themselves. A null set gives an empty span and is passed over.
        for (var loadout = 0; loadout < MaxLoadOuts; loadout++)
            CollectionsMarshal.AsSpan(GetEquippedEquipments(loadout)).Clear();
    }

    public string? GetPet(int loadoutIndex) => loadoutIndex switch
    {
        1 => Pet2,
        2 => Pet3,
        3 => Pet4,
        _ => Pet,
    };

    public string? GetEquippedPet() => GetPet(CurrentLoadout);

    /// <summary>Null for a set without a pet.</summary>
    public void SetPet(int loadoutIndex, string? id)
    {
        switch (loadoutIndex)
        {
            case 1: Pet2 = id; break;
            case 2: Pet3 = id; break;
            case 3: Pet4 = id; break;
            default: Pet = id; break;
        }
    }

    public void SetEquippedPet(string? id) => SetPet(CurrentLoadout, id);

    /// <summary>
    /// A missing list, a missing entry and a negative number all give 0: with [2, -1], set 0 has
    /// colour 2 and sets 1 to 3 have 0.
    /// </summary>
    public int GetLoadoutColorIndex(int loadoutIndex) => Math.Max(LoadoutColorIndices?.ElementAtOrDefault(loadoutIndex) ?? 0, 0);

    public void UpdateBlackboardStats()
    {
        var blackboard = S.PlayerModel.BlackboardModel;
        // Each set is reported by itself, so pieces in different sets are not added together. A
        // null set counts as 0.
        for (var loadout = 0; loadout < MaxLoadOuts; loadout++)
            blackboard.SetCounterMax("EquipmentSlotsFilled", GetEquippedEquipments(loadout)?.Count(uid => uid != 0) ?? 0);
        // Max throws on an empty sequence of numbers; DefaultIfEmpty puts in a 0 for a player
        // without equipment.
        blackboard.SetCounterMax("MaxEquipmentLevel", EquipmentItems.Select(item => item.Level).DefaultIfEmpty().Max());
    }
}
