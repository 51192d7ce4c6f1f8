using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Equipment;

namespace Drovane.Screens.Heroes;

public sealed class CharacterItemDetailsView : CollectionView<CharacterItemDetailsViewModel>;

/// <summary>The heroes. Choosing one that the player owns makes him the current one.</summary>
public sealed class CharacterItemDetailsViewModel : CollectionViewModel
{
    public const string SortPlayerPrefsId = "Characters.SortType";

    public CharacterItemDetailsViewModel(IEnumerable<CharacterItemViewModel> heroes, string? characterId)
        : base(heroes, characterId, showList: true) { }

    /// <summary>One hero alone.</summary>
    public CharacterItemDetailsViewModel(string characterId)
        : base([new CharacterItemViewModel(characterId)], characterId, showList: false) { }

    public string CharacterId => Shown.Id;

    public override string HeroId => Shown.Id;
    public override string? PetId => S.PlayerModel.EquipmentModel.GetEquippedPet();
    public override string Description => CharactersConverters.GetCharacterDescription(Shown.Id);
    public override string NotEnoughShardsTextId => "Popup.Character.Detail.NotEnoughShards";
    public override string BuyOrigin => "buy_character";
    public override string ListMarker => "HeroesList";

    public override string? WhyNoLevel => Hero switch
    {
        null => Texts.Get("Generic.Character.Locked"),
        { HasPlayerLevelNeeded: false } => Texts.Get("Popup.PlayerLevelNeeded.Character." + (IsPromotion ? "Promotion" : "LevelUp"),
            Hero.UpgradeData?.PlayerLevel ?? Hero.Level),
        { HasPromotionCurrency: false } => Texts.Get("Popup.Character.Detail.NotEnoughPromotionCurrency",
            Hero.UpgradePromotionPrice - Hero.PromotionCurrencyAmount),
        { HasLvlUpCurrency: false } => Texts.Get("Popup.Character.Detail.NotEnoughLvlUpCurrency",
            Hero.RainbowLvlUpCurrencyNeeded - Hero.RainbowLvlUpCurrencyUsed),
        _ => null,
    };

    protected override MagicItemShelf MagicItems { get; } = new(MagicItemHelpers.ShowInCharacterView);
    protected override string ListTitle => Texts.Get("Button.CharacterType.Heroes");
    protected override string SortPreference => SortPlayerPrefsId;
    protected override SortTypes[] SortCycle => [SortTypes.Default, SortTypes.Elemental, SortTypes.Level, SortTypes.Star];

    private CharacterItemModel? Hero => (CharacterItemModel?)Shown.Owned;

    public override void OnSkillTreeClick() => S.ViewManager.Open<SkillTreeView>(new SkillTreeViewModel(Shown.Id, Cells));

    public override IModelCommand CreateBuyCommand() => new BuyCharacterCommand(Shown.Id);

    public override IModelCommand CreateSelectCommand() => new SelectCharacterCommand(Shown.Id);

    public override IModelCommand CreateUpgradeCommand(bool onlyTestIfSuccess) => new UpgradeCharacterCommand(Shown.Id, onlyTestIfSuccess);

    public override IModelCommand CreateStarCommand(bool onlyTestIfSuccess) => new UpgradeCharacterStarCommand(Shown.Id, onlyTestIfSuccess);

    public override IViewBase? OpenUnlocked() => S.ViewManager.ForceOpen<UnlockCharacterView>(new UnlockCharacterViewModel(Shown.Id));

    public override IViewBase? OpenUpgradeResult() =>
        S.ViewManager.ForceOpen<CharacterUpgradeResultView>(new LevelResultViewModel(this, "Popup.Character"));

    public override IViewBase? OpenStarResult() => S.ViewManager.ForceOpen<CharacterUpgradeStarResultView>(new StarResultViewModel(this));

    protected override SortTypes ResolveSortType(int savedValue) => CharacterItemSortHelper.ResolveSortType(savedValue);

    protected override void OnPicked()
    {
        if (Shown.IsBought && S.PlayerModel.CurrentCharacter != Shown.Id)
            S.ModelCommandManager.Execute(CreateSelectCommand());
    }

    protected override List<CharacterMaterialViewModel> GetMaterials()
    {
        var hero = Hero!;
        var tea = CharacterMaterialViewModel.OfHero(hero.LvlUpCurrencyId,
            hero.PlayerStandardLvlUpCurrencyAmount + hero.RainbowLvlUpCurrencyUsed,
            hero.LvlUpCurrencyNeeded);
        // One count for both kinds: a second tea bag would look like a second price.
        if (hero.RainbowLvlUpCurrencyUsed > 0)
            tea = tea with
            {
                Tooltip = tea.Tooltip + "<br>" + Texts.Get("Popup.Character.Detail.UsingRainbowLvlCurrency{Number}{Owned}",
                    hero.RainbowLvlUpCurrencyUsed, hero.PlayerRainbowLvlUpCurrencyAmount),
            };
        List<CharacterMaterialViewModel> materials = hero.LvlUpCurrencyNeeded > 0 ? [tea] : [];
        if (hero.IsPromotion)
            materials.Add(CharacterMaterialViewModel.OfHero(CharactersModel.Promotion, hero.PromotionCurrencyAmount,
                hero.UpgradePromotionPrice));

        return materials;
    }
}
