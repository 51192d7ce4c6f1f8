using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Screens.Equipment;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Pets;

public sealed class PetsView : CollectionView<PetsViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Context!.Greet();
    }
}

/// <summary>The pets. Choosing one that the player owns takes it along; choosing the empty basket leaves all at home.</summary>
public sealed class PetsViewModel : CollectionViewModel
{
    public const string SortPlayerPrefsId = "Pets.SortType";

    /// <param name="startId">The pet that the screen is about. Null for all.</param>
    /// <param name="isStarUpAction">It is only to get a star, and is not taken along.</param>
    public PetsViewModel(string? startId = null, bool isStarUpAction = false) : base(
        [new PetItemViewModel(), .. PetViewHelpers.GetPetListViewModels()],
            startId ?? S.PlayerModel.EquipmentModel.GetEquippedPet(), startId is null)
    {
        if (ShowRightPartScreen && FeatureSwitch.IsUnlocked("MultipleLoadouts"))
            Loadouts = LoadoutSelectorDropdown.ForLocalPlayer(mayRename: false, OnLoadoutChanged);
        if (startId is not null && !isStarUpAction)
            Equip();
    }

    public string SelectedPetId => Shown.Id;

    /// <summary>Null until the player has several, and where no list leads back from another loadout's pet.</summary>
    public LoadoutSelectorDropdown? Loadouts { get; }

    public override string? HeroId => null;
    public override string PetId => Shown.Id;
    public override string Description => HasShown ? PetConverters.GetPetDescription(Shown.Id) : Texts.Get("Pets.None.Text");
    public override string NotEnoughShardsTextId => "Popup.Pet.NotEnoughShards";
    public override string BuyOrigin => "buy_pet";
    public override string ListMarker => "PetsList";

    public override string? WhyNoLevel => Shown.Owned switch
    {
        null => Texts.Get("Generic.Pet.Locked"),
        _ when Shown.Level >= S.PlayerModel.PlayerLevelModel.Level =>
            Texts.Get("Popup.PlayerLevelNeeded.Character.LevelUp", Shown.Level + 1),
        { HasPromotionCurrency: false } pet => Texts.Get("Popup.Pet.NotEnoughPromotionCurrency",
            pet.UpgradePromotionPrice - pet.PromotionCurrencyAmount),
        { HasLvlUpCurrency: false } pet => Texts.Get("Popup.Pet.NotEnoughLvlUpCurrency",
            pet.LvlUpCurrencyNeeded - S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.PetTreat)),
        _ => null,
    };

    protected override MagicItemShelf MagicItems { get; } = new(MagicItemHelpers.ShowInPetsView);
    protected override string ListTitle => Texts.Get("Button.CharacterType.Pets");
    protected override string SortPreference => SortPlayerPrefsId;
    protected override SortTypes[] SortCycle => [SortTypes.Default, SortTypes.Level, SortTypes.Star];

    /// <summary>The shown pet lets itself be heard.</summary>
    public void Greet()
    {
        if (Audio.Has("PetIdle" + Shown.Id))
            Audio.Play("PetIdle" + Shown.Id);
    }

    public override void OnSkillTreeClick() => S.ViewManager.Open<PetSkillTreeView>(new PetSkillTreeViewModel(Shown.Id, Cells));

    public override IModelCommand CreateBuyCommand() => new BuyPetCommand(Shown.Id);

    public override IModelCommand CreateSelectCommand() => new SelectPetCharacterCommand(HasShown ? Shown.Id : null);

    public override IModelCommand CreateUpgradeCommand(bool onlyTestIfSuccess) => new UpgradePetCommand(Shown.Id, onlyTestIfSuccess);

    public override IModelCommand CreateStarCommand(bool onlyTestIfSuccess) => new UpgradePetStarCommand(Shown.Id, onlyTestIfSuccess);

    public override IViewBase? OpenUnlocked() => S.ViewManager.ForceOpen<UnlockPetView>(new UnlockPetViewModel(Shown.Id));

    public override IViewBase? OpenUpgradeResult() =>
        S.ViewManager.ForceOpen<PetUpgradeResultView>(new LevelResultViewModel(this, "Popup.Pet"));

    public override IViewBase? OpenStarResult() => S.ViewManager.ForceOpen<PetUpgradeStarResultView>(new StarResultViewModel(this));

    protected override SortTypes ResolveSortType(int savedValue) => SortCycle.ElementAtOrDefault(savedValue);

    protected override void OnPicked()
    {
        Equip();
        Greet();
    }

    protected override List<CharacterMaterialViewModel> GetMaterials()
    {
        var pet = Shown.Owned!;
        var treats = CharacterMaterialViewModel.Of(CurrencyType.PetTreat, pet.LvlUpCurrencyNeeded);
        return pet.IsPromotion ? [treats, CharacterMaterialViewModel.Of(CurrencyType.PetMedal, pet.UpgradePromotionPrice)] : [treats];
    }

    // Its pet comes into view, also if it is the same and the player was only looking at another.
    private void OnLoadoutChanged(int loadout)
    {
        SelectShownCharacter(S.PlayerModel.EquipmentModel.GetEquippedPet());
        Greet();
    }

    private void Equip()
    {
        if (Shown.IsBought || !HasShown)
            S.ModelCommandManager.Execute(CreateSelectCommand());
    }
}
