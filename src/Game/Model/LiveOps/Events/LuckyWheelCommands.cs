using System.Globalization;
using Drovane.Data;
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

    /// <summary>The piece leaves the wheel with its first winner.</summary>
    public static bool IsClaimableOnlyOnce(LiveEventDetailData piece) => piece.Detail3.Equals("once", StringComparison.OrdinalIgnoreCase);

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveEventsModel.Events.Get(EventId) is not { } liveEvent)
            return CommandHelpers.Refuse($"LiveEventSpinWheelInitCommand: event '{EventId}' not found");
        if (liveEvent.LiveEventModelDetails is not { } details)
            return CommandHelpers.Refuse($"LiveEventSpinWheelInitCommand: event '{EventId}' Details not found");
        if (!Cashier.CanAfford(CurrencyType.LuckyWheel, 1, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse("LiveEventSpinWheelInitCommand: can't pay for the wheel");
        if (Draw(details) is not { } piece)
            return ModelCommandErrorType.Error;

        player.LiveEventsModel.LastLuckyWheelReward = piece.Detail;
        player.LiveEventsModel.LastLuckyWheelEventId = EventId;
        player.LiveEventsModel.LastLuckyWheelResult = player.GachaModel.GetGachaRewards(piece.Detail);
        player.GachaModel.LastGachaResult = player.LiveEventsModel.LastLuckyWheelResult;
        Cashier.Pay(CurrencyType.LuckyWheel, 1, currencyExchangeAllowed: false, "spin_wheel", EventId);
        return ModelCommandErrorType.Ok;
    }

    // Null when nothing is left on the wheel.
    private LiveEventDetailData? Draw(LiveEventModelDetails details)
    {
        var pieces = LiveEventModelDetails.GetDetailsData(EventId).FindAll(row => row.Type == LiveEventModelDetails.DetailWheel);
        var weights = pieces.ConvertAll(GetWeight);
        for (var i = 0; i < pieces.Count; i++)
            if (IsClaimableOnlyOnce(pieces[i]) && details.LuckyWheelCollectedIndices?.Contains(i) == true)
                weights[i] = 0;

        var roll = Rng.Range(0, weights.Sum());
        for (var i = 0; i < pieces.Count; i++)
        {
            if (roll < weights[i])
                return pieces[i];
            roll -= weights[i];
        }

        return null;
    }

    private static int GetWeight(LiveEventDetailData piece)
    {
        if (int.TryParse(piece.Detail2, NumberStyles.None, CultureInfo.InvariantCulture, out var weight))
            return weight;

        S.Log.Error($"LiveEventDetails: wheel '{piece.Id}' has '{piece.Detail}' with the weight '{piece.Detail2}'");
        return 0;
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
