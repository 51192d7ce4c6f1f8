using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;

namespace Drovane.Model.MiniGames;

/// <summary>
/// Spins the wheel for a ticket. What it stops at is drawn at once and given when the player collects it, so that a spin survives a
/// restart.
/// </summary>
public sealed class MiniGameEventSpinWheelInitCommand(string eventId, CurrencyType currencyType) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveOpsModel.MiniGameEventModel?.WheelModel is not { } wheel)
            return CommandHelpers.Refuse("MiniGameEventSpinWheelInitCommand: wheel model not found");
        if (!Cashier.CanAfford(currencyType, 1, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse("MiniGameEventSpinWheelInitCommand: can't pay for the wheel");

        var pieces = WheelPieces.Get(eventId);
        wheel.LuckyWheelSpinsCount++;
        if (WheelPieces.Draw(wheel.GetWeights(pieces, wheel.LuckyWheelSpinsCount)) is not { } index)
            return ModelCommandErrorType.Error;

        if (WheelPieces.IsPityReward(pieces[index]))
            wheel.LuckyWheelSpinsCount = 0;
        wheel.LastLuckyWheelReward = pieces[index].Detail;
        wheel.LastLuckyWheelEventId = eventId;
        wheel.LastLuckyWheelResult = player.GachaModel.GetGachaRewards(pieces[index].Detail);
        Cashier.Pay(currencyType, 1, currencyExchangeAllowed: false, "spin_wheel_mini_game_event", eventId);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what the wheel stopped at.</summary>
public sealed class MiniGameEventSpinWheelCollectCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveOpsModel.MiniGameEventModel is not { WheelModel: { LastLuckyWheelReward: { } reward } wheel } game)
            return CommandHelpers.Refuse("MiniGameEventSpinWheelCollectCommand: can't collect the wheel ");

        // A spin saved by an older version has no result of its own.
        player.GachaModel.LastGachaResult = wheel.LastLuckyWheelResult ?? player.GachaModel.GetGachaRewards(reward);
        game.CountPlay();
        game.AddGameplayRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true);
        TakeOff(wheel.LastLuckyWheelEventId, reward);
        wheel.ForgetSpin();
        return ModelCommandErrorType.Ok;
    }

    // In one step with the prize, so that it can't be won twice.
    private static void TakeOff(string? eventId, string reward)
    {
        var pieces = WheelPieces.Get(eventId);
        var index = pieces.FindIndex(piece => piece.Detail == reward);
        if (index >= 0 && WheelPieces.IsClaimableOnlyOnce(pieces[index]))
            S.ModelCommandManager.Execute(new MiniGameEventLuckyWheelCollectCommand(index), updateUiBinders: false, fastExecute: true);
    }
}

/// <summary>Takes a piece that can be won once off the wheel, up to the next cycle.</summary>
public sealed class MiniGameEventLuckyWheelCollectCommand(int rewardIndex) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveOpsModel.MiniGameEventModel?.WheelModel is not { } wheel)
            return ModelCommandErrorType.Error;

        wheel.LuckyWheelCollectedIndices ??= [];
        if (!wheel.LuckyWheelCollectedIndices.Contains(rewardIndex))
            wheel.LuckyWheelCollectedIndices.Add(rewardIndex);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Forgets a spin whose event is gone.</summary>
public sealed class MiniGameEventSpinWheelResetCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.MiniGameEventModel?.WheelModel.ForgetSpin();
        return ModelCommandErrorType.Ok;
    }
}
