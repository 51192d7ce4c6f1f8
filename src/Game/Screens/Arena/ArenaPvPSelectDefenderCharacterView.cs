using Drovane.Screens.Leagues;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Arena;

public sealed class ArenaPvPSelectDefenderCharacterView : ViewBase<ArenaPvPSelectDefenderCharacterViewModel>
{
    public const string ViewSourceId = "arena_pvp_select_defender_view";

    public override bool NeedInitTopMenuBar => true;

    public void OnDone() => Close();

    public override void OnOpen()
    {
        base.OnOpen();
        FeatureEngagement.View(ViewSourceId, FeatureEngagement.Category.ArenaPvP, "defender_" + ArenaPvPLeague.GetArenaId());
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => LeagueView.ShowTitleAlone(model, hidesBack: false);
}
