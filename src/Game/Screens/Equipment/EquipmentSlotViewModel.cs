using Drovane.Model.Features;
using Drovane.Model.Progression;

namespace Drovane.Screens.Equipment;

/// <summary>One of the places around the hero, and what is worn there.</summary>
public sealed class EquipmentSlotViewModel(int slotIndex, Action<EquipmentSlotViewModel> picked)
{
    public int SlotIndex { get; } = slotIndex;
    public EquipmentItemViewModel? Item { get; set; }

    /// <summary>The player is asked whether a piece shall go here.</summary>
    public bool IsChoice { get; set; }

    public EquipmentType Type => Equipment.Slots.ElementAtOrDefault(SlotIndex);
    public string MarkerId => $"Slot{SlotIndex}";
    public Sprite? EmptyIcon => Item is null ? EquipmentConverters.GetEquipmentTypeIcon(Type) : null;
    public bool IsLocked => Item is null && Type != EquipmentType.Weapon && Equipment.IsSlotLocked(Type);
    public bool ShowNotificationDot => Type != EquipmentType.Weapon && Equipment.CanEquipEmptySlot(SlotIndex);
    public int UnlockLevel => FeatureSwitch.GetLevelFeatureUnlocksAt($"FeatureSlot{Type}");

    public string Tooltip => Item?.Name
        ?? (IsLocked ? Texts.Get("Generic.UnlocksAt{Level}", UnlockLevel) : EquipmentConverters.GetEquipmentTypeName($"{Type}"));

    private static EquipmentModel Equipment => S.PlayerModel.EquipmentModel;

    public void OnClick() => picked(this);
}
