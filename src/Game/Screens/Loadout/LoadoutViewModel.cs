using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Screens.Pets;

namespace Drovane.Screens.Loadout;

/// <summary>Which tags the hub has, and their dots. A red one wins over a green one.</summary>
public sealed class LoadoutViewModel(int initialTabIndex) : ViewModelBase
{
    public LoadoutViewModel() : this(LoadoutView.CharactersTabIndex) { }

    public bool ShowTabCharacters { get; } = FeatureSwitch.IsUnlocked("Characters");

    /// <summary>As in the lobby: from the first find on.</summary>
    public bool ShowTabEquipment => FeatureSwitch.IsUnlocked("Equipment") && S.PlayerModel.CanDropEquipment();

    public bool ShowTabPets { get; } = FeatureSwitch.IsUnlocked("Pets");
    public bool ShowTabSkins { get; } = FeatureSwitch.IsUnlocked("Skins");

    public int InitialTabIndex { get; set; } = FeatureSwitch.IsUnlocked("Characters") ? initialTabIndex : LoadoutView.EquipmentTabIndex;

    /// <summary>Heroes hang before equipment.</summary>
    public int TagIndex => SwapFirstTwo(InitialTabIndex);

    public bool IsEquipmentTab => InitialTabIndex == LoadoutView.EquipmentTabIndex;
    public bool IsSkinsTab => InitialTabIndex == LoadoutView.SkinsTabIndex;
    public bool IsDressing => IsEquipmentTab || IsSkinsTab;

    public string LockedTooltipEquipment => Texts.Get("MainMenu.Locked.Loadout");
    public string LockedTooltipPets => Texts.Get("MainMenu.Locked.Pets{Level}", FeatureSwitch.GetLevelFeatureUnlocksAt("Pets"));
    public string LockedTooltipSkins => Texts.Get("MainMenu.Locked.Skins{Level}", FeatureSwitch.GetLevelFeatureUnlocksAt("Skins"));

    public bool ShowEquipmentRedBlip { get; private set; }
    public bool ShowEquipmentGreenBlip { get; private set; }
    public bool ShowCharactersRedBlip { get; private set; }
    public bool ShowCharactersGreenBlip { get; private set; }
    public bool ShowPetsRedBlip { get; private set; }
    public bool ShowPetsGreenBlip { get; private set; }

    public static int SwapFirstTwo(int index) => index is 0 or 1 ? 1 - index : index;

    public override void Update()
    {
        var player = S.PlayerModel;
        // What is new calls from other pages: here the player sees it.
        ShowEquipmentRedBlip = ShowTabEquipment && ((!IsEquipmentTab && player.NewItemsModel.HasNewItems(EquipmentModel.NewItemsType))
            || player.EquipmentModel.CanEquipEmpty() || FuseEquipmentItemsModelHelpers.GetNumberFusesAvailable() > 0);
        ShowEquipmentGreenBlip = ShowTabEquipment && !ShowEquipmentRedBlip && player.EquipmentModel.GetNumberEquipmentUpgradable() > 0;

        ShowCharactersRedBlip = player.CharactersModel.CanUnlockOrStarUpgradeAnyCharacter();
        ShowCharactersGreenBlip = !ShowCharactersRedBlip
            && player.CharactersModel.CurrentCharacter
                is { CanUpgradeOrPromoteWithSoftNoCurrencyExchange: true } or { CanLearnNewSkill: true };

        var hasPet = player.PetCharactersModel.HasUnlocked(player.EquipmentModel.GetEquippedPet());
        ShowPetsRedBlip = hasPet && PetViewHelpers.IsPetUnlockOrStarUpgradeAvailable();
        ShowPetsGreenBlip = !ShowPetsRedBlip && PetViewHelpers.IsPetUpgradeOrNewSkillAvailableForCurrentlySelectedPet();
    }
}
