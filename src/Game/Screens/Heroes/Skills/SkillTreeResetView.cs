using Drovane.Model.Commands;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Heroes;

public sealed class SkillTreeResetViewModel(string name, int price, IModelCommand command) : ViewModelBase
{
    public string Name { get; } = name;
    public int Price { get; } = price;
    public IModelCommand Command { get; } = command;
}

/// <summary>Asks before a hero or a pet forgets all skills for gems.</summary>
public sealed class SkillTreeResetView : ViewBase<SkillTreeResetViewModel>
{
    public void OnResetSuccess()
    {
        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showRewardsView: false);
        ForceClose();
    }
}
