using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Currencies;
using Drovane.Model.Run;
using Drovane.Run.Perks;
using Drovane.Run.Skills;

namespace Drovane.Screens.Heroes;

/// <summary>One skill in the tree of a hero or a pet.</summary>
public sealed class SkillTreeItemViewModel : ViewModelBase
{
    private static readonly Color LitPipe = new(0.94f, 0.64f, 0.18f);
    private static readonly Color DarkPipe = new(0.29f, 0.25f, 0.47f);

    private readonly StarredItemViewModel? _owner;

    /// <summary>Without a hero it only tells about the skill.</summary>
    public SkillTreeItemViewModel(StarredItemViewModel? hero, SkillTreeData row)
    {
        var shared = row.AllHeroes ? "Shared" : "";
        var name = (row.Param is "Latest" or "All" or "Percent" ? "" : row.Param) + row.Effect;
        (_owner, Row) = (hero, row);
        Icon = AssetRepositoryConverters.GetIcon($"SkillIcon_{name}{shared}");
        SkillTreeName = Texts.Get($"Skill.{name}{(row.Param == "Percent" ? row.Param : "")}{shared}");
        Description = Describe(row, $"Skill.{row.Effect}{(row.Param == "Latest" ? "" : row.Param)}{shared}.Desc");
    }

    public SkillTreeItemViewModel(StarredItemViewModel? pet, PetSkillTreeData row)
    {
        (_owner, Row) = (pet, row);
        Icon = PerksConverters.GetPerkIcon(row.PerkEffect);
        SkillTreeName = PerksConverters.GetPerkName(row.PerkEffect);
        Description = PerksConverters.GetPetPerkDescription(row.PerkEffect);
    }

    public ISkillData Row { get; }
    public Sprite? Icon { get; }
    public string SkillTreeName { get; }
    public string? Description { get; }
    public bool IsSelected { get; set; }
    public Action<SkillTreeItemViewModel>? Picked { get; set; }

    public bool Learned => _owner?.Tree?.HasLearned(Row.Level, Row.Index) == true;
    public bool CanLearn => _owner?.Tree?.CanLearn(Row.Level, Row.Index) == true;
    public bool CanLearnOrLearned => Learned || CanLearn;
    public bool HasStars => _owner?.Owned?.Stars >= Row.StarNeeded;
    public int StarsLacking => Learned || HasStars ? 0 : Row.StarNeeded;
    public bool TakesRings => !Learned && Row.RingsCost > 0;
    public bool HasRingsNeeded => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.Ring) >= Row.RingsCost;
    public bool CanLearnAndHasRings => WhyNot is null && Cashier.CanAfford(CurrencyType.Soft, Row.SoftCost, currencyExchangeAllowed: false);
    public bool IsOutOfReach => !Learned && !(CanLearn && HasStars);
    public CharacterMaterialViewModel Rings => CharacterMaterialViewModel.Of(CurrencyType.Ring, Row.RingsCost);
    public string MarkerId => Row is SkillTreeData { Level: 0 } ? "FirstSkill" : "";
    public Color Tint => IsOutOfReach ? new Color(0.6f, 0.56f, 0.72f) : Color.White;
    public Color PipeIn => CanLearnOrLearned ? LitPipe : DarkPipe;
    public Color PipeOut => Learned ? LitPipe : DarkPipe;

    /// <summary>What stands in the way, coins apart. Null when nothing does.</summary>
    public string? WhyNot =>
        Learned ? Texts.Get("Skills.Learned")
        : _owner is not { IsBought: true } ? Texts.Get(Row is SkillTreeData ? "Generic.Character.Locked" : "Generic.Pet.Locked")
        : !HasStars ? Texts.Get("Skills.NeedsStars{Stars}", Row.StarNeeded)
        : !CanLearn ? Texts.Get("Popup.SkillTree.MissingPrevious")
        : !HasRingsNeeded ? Texts.Get("Popup.SkillTree.NotEnoughRings",
            Row.RingsCost - S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.Ring))
        : null;

    public void OnClick() => Picked?.Invoke(this);

    private static string? Describe(SkillTreeData row, string textId)
    {
        // Active skills ask for damage in percent of the hero's own.
        object value = SkillIds.All.Contains(row.Effect) ? row.Value1 / 100
            : row.Param == "Percent" ? $"{Math.Abs(row.Value1)}%" : row.Value1;
        return Texts.Find(textId, value, row.Value2) ?? StatsCalculatorHelper.GetStat(row.Effect, row.Param, row.Value1, row.Value2)
            .Take(1).Where(static stat => stat.ModifierType != StatModifier.ModifierTypes.None)
            .Select(stat => stat.GetLongDescription(row.AllHeroes)).FirstOrDefault();
    }
}
