using Drovane.Model.Commands;

namespace Drovane.DebugTools;

/// <summary>More attempts at an event, also beyond its usual number.</summary>
public sealed class AddArenaPvPDevAttemptsCommand(string liveEventId, int amount) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(liveEventId)?.AttemptsLeftCurrencyModel is not { } attempts)
        {
            S.Log.Error($"AddArenaPvPDevAttemptsCommand: Live event Model with Id '{liveEventId}' not found.");
            return ModelCommandErrorType.Error;
        }

        attempts.Add(amount, canOverflowSoftLimit: true);
        return ModelCommandErrorType.Ok;
    }
}
