using Drovane.Model.Progression;
using Drovane.Screens.Equipment;

namespace Drovane.Screens.Arena;

/// <summary>What the defender wears in one place. Nobody goes without a weapon.</summary>
public sealed class DefenderSlot(EquipmentType type, EquipmentItemModel? worn)
{
    private const int StartWeaponUid = 999999998;

    public EquipmentItemViewModel? Item { get; } = (worn ?? StandIn(type)) is { } item ? new(item, isEquipped: true) : null;

    public Sprite? EmptyIcon => IsLocked ? Assets.Get<Sprite>("Glyphs/Lock") : EquipmentConverters.GetEquipmentTypeIcon(Kind);

    public string EmptyTextId => IsLocked ? "ArenaPvP.Defender.SlotLocked" : "ArenaPvP.Defender.SlotEmpty";

    private EquipmentType Kind => type is EquipmentType.GearLeft or EquipmentType.GearRight ? EquipmentType.Gear : type;

    private bool IsLocked => S.PlayerModel.EquipmentModel.IsSlotLocked(type);

    private static EquipmentItemModel? StandIn(EquipmentType slot) =>
        slot == EquipmentType.Weapon ? new(StartWeaponUid, S.GameData.GetConfig("Player.StartWeapon", ""), 0) : null;
}
