namespace Drovane.Screens.Equipment;

/// <summary>A place on the bench. A press gives back what lies there.</summary>
public sealed class FuseSlotViewModel(FuseViewModel bench, int index)
{
    public EquipmentItemViewModel? Item { get; set; }
    public string MarkerId => $"FuseSlot{index}";

    /// <summary>What is still missing here.</summary>
    public Sprite? Wanted => Item is null ? bench.First?.Icon : null;

    public void OnClick() => Item?.OnClick();
}
