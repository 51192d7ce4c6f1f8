using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.LiveOps;

/// <summary>
/// Spins the wheel of an event for a ticket. What it stops at is drawn at once and given when the player collects it,
/// so that a spin survives a restart.
/// </summary>
public sealed class LiveEventSpinWheelInitCommand(string eventId) : IModelCommand
{
    public string EventId { get; } = eventId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventSpinWheelInitCommand: event '{EventId}' not found");
        if (liveEvent.LiveEventModelDetails is not { } details)
            return CommandHelpers.Refuse($"LiveEventSpinWheelInitCommand: event '{EventId}' Details not found");
        if (!Cashier.CanAfford(CurrencyType.LuckyWheel, 1, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse("LiveEventSpinWheelInitCommand: can't pay for the wheel");
        var pieces = WheelPieces.Get(EventId);
        if (WheelPieces.Draw(WheelPieces.GetWeights(pieces, details.LuckyWheelCollectedIndices)) is not { } index)
            return ModelCommandErrorType.Error;

        var piece = pieces[index];
        player.LiveEventsModel.LastLuckyWheelReward = piece.Detail;
        player.LiveEventsModel.LastLuckyWheelEventId = EventId;
        player.LiveEventsModel.LastLuckyWheelResult = player.GachaModel.GetGachaRewards(piece.Detail);
        player.GachaModel.LastGachaResult = player.LiveEventsModel.LastLuckyWheelResult;
        Cashier.Pay(CurrencyType.LuckyWheel, 1, currencyExchangeAllowed: false, "spin_wheel", EventId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Takes a piece that can be won once off the wheel.</summary>
public sealed class LiveEventLuckyWheelCollectCommand(string eventId, int rewardIndex) : IModelCommand
{
    public string EventId { get; } = eventId;

    public int RewardIndex { get; } = rewardIndex;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventLuckyWheelCollectCommand: event '{EventId}' not found");
        if (liveEvent.LiveEventModelDetails is not { } details)
            return CommandHelpers.Refuse($"LiveEventLuckyWheelCollectCommand: event '{EventId}' Details not found");

        details.LuckyWheelCollectedIndices ??= [];
        if (!details.LuckyWheelCollectedIndices.Contains(RewardIndex))
            details.LuckyWheelCollectedIndices.Add(RewardIndex);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what the wheel stopped at.</summary>
public sealed class LiveEventSpinWheelCollectCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var (player, events) = (S.PlayerModel, S.PlayerModel.LiveEventsModel);
        if (events.LastLuckyWheelReward is null)
            return CommandHelpers.Refuse($"LiveEventSpinWheelCollectCommand: can't collect the wheel {events.LastLuckyWheelReward}");

        // A spin saved by an older version has no result of its own.
        var rewards = events.LastLuckyWheelResult ?? player.GachaModel.GetGachaRewards(events.LastLuckyWheelReward);
        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, "spin_wheel", events.LastLuckyWheelEventId);
        events.ForgetLuckyWheelSpin();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Forgets a spin whose event is gone.</summary>
public sealed class LiveEventSpinWheelResetCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveEventsModel.ForgetLuckyWheelSpin();
        return ModelCommandErrorType.Ok;
    }
}
