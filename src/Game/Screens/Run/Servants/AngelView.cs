using Drovane.Model.LiveOps;

namespace Drovane.Screens.Run;

/// <summary>The Matron lets nobody go without a gift.</summary>
public sealed class AngelView : ViewBase<AngelViewModel>
{
    public override void OnClose()
    {
        S.PlayerModel.BlackboardModel.IncreaseCounter(DrovaneSeasonalPassConstants.TaskTalkAngel, 1);
        base.OnClose();
    }
}
