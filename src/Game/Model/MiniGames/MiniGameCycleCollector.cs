using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>
/// Does at the end of a cycle all that the player could still do: claims the tasks, plays every ticket and claims the milestones.
/// </summary>
public static class MiniGameCycleCollector
{
    // How each game spends all tickets without a screen. What it gives is the player's already.
    private static readonly Dictionary<MiniGameType, Func<MiniGameEventModel, int, RewardListModel>> Games = new()
    {
        [MiniGameType.Wheel] = static (game, _) => WheelRules.SpinAll(game.MiniGameEventData!),
        [MiniGameType.Board] = BoardGameRules.PlayAll,
        [MiniGameType.Digging] = static (_, tickets) => AutoDig.DigAutomatically(tickets),
        [MiniGameType.Bingo] = BingoHelper.PlayAll,
        [MiniGameType.KeepsakeCarnival] = static (game, _) => TradeTokens(game),
    };

    /// <summary>Everything it gives is the player's already. Tickets from tasks are listed where they aren't played.</summary>
    public static RewardListModel Collect(MiniGameEventModelType kind)
    {
        var summary = new RewardListModel();
        if (S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind) is not { MiniGameEventData: { } cycle } game)
            return summary;

        foreach (var task in game.TasksModel.Tasks.Keys.Select(game.TasksModel.GetTask).OfType<MiniGameEventTaskModel>())
            while (task.CanClaimReward && Run(new CollectMiniGameEventTaskCommand(task), cycle.GamifiedGacha ? summary : null))
            {
            }

        // The last ticket may be paid and not yet played out.
        var tickets = game.GetNumberTimesCanPlayMiniGame();
        if (tickets > 0 || game.OwesPrize)
            summary.AddRewards(Games[cycle.MiniGame](game, tickets), combineSameRewards: true);

        foreach (var row in S.GameData.MiniGameEventMilestoneRewards.Where(row => row.Id == cycle.MilestonesId))
            if (game.MilestonesModel.CanClaimReward(row.Target))
                Run(new CollectMiniGameMilestoneCommand(kind, row.Target), summary);

        S.PlayerModel.GachaModel.LastGachaResult = summary;
        S.ModelCommandManager.Execute(new EmptyCommand());
        return summary;
    }

    // Keys for boxes are good at the next stall too.
    private static RewardListModel TradeTokens(MiniGameEventModel game)
    {
        var prize = new RewardListModel();
        if (S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.CarnivalToken) >= MiniGameKeepsakeCarnivalClaimMainRewardCommand.Price)
            Run(new MiniGameKeepsakeCarnivalClaimMainRewardCommand(game.MiniGameEventData!.MiniGameRewardsId), prize);
        return prize;
    }

    private static bool Run(IModelCommand command, RewardListModel? gains = null)
    {
        if (S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) != ModelCommandErrorType.Ok)
            return false;

        gains?.AddRewards(S.PlayerModel.GachaModel.LastGachaResult, combineSameRewards: true);
        return true;
    }
}
