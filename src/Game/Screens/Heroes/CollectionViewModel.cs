using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Progression;
using Drovane.Screens.Equipment;

namespace Drovane.Screens.Heroes;

/// <summary>What the screens of heroes and pets share: a list to choose from, the chosen one, and the ways to make it grow.</summary>
public abstract class CollectionViewModel : ViewModelBase
{
    private readonly List<StarredItemViewModel> _cells;
    private (int Level, int Stars, int Skills) _statsAt;
    private StarredItemViewModel? _along;

    protected CollectionViewModel(IEnumerable<StarredItemViewModel> cells, string? shownId, bool showList)
    {
        _cells = [.. cells];
        _cells.ForEach(cell => cell.Picked = picked => Pick((StarredItemViewModel)picked));
        ShowRightPartScreen = showList;
        ShowBonuses = !showList;
        Shown = _cells.Find(cell => cell.Id == shownId) ?? _cells[0];
        _along = FindAlong();
    }

    /// <summary>False where the screen is about one alone: its bonuses then stand in place of the list.</summary>
    public bool ShowRightPartScreen { get; }

    public bool ShowBonuses { get; set; }
    public SortTypes SortType { get; private set; }
    public IReadOnlyList<StarredItemViewModel> Cells { get; private set; } = [];

    /// <summary>The cells, below the magic items that the player holds for them.</summary>
    public IReadOnlyList<object> Rows => MagicItems.Items.Count > 0 ? [MagicItems, .. Cells] : Cells;

    public StarredItemViewModel Shown { get; private set; }
    public IReadOnlyList<StatLineViewModel> Stats { get; private set; } = [];
    public IReadOnlyList<BonusItemViewModel> Bonuses { get; private set; } = [];
    public PerkFacts? Perk { get; private set; }

    public string CurrentSortLocalized => Texts.Get(CharacterItemSortHelper.GetSortLocalizationKey(SortType));
    public string Title =>
        ShowBonuses ? Texts.Get("Heroes.Bonuses") : $"{ListTitle}  {_cells.Count(static cell => cell.IsBought)} / {Count}";
    public string BonusesButtonText => ShowBonuses ? ListTitle : Texts.Get("Heroes.Bonuses");
    public bool HasShown => Shown.Row is not null;
    public string GrowMarker => Shown.IsBought ? "GrowButton" : "UnlockButton";
    public bool ShowSkillTreeButton => SkillTreeModel.IsFeatureUnlocked();
    public bool CanLearnNewSkill => Shown.Owned is { CanLearnNewSkill: true };
    public bool IsPromotion => Shown.Owned is { IsPromotion: true };
    public bool ShowNextStar => Shown.Owned is { IsMaxStarsLevel: false };
    public bool IsMaxLevel => Shown.Owned is { IsMaxLevel: true };
    public Sprite? Emblem => CharactersConverters.GetElementalIcon(Shown.Element) ?? Assets.Get<Sprite>("Glyphs/Paw");

    public string SkillTreeButtonDisabledTooltipText =>
        Texts.Get("Button.SkillTreeDisabled.Tooltip", FeatureSwitch.GetLevelFeatureUnlocksAt(SkillTreeModel.TutorialId));

    public string? UnlockWithStarsText => Shown is { IsBought: false, Row.StartStar: > 0 and var stars }
        ? Texts.Get("Popup.Character.Detail.UnlocksWithStars{Stars}", stars)
        : null;

    public IReadOnlyList<CharacterMaterialViewModel> Materials => Shown.Owned is null or { IsMaxLevel: true } ? [] : GetMaterials();

    /// <summary>The figures on the plinth and beside it.</summary>
    public abstract string? HeroId { get; }

    public abstract string? PetId { get; }
    public abstract string Description { get; }

    /// <summary>Why the next level can't be had, coins apart. Null when it can.</summary>
    public abstract string? WhyNoLevel { get; }

    /// <summary>How the ids of its texts about shards begin.</summary>
    public abstract string NotEnoughShardsTextId { get; }

    public abstract string BuyOrigin { get; }
    public abstract string ListMarker { get; }

    protected abstract MagicItemShelf MagicItems { get; }
    protected abstract string ListTitle { get; }
    protected abstract string SortPreference { get; }

    /// <summary>The orders that the button goes through. The place of each is the number that is stored.</summary>
    protected abstract SortTypes[] SortCycle { get; }

    private int Count => _cells.Count(static cell => cell.Row is not null);

    public override void Update()
    {
        // Somebody from a reward may have taken the place while this page lay below.
        if (FindAlong() is { } along && along != _along)
        {
            _along = along;
            if (along != Shown)
                Show(along);
        }

        if (Cells.Count == 0)
            Refresh();
        else if (_statsAt != GetGrowth())
            ReadStats();
    }

    /// <summary>After a change of who is owned, or of levels and stars.</summary>
    public void Refresh()
    {
        SortType = ResolveSortType(S.PlayerPrefs.GetInt(SortPreference, 0));
        _cells.Sort((x, y) => CharacterItemSortHelper.CompareCollection(x, y, SortType));
        Cells = [.. _cells];
        Show(Shown);
    }

    public void OnSortClick()
    {
        S.PlayerPrefs.SetInt(SortPreference, (Array.IndexOf(SortCycle, SortType) + 1) % SortCycle.Length);
        Refresh();
        View?.UpdateBindings();
    }

    /// <summary>The way back leads from the bonuses to the list. False where it leads out of the page.</summary>
    public bool LeaveBonuses()
    {
        if (!ShowBonuses || !ShowRightPartScreen)
            return false;

        ShowBonuses = false;
        View?.UpdateBindings();
        return true;
    }

    /// <summary>Shows somebody without taking him along.</summary>
    public void SelectShownCharacter(string? id) => Show(_cells.Find(cell => cell.Id == (id ?? "")) ?? Shown);

    public abstract void OnSkillTreeClick();

    public abstract IModelCommand CreateBuyCommand();

    public abstract IModelCommand CreateSelectCommand();

    public abstract IModelCommand CreateUpgradeCommand(bool onlyTestIfSuccess);

    public abstract IModelCommand CreateStarCommand(bool onlyTestIfSuccess);

    public abstract IViewBase? OpenUnlocked();

    public abstract IViewBase? OpenUpgradeResult();

    public abstract IViewBase? OpenStarResult();

    protected abstract List<CharacterMaterialViewModel> GetMaterials();

    protected abstract SortTypes ResolveSortType(int savedValue);

    /// <summary>The player has chosen the one now shown.</summary>
    protected abstract void OnPicked();

    private StarredItemViewModel? FindAlong() => _cells.Find(static cell => cell.GoesAlong);

    private void Pick(StarredItemViewModel cell)
    {
        Show(cell);
        OnPicked();
    }

    private void Show(StarredItemViewModel shown)
    {
        Shown = shown;
        // Nobody has none, nor the button that leads back from them.
        ShowBonuses &= HasShown;
        _cells.ForEach(cell => cell.IsShown = cell == shown);
        Bonuses = HasShown ? [.. shown.GetPromotions(), .. Enumerable.Range(1, StarredItemModel.MaxStars).Select(shown.GetStarBonus)] : [];
        ReadStats();
    }

    private (int, int, int) GetGrowth() => (Shown.Level, Shown.Stars, Shown.Tree?.Learned.Count ?? 0);

    private void ReadStats()
    {
        _statsAt = GetGrowth();
        Stats = Shown.GetStatsWithOutlook();
        Perk = PerkFacts.Of(Shown);
    }
}
