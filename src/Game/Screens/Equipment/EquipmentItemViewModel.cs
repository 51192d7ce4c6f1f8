using Drovane.Model.Progression;

namespace Drovane.Screens.Equipment;

/// <summary>A piece of equipment in a cell: what the template EquipmentCell shows.</summary>
public sealed class EquipmentItemViewModel(EquipmentItemModel equipment, bool isEquipped = false, bool hideLevelUpArrow = true)
    : ViewModelBase
{
    public EquipmentItemModel Equipment { get; } = equipment;
    public bool IsEquipped { get; set; } = isEquipped;
    public bool HideLevelUpArrow { get; set; } = hideLevelUpArrow;
    public bool HideLevel { get; init; }

    /// <summary>Only then it has signs, which are read from the player's own belongings.</summary>
    public bool IsEquipmentView { get; init; }

    /// <summary>Where most is new, a sign on each piece would tell nothing.</summary>
    public bool IsAmongNew { get; set; }

    public bool AddedToFuse { get; set; }
    public bool FuseLocked { get; set; }

    /// <summary>Pale at the press. A piece at its limit can still be put there, and the press then says why.</summary>
    public bool IsFusePointless { get; set; }

    /// <summary>The one of its list that a button is about.</summary>
    public bool IsChosen { get; set; }

    public bool CanFuse { get; set; }
    public bool AddTutorialArrow { get; set; }

    /// <summary>What a press does. Without it the piece is shown, and nothing can be done with it.</summary>
    public Action<EquipmentItemViewModel>? Picked { get; set; }

    /// <summary>What a look at it does: the pointer or the key focus has come to it.</summary>
    public Action<EquipmentItemViewModel>? Noticed { get; set; }

    public string Name => Equipment.EquipmentData is null ? "" : EquipmentConverters.GetEquipmentName(Equipment.Id);
    public Sprite? Icon => Equipment.EquipmentData is null ? null : EquipmentConverters.GetEquipmentIcon(Equipment.Id);
    public Sprite? LargeIcon => Equipment.EquipmentData is null ? null : AssetRepositoryConverters.GetLargeIcon(Equipment.Id);
    public Sprite? Plate => EquipmentConverters.GetEquipmentBg(Equipment.Rarity);
    public Sprite? TierSprite => EquipmentConverters.GetTierSprite(Equipment.EquipmentData);
    public string LevelWithMaxLevel => $"{Equipment.Level}/{Equipment.RaritesData?.MaxLevel}";

    /// <summary>In the wardrobe only what somebody has worked on has a number.</summary>
    public string LevelText => HideLevel ? "" : IsEquipped ? LevelWithMaxLevel : Equipment.Level > 1 ? $"{Equipment.Level}" : "";

    public string DeluxePlusTxt => Equipment.IsDeluxePlus ? $"+{Equipment.Rarity - EquipmentItemModel.DeluxeRarity}" : "";
    public string MarkerId => AddTutorialArrow ? "EquipmentItem" : "";

    public bool ShowLevelUpArrow => !HideLevelUpArrow && !IsNew && ShowLevelUpArrowInDetailsView;
    public bool ShowLevelUpArrowInDetailsView => IsEquipmentView && Equipment.CanUpgradeWithSoftCurrency;
    public bool ShowCanFuseIcon => CanFuse && !FuseLocked && !AddedToFuse;
    public bool IsNew => IsEquipmentView && !IsAmongNew && !CanEquip
        && S.PlayerModel.NewItemsModel.IsNewItem(EquipmentModel.NewItemsType, $"{Equipment.Uid}");

    public bool CanEquip =>
        IsEquipmentView && !IsEquipped && S.PlayerModel.EquipmentModel.GetSlotIndex(Equipment.EquipmentType, needsToBeFree: true) >= 0;

    public void OnNoticed() => Noticed?.Invoke(this);

    public void OnClick()
    {
        if (Picked is not null)
            Picked(this);
        else if (Equipment.EquipmentData is not null)
            S.ViewManager.Open<EquipmentItemDetailsView>(new EquipmentItemDetailsViewModel(this));
    }
}
