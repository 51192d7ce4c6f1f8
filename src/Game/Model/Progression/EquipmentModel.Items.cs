namespace Drovane.Model.Progression;

public sealed partial class EquipmentModel
{
    public const string EventEquipmentAdded = "EventEquipmentAdded";
    public const string EventEquipmentRemoved = "EventEquipmentRemoved";
    public const string EventEquipmentUpgraded = "EventEquipmentUpgraded";
    public const string EventMaterialAdded = "EventMaterialAdded";
    public const string EventStatsChanged = "EventStatsChanged";

    internal const string NewItemsType = "EquipmentModel";

    /// <summary>One of the events above, and the piece it is about; 0 for none.</summary>
    public event Action<string, int>? OnEquipmentChanged;

    public EquipmentItemModel? GetEquipment(int equipmentUid)
    {
        foreach (var item in EquipmentItems)
            if (item.Uid == equipmentUid)
                return item;
        return null;
    }

    /// <summary>The player has or once had it.</summary>
    public bool HasEquimpent(string equipmentId) =>
        Removed?.Contains(equipmentId) == true || EquipmentItems.Exists(item => item.Id == equipmentId);

    /// <summary>The player has or once had one.</summary>
    public bool HasEquimpentOfType(EquipmentType equipmentType) => Rows.Exists(row => row.Type == equipmentType && HasEquimpent(row.Id));

    /// <summary>-1 when the player has none.</summary>
    public int GetHightestLevelEquimpent(string equipmentId) =>
        EquipmentItems.Where(item => item.Id == equipmentId).Select(item => item.Level).DefaultIfEmpty(-1).Max();

    /// <summary>Gives the player a new piece and returns its number.</summary>
    public int AddEquipment(string equipmentId, int rarity)
    {
        var uid = EquipmentItems.Count == 0 ? 1 : EquipmentItems.Max(item => item.Uid) + 1;
        EquipmentItems.Add(new EquipmentItemModel(uid, equipmentId, rarity));
        S.PlayerModel.NewItemsModel.Add(NewItemsType, $"{uid}");
        AdvertiseInChatModel.AddEquipment(equipmentId, rarity);
        AdvertiseInChatModel.AddEquipmentRarity(equipmentId, rarity);
        RaiseChanged(EventEquipmentAdded, uid);
        return uid;
    }

    /// <summary>Takes the piece away, also from all sets. False when there is none.</summary>
    public bool RemoveEquipment(int equipmentUid)
    {
        if (GetEquipment(equipmentUid) is not { } item)
            return false;

        EquipmentItems.Remove(item);
        for (var loadout = 0; loadout < MaxLoadOuts; loadout++)
            Equip(0, GetSlotIndex(equipmentUid, loadout), loadout);
        S.PlayerModel.NewItemsModel.Remove(NewItemsType, $"{equipmentUid}");
        Removed ??= [];
        if (!Removed.Contains(item.Id))
            Removed.Add(item.Id);
        RaiseChanged(EventEquipmentRemoved, equipmentUid);
        return true;
    }

    internal void RaiseChanged(string change, int equipmentUid) => OnEquipmentChanged?.Invoke(change, equipmentUid);
}
