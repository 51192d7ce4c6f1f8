using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Pets;

public sealed class PetSkillTreeView : SkillTreeView;

public sealed class PetSkillTreeViewModel(string petId, IEnumerable<StarredItemViewModel> pets) : SkillTreeViewModelBase(petId, pets)
{
    public override string InfoTooltip => Texts.Get("Tooltip.Pets.Reset");

    public override IModelCommand? LearnCommand =>
        Selected?.Row is { } row ? new PetCharacterSkillTreeLearnCommand(Shown.Id, row.Level, row.Index) : null;

    public override void Reset() => S.ViewManager.Open<SkillTreeResetView>(
        new SkillTreeResetViewModel(Shown.Name, PetCharacterSkillTreeResetCommand.Cost, new PetCharacterSkillTreeResetCommand(Shown.Id)));
}
