using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Spins without a wheel to look at.</summary>
public static class WheelRules
{
    /// <summary>Spends all tickets of the cycle. The caller saves and shows that by a plain command.</summary>
    /// <returns>All that was won, which the player already has.</returns>
    public static RewardListModel SpinAll(MiniGameEventData cycle)
    {
        var won = new RewardListModel();
        for (var tickets = S.PlayerModel.CurrencyInventory.GetAmount(cycle.Currency); tickets > 0; tickets--)
        {
            if (!Succeeds(new MiniGameEventSpinWheelInitCommand(cycle.MiniGameRewardsId, cycle.Currency)))
                break;
            if (Succeeds(new MiniGameEventSpinWheelCollectCommand()))
                won.AddRewards(S.PlayerModel.GachaModel.LastGachaResult, combineSameRewards: true);
        }

        return won;
    }

    private static bool Succeeds(IModelCommand command) =>
        S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) == ModelCommandErrorType.Ok;
}
