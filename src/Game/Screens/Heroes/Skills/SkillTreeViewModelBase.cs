using Drovane.Model.Commands;
using Drovane.Screens.Pets;

namespace Drovane.Screens.Heroes;

/// <summary>The tree of a hero or a pet, with the chosen skill on paper. Arrows lead to the others of the list.</summary>
public abstract class SkillTreeViewModelBase : ViewModelBase
{
    private readonly List<StarredItemViewModel> _owners;
    private List<SkillTreeItemViewModel> _skills = [];

    protected SkillTreeViewModelBase(string id, IEnumerable<StarredItemViewModel> owners)
    {
        _owners = [.. owners.Where(static owner => owner.Row is not null)];
        Shown = _owners.Find(owner => owner.Id == id) ?? _owners[0];
        UpdateTree();
    }

    public StarredItemViewModel Shown { get; private set; }
    public IReadOnlyList<SkillTreeLevelItemViewModel> LevelItemViewModels { get; private set; } = [];
    public SkillTreeItemViewModel? Selected { get; private set; }

    public bool HasOthers => _owners.Count > 1;

    /// <summary>It gives rings back. The first skill of a pet is free, and alone not worth the gems.</summary>
    public bool CanReset => _skills.Exists(static skill => skill is { Learned: true, Row.RingsCost: > 0 });

    public string Title => Texts.Get("Skills.Title{Learned}{All}", _skills.Count(static skill => skill.Learned), _skills.Count);
    public string LearnText => Texts.Get(Selected is { Learned: true } ? "Skills.Learned" : "Popup.LearnSkill.Button");
    public int Price => Selected is { Learned: false } skill ? skill.Row.SoftCost : 0;
    public string? HeroId => Shown is CharacterItemViewModel ? Shown.Id : null;
    public string? PetId => Shown is PetItemViewModel ? Shown.Id : null;

    public abstract string InfoTooltip { get; }
    public abstract IModelCommand? LearnCommand { get; }

    public void OnClickLeft() => Turn(_owners.Count - 1);

    public void OnClickRight() => Turn(1);

    public void OnLearnSuccess()
    {
        Audio.Play("CharacterLevelUpPop");
        View?.Object.GetBelow<CharacterUiLoader>()?.Cheer();
        SelectNext();
        View?.UpdateBindings();
    }

    /// <summary>All is forgotten, so the paper turns back to the first skill.</summary>
    public void OnReset()
    {
        SelectNext();
        View?.UpdateBindings();
    }

    public abstract void Reset();

    private void Turn(int step)
    {
        Shown = _owners[(_owners.IndexOf(Shown) + step) % _owners.Count];
        UpdateTree();
        View?.UpdateBindings();
    }

    private void UpdateTree()
    {
        var treeId = Shown.Tree?.SkillTreeId ?? Shown.Row!.SkillTreeId;
        _skills = Shown is PetItemViewModel
            ? [.. S.GameData.PetSkillTrees.Where(row => row.Id == treeId).Select(row => new SkillTreeItemViewModel(Shown, row))]
            : [.. S.GameData.SkillTrees.Where(row => row.Id == treeId).Select(row => new SkillTreeItemViewModel(Shown, row))];
        _skills.ForEach(skill => skill.Picked = Select);

        LevelItemViewModels = [.. _skills.GroupBy(static skill => skill.Row.Level).SelectMany(static level => level.Chunk(2))
            .Select(static pair => new SkillTreeLevelItemViewModel(pair[0], pair.ElementAtOrDefault(1)))];
        foreach (var (before, level) in LevelItemViewModels.Zip(LevelItemViewModels.Skip(1)))
            (before.Next, level.Previous) = (level, before);

        SelectNext();
    }

    private void SelectNext() => Select(_skills.Find(static skill => !skill.IsOutOfReach && !skill.Learned)
        ?? _skills.Find(static skill => !skill.Learned) ?? _skills.LastOrDefault());

    private void Select(SkillTreeItemViewModel? selected)
    {
        Selected = selected;
        _skills.ForEach(skill => skill.IsSelected = skill == selected);
    }
}
