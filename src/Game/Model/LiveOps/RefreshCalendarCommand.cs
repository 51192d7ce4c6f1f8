using Drovane.Model.Commands;

namespace Drovane.Model.LiveOps;

/// <summary>Does for shop, season, events and offers what a new session would.</summary>
public sealed class RefreshCalendarCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.RefreshCalendar();
        new UpdateSeasonalPassCommand().Execute();
        return new InitLiveOpsCommand().Execute();
    }
}
