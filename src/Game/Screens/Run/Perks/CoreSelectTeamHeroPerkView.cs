using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

public sealed class CoreSelectTeamHeroPerkView : PerkChoiceView<CoreSelectTeamHeroPerkViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        Machine.Init(PerkSources.TeamPitySuper, static _ => S.PlayerModel.CoreGameModel!.RemovedHeroSuperPerkId = "");
    }
}
