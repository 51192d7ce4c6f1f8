using Drovane.Model.Progression;
using Drovane.Screens.Equipment;

namespace Drovane.Screens.Arena;

/// <summary>What the defender wears in one place.</summary>
public sealed class DefenderSlot(EquipmentType type, EquipmentItemModel? worn)
{
    public EquipmentItemViewModel? Item { get; } = worn is null ? null : new(worn, isEquipped: true);

    public Sprite? EmptyIcon => IsLocked ? Assets.Get<Sprite>("Glyphs/Lock") : EquipmentConverters.GetEquipmentTypeIcon(Kind);

    public string EmptyTextId => IsLocked ? "ArenaPvP.Defender.SlotLocked" : "ArenaPvP.Defender.SlotEmpty";

    private EquipmentType Kind => type is EquipmentType.GearLeft or EquipmentType.GearRight ? EquipmentType.Gear : type;

    private bool IsLocked => S.PlayerModel.EquipmentModel.IsSlotLocked(type);
}
