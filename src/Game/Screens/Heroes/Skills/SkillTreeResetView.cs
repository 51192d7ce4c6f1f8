using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run.Weapons;
using Drovane.Screens.Buying;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.TopBar;
using Drovane.Social;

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
