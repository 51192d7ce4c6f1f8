using Drovane.Model.LiveOps.Seasons;

namespace Drovane.Screens.Run.Servants;

/// <summary>The Matron lets nobody go without a gift.</summary>
public sealed class AngelView : ViewBase<AngelViewModel>
{
    public override void OnClose()
    {
        S.PlayerModel.BlackboardModel.IncreaseCounter(DrovaneSeasonalPassConstants.TaskTalkAngel, 1);
        base.OnClose();
    }
}
