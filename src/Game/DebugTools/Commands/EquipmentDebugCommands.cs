/*
 * Commands that add equipment and materials to the player's inventory or clear them out. The
 * command for a single item hands its work to the one for many, where each piece is added,
 * levelled and perhaps equipped. All of them act on the shared EquipmentModel.
 */
using Drovane.Model.Progression;

namespace Drovane.DebugTools;

/// <summary>So many of each of these; of all there are if none is named.</summary>
public sealed class GiveEquipmentItemsDebugCommand(int rarity, int level, int amount, bool equip, string[]? equipmentItems) : DebugCommand
{
    public int Rarity { get; set; } = rarity;

    public int Level { get; set; } = level;

    public int Amount { get; set; } = amount;

    public bool Equip { get; set; } = equip;

    public string[]? EquipmentItems { get; set; } = equipmentItems;

    protected override void Change()
    {
        // Set before anything is added, and even when Amount is 0 or no row matches.
        S.PlayerModel.BlackboardModel.SetToggle("CanDropEquipment", true);
        // An id that is not in the game data matches no row and is passed over without an error.
        var rows = S.GameData.Equipments.FindAll(row => EquipmentItems is null or [] || EquipmentItems.Contains(row.Id));
        for (var i = 0; i < Amount; i++)
            rows.ForEach(row => Add(row.Id));
    }

    private void Add(string id)
    {
        var equipment = S.PlayerModel.EquipmentModel;
        // Adding returns only a uid, so the piece is fetched by it to receive its level before it
        // is equipped.
        var uid = equipment.AddEquipment(id, Rarity);
        var item = equipment.GetEquipment(uid)!;
        item.Level = Level;
        // A negative slot index means that the piece stays unequipped in the inventory.
        if (Equip && equipment.FindTargetSlotIndex(item.EquipmentType) is >= 0 and var slot)
            equipment.Equip(uid, slot);
    }
}

public sealed class GiveEquipmentItemDebugCommand(string equipmentId, int rarity, int level, bool equip) : DebugCommand
{
    public string EquipmentId { get; set; } = equipmentId;

    public int Rarity { get; set; } = rarity;

    public int Level { get; set; } = level;

    public bool Equip { get; set; } = equip;

    /// <summary>
    /// Called directly and not through the command manager; the inner Execute checks the
    /// environment once more.
    /// </summary>
    protected override void Change() => new GiveEquipmentItemsDebugCommand(Rarity, Level, amount: 1, Equip, [EquipmentId]).Execute();
}

public sealed class GiveMaterialsDebugCommand : DebugCommand
{
    public int Amount { get; set; }

    protected override void Change()
    {
        // Amount is added once per equipment row, so rows that share a material add to it
        // repeatedly.
        var materials = S.GameData.Equipments.Select(row => EquipmentModel.GetMaterialId(row.Id));
        foreach (var id in materials.Append(EquipmentModel.ComponentRainbow))
            S.PlayerModel.EquipmentModel.Materials.AddItem(id, Amount, canOverflowSoftLimit: false);
    }
}

public sealed class EmptyEquipmentDebugCommand(bool eraseEquipped, bool eraseComponents) : DebugCommand
{
    public bool EraseEquipped { get; set; } = eraseEquipped;

    public bool EraseComponents { get; set; } = eraseComponents;

    protected override void Change()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        if (EraseComponents)
            equipment.Materials.RemoveAll();
        // Must come before the removal below, which spares whatever is still equipped. FindAll
        // returns a list of its own, so removing pieces does not disturb the loop.
        if (EraseEquipped)
            equipment.ClearEquippedEquipments();
        foreach (var item in equipment.EquipmentItems.FindAll(item => !equipment.IsEquipped(item.Uid)))
            equipment.RemoveEquipment(item.Uid);
    }
}
