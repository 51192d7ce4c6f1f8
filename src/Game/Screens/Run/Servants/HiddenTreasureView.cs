using Drovane.Model.LiveOps;

namespace Drovane.Screens.Run;

/// <summary>The loose floorboard.</summary>
public sealed class HiddenTreasureView : ChestView<HiddenTreasureViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        S.PlayerModel.BlackboardModel.IncreaseCounter(DrovaneSeasonalPassConstants.TaskFindHiddenTreasure, 1);
    }
}
