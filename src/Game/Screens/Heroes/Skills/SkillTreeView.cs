using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Heroes;

public class SkillTreeView : ViewBase<SkillTreeViewModelBase>
{
    public override bool NeedInitTopMenuBar => true;

    public override string? OverrideTitle => Texts.Get("Heroes.Skills");

    public override void OnFocus(IViewBase closedView)
    {
        base.OnFocus(closedView);
        if (closedView is SkillTreeResetView && Context is { CanReset: false } tree)
            tree.OnReset();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.ShowTitle = model.ShowHard = model.ShowSoft = model.HideOptionsButton = true;
        model.SetCustomCurrencyHud(CurrencyType.Ring);
    }
}

public sealed class SkillTreeViewModel(string characterId, IEnumerable<StarredItemViewModel> heroes)
    : SkillTreeViewModelBase(characterId, heroes)
{
    public override string InfoTooltip => $"{Texts.Get("Popup.SkillTree.Tutorial")}<br><br>{Texts.Get("Popup.SkillTree.Tutorial.Rings")}";

    public override IModelCommand? LearnCommand =>
        Selected?.Row is { } row ? new CharacterSkillTreeLearnCommand(Shown.Id, row.Level, row.Index) : null;

    public override void Reset() => S.ViewManager.Open<SkillTreeResetView>(
        new SkillTreeResetViewModel(Shown.Name, CharacterSkillTreeResetCommand.Cost, new CharacterSkillTreeResetCommand(Shown.Id)));
}
