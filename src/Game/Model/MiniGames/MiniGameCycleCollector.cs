using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Does at the end of a cycle all that the player could still do: claims the tasks, plays every ticket and claims the milestones.</summary>
public static class MiniGameCycleCollector
{
    // How each game is played without a screen, as often as the player has tickets. What it gives is added to the list.
    private static readonly Dictionary<MiniGameType, Action<MiniGameEventModel, RewardListModel>> Games = new()
    {
        [MiniGameType.KeepsakeCarnival] = TradeTokens,
    };

    /// <summary>Everything it gives is the player's already. Tickets from tasks are not listed: they are played.</summary>
    public static RewardListModel Collect(MiniGameEventModelType kind)
    {
        var summary = new RewardListModel();
        if (S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind) is not { MiniGameEventData: { } cycle } game)
            return summary;

        foreach (var task in game.TasksModel.Tasks.Keys.Select(game.TasksModel.GetTask).OfType<MiniGameEventTaskModel>())
            while (task.CanClaimReward && Run(new CollectMiniGameEventTaskCommand(task)))
            {
            }

        if (game.GetNumberTimesCanPlayMiniGame() > 0)
            Games.GetValueOrDefault(cycle.MiniGame)?.Invoke(game, summary);

        foreach (var row in S.GameData.MiniGameEventMilestoneRewards.Where(row => row.Id == cycle.MilestonesId))
            if (game.MilestonesModel.CanClaimReward(row.Target))
                Run(new CollectMiniGameMilestoneCommand(kind, row.Target), summary);

        S.PlayerModel.GachaModel.LastGachaResult = summary;
        S.ModelCommandManager.Execute(new EmptyCommand());
        return summary;
    }

    /// <summary>Runs a command that grants, and adds what it gave.</summary>
    public static bool Run(IModelCommand command, RewardListModel? summary = null)
    {
        if (S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) != ModelCommandErrorType.Ok)
            return false;

        summary?.AddRewards(S.PlayerModel.GachaModel.LastGachaResult, combineSameRewards: true);
        return true;
    }

    // Keys for boxes are good at the next stall too.
    private static void TradeTokens(MiniGameEventModel game, RewardListModel summary)
    {
        if (S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.CarnivalToken) >= MiniGameKeepsakeCarnivalClaimMainRewardCommand.Price)
            Run(new MiniGameKeepsakeCarnivalClaimMainRewardCommand(game.MiniGameEventData!.MiniGameRewardsId), summary);
    }
}
