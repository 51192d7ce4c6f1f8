using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Upgrades;

public sealed class MasteryResetViewModel(UpgradeItemModel upgradeItem) : ViewModelBase
{
    public UpgradeItemViewModel ResetItemViewModel { get; } = new(upgradeItem);
    public IModelCommand Command { get; } = new MasteryResetCommand(upgradeItem);
    public int Price => MasteryResetCommand.Cost;
}

/// <summary>Asks before an upgrade's mastery is taken back.</summary>
public sealed class MasteryResetView : ViewBase<MasteryResetViewModel>
{
    public void OnResetSuccess()
    {
        ForceClose();
        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject();
    }
}
