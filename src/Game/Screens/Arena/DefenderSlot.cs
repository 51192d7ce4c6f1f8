using Drovane.Model.Progression;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Arena;

/// <summary>What the defender wears in one place. Nobody goes without a weapon.</summary>
public sealed class DefenderSlot(EquipmentType type, EquipmentItemModel? worn)
{
    private const int StartWeaponUid = 999999998;

    public EquipmentItemModel? Item { get; } =
        worn ?? (type == EquipmentType.Weapon ? new(StartWeaponUid, S.GameData.GetConfig("Player.StartWeapon", ""), 0) : null);

    public bool IsLocked { get; } = worn is null && type != EquipmentType.Weapon && S.PlayerModel.EquipmentModel.IsSlotLocked(type);

    public Sprite? Plate => Item is null ? Assets.Get<Sprite>("Kit/Slot") : EquipmentConverters.GetEquipmentBg(Item.Rarity);

    public Sprite? Icon => Item is null ? null : EquipmentConverters.GetEquipmentIcon(Item.Id);

    public int Level => Item?.Level ?? 0;

    public string? Tooltip => Item is not null ? ItemInfoTooltipBuilder.BuildEquipmentText(Item, includeName: true)
        : Texts.Get(IsLocked ? "ArenaPvP.Defender.SlotLocked" : "ArenaPvP.Defender.SlotEmpty");
}
