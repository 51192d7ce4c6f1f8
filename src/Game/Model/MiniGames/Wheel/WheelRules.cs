using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Spins without a wheel to look at.</summary>
public static class WheelRules
{
    /// <summary>
    /// Ends the turn that was cut off, and spends all tickets of the cycle. The caller saves and shows that by a plain command.
    /// </summary>
    /// <param name="paid">Hears of each ticket.</param>
    /// <returns>All that was won, which the player already has.</returns>
    public static RewardListModel SpinAll(MiniGameEventData cycle, Action? paid = null)
    {
        var won = new RewardListModel();
        if (S.PlayerModel.LiveOpsModel.MiniGameEventModel is { WheelModel.LastLuckyWheelReward: not null })
            Collect(won);
        for (var tickets = S.PlayerModel.CurrencyInventory.GetAmount(cycle.Currency); tickets > 0; tickets--)
        {
            if (!Succeeds(new MiniGameEventSpinWheelInitCommand(cycle.MiniGameRewardsId, cycle.Currency)))
                break;
            paid?.Invoke();
            Collect(won);
        }

        return won;
    }

    private static void Collect(RewardListModel won)
    {
        if (Succeeds(new MiniGameEventSpinWheelCollectCommand()))
            won.AddRewards(S.PlayerModel.GachaModel.LastGachaResult, combineSameRewards: true);
    }

    private static bool Succeeds(IModelCommand command) =>
        S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) == ModelCommandErrorType.Ok;
}
