using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

public sealed class CoreSelectStartPerkView : PerkChoiceView<CoreSelectStartPerkViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(Context!.PerkSource, OnPerkChosen);
    }

    // The Waiter has served, even if the game is closed before this screen is.
    private void OnPerkChosen(string perkId)
    {
        if (Context!.PerkSource == PerkSources.Gift)
            S.PlayerModel.CoreGameModel!.PerkRollServantsCollected++;
    }
}
