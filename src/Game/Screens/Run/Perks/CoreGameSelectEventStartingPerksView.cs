using Drovane.Run;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

/// <summary>The reels spin again after each pick, until the last.</summary>
public sealed class CoreGameSelectEventStartingPerksView : PerkChoiceView<CoreGameSelectEventStartingPerksViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(PerkSources.EventStartManyPerks, OnPerkChosen);
    }

    private void OnPerkChosen(string perkId)
    {
        Context!.UpdatePerksViewModel();
        UpdateBindings();
        if (S.PlayerModel.CoreGameModel!.EventStartManyPerkNumber > 0)
            return;

        DrovaneLevelManager.Player?.OnEventStartPerksPicked();
        Close();
    }
}
