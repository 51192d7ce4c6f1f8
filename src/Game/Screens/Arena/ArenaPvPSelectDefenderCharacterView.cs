using Drovane.Screens.Leagues;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Arena;

public sealed class ArenaPvPSelectDefenderCharacterView : ViewBase<ArenaPvPSelectDefenderCharacterViewModel>
{
    public const string ViewSourceId = "arena_pvp_select_defender_view";

    [Authored("Steps through the loadouts.", Required = true)] public LeftRightSelector LoadoutSelector { get; init; } = null!;

    public override bool NeedInitTopMenuBar => true;

    public void OnLocalPlayerLoadoutChanged() => Context?.SelectLoadout(LoadoutSelector.Index);

    public void OnDone() => Close();

    public override void OnOpen()
    {
        base.OnOpen();
        LoadoutSelector.Items = Context!.LoadoutNames;
        LoadoutSelector.Index = S.PlayerModel.EquipmentModel.CurrentLoadout;
        FeatureEngagement.View(ViewSourceId, FeatureEngagement.Category.ArenaPvP, "defender_" + ArenaPvPLeague.GetArenaId());
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => LeagueView.ShowTitleAlone(model, hidesBack: false);
}
