namespace Drovane.Model.Progression;

public sealed partial class EquipmentModel
{
    private const string NewItemsType = "EquipmentModel";

    /// <summary>Gives the player a new piece and returns its number.</summary>
    public int AddEquipment(string equipmentId, int rarity)
    {
        var uid = EquipmentItems.Count == 0 ? 1 : EquipmentItems.Max(item => item.Uid) + 1;
        EquipmentItems.Add(new EquipmentItemModel(uid, equipmentId, rarity));
        S.PlayerModel.NewItemsModel.Add(NewItemsType, $"{uid}");
        AdvertiseInChatModel.AddEquipment(equipmentId, rarity);
        AdvertiseInChatModel.AddEquipmentRarity(equipmentId, rarity);
        return uid;
    }

    /// <summary>Puts the piece into the slot and returns what was there, 0 for nothing. Slot -1 changes nothing.</summary>
    public int Equip(int equipmentUid, int slotIndex, int loadout)
    {
        if (slotIndex == -1 || GetEquippedEquipments(loadout) is not { } equipped)
            return -1;

        var before = equipped[slotIndex];
        equipped[slotIndex] = equipmentUid;
        return before;
    }

    public int Equip(int equipmentUid, int slotIndex) => Equip(equipmentUid, slotIndex, CurrentLoadout);

    /// <summary>A free slot for the type; the only one of its type even when it is taken; -1 when the player must choose.</summary>
    public int FindTargetSlotIndex(EquipmentType equipmentType)
    {
        var free = GetSlotIndex(equipmentType, needsToBeFree: true, CurrentLoadout);
        return free == -1 && NumberSlotsOfType(equipmentType) == 1
            ? GetSlotIndex(equipmentType, needsToBeFree: false, CurrentLoadout)
            : free;
    }

    public int GetSlotIndex(EquipmentType equipmentType, bool needsToBeFree, int loadout)
    {
        var equipped = GetEquippedEquipments(loadout) ?? [];
        for (var i = 0; i < Math.Min(equipped.Count, Slots.Count); i++)
            if (CanEquipmentTypeBeEquippedInSlot(equipmentType, Slots[i]) && (!needsToBeFree || equipped[i] == 0))
                return i;
        return -1;
    }

    /// <summary>What the player wears of the type in the set in use.</summary>
    public EquipmentItemModel? GetEquippedItem(EquipmentType equipmentType)
    {
        var slot = GetSlotIndex(equipmentType, needsToBeFree: false, CurrentLoadout);
        return slot < 0 ? null : GetEquipment(GetEquippedEquipments()![slot]);
    }

    public int NumberSlotsOfType(EquipmentType equipmentType) => Slots.Count(slot => slot == equipmentType);

    /// <summary>Gear goes into either of the two gear slots, everything else into a slot of its own type.</summary>
    public static bool CanEquipmentTypeBeEquippedInSlot(EquipmentType equipmentType, EquipmentType slotEquipmentType) =>
        equipmentType == slotEquipmentType
        || equipmentType == EquipmentType.Gear && slotEquipmentType is EquipmentType.GearLeft or EquipmentType.GearRight;

    /// <summary>The player has or once had it.</summary>
    public bool HasEquimpent(string equipmentId) =>
        Removed?.Contains(equipmentId) == true || EquipmentItems.Exists(item => item.Id == equipmentId);

    /// <summary>-1 when the player has none.</summary>
    public int GetHightestLevelEquimpent(string equipmentId) =>
        EquipmentItems.Where(item => item.Id == equipmentId).Select(item => item.Level).DefaultIfEmpty(-1).Max();
}
