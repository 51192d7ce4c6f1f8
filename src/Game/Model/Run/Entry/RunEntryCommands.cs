using Drovane.Model.Commands;

namespace Drovane.Model.Run;

/// <summary>Chooses the world that the menu shows and plays.</summary>
public sealed class SelectWorldCommand(int worldId) : IModelCommand
{
    public int WorldId { get; } = worldId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.IsWorldLocked(WorldId))
            return CommandHelpers.Refuse($"SelectWorldCommand: world '{WorldId}' is locked.");

        S.PlayerModel.CurrentWorld = WorldId;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Lets a run go on that was under way when the game was closed.</summary>
public sealed class RestoreCoreGameCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CoreGameModel is not { } run)
            return ModelCommandErrorType.Error;

        run.RestoreCoreGame();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives back what a run cost that came to nothing. Once.</summary>
/// <param name="energyAmount">The energy.</param>
/// <param name="refundContinue">Also what a continue cost.</param>
/// <param name="additionalCurrencyType">The key of a castle, or none.</param>
/// <param name="additionalCurrencyAmount">How many.</param>
public sealed class RefundRunCurrenciesCommand(
    int energyAmount, bool refundContinue, CurrencyType additionalCurrencyType, int additionalCurrencyAmount) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { IsRefunded: false } run)
            return ModelCommandErrorType.Error;

        var reason = "refund_end_tower_energy";
        if (player.LiveEventsModel.PlayedEventId is not null)
        {
            reason = "refund_live_event_on_cancel";
            player.LiveEventsModel.PlayedLiveEventModel?.AttemptsLeftCurrencyModel?.Add(1, canOverflowSoftLimit: false);
        }

        if (player.EnergyRefundable > 0)
            player.AddItem(nameof(CurrencyType.Energy), energyAmount, 0, canOverflowSoftLimit: true, reason);
        if (additionalCurrencyType != CurrencyType.None && additionalCurrencyAmount > 0)
            player.AddItem(additionalCurrencyType.ToString(), additionalCurrencyAmount, 0, canOverflowSoftLimit: true, reason);
        if (refundContinue && player.ContinueUsed != 0)
            player.AddItem(player.ContinueUsedCurrencyType.ToString(), player.ContinueUsedCurrencyAmount, 0, canOverflowSoftLimit: true,
                reason);
        player.EnergyRefundable = 0;
        run.IsRefunded = true;
        return ModelCommandErrorType.Ok;
    }
}
