using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Draws the prizes of the bingo card, and plays it without a screen.</summary>
public static class BingoHelper
{
    /// <summary>For a full line.</summary>
    public static string? GetRandomMajorReward(string? rewardsId) => PickRandomReward(rewardsId, major: true);

    /// <summary>For a single cell.</summary>
    public static string? GetRandomMinorReward(string? rewardsId) => PickRandomReward(rewardsId, major: false);

    /// <summary>By weight, or evenly where no row has any. Null when the table has no such prizes.</summary>
    public static string? PickRandomReward(string? rewardsId, bool major)
    {
        var rows = S.GameData.BingoRewardConfigDatas.FindAll(row => row.RewardsId == rewardsId
            && (major ? row.Index == 0 : row.Index >= 1));
        if (rows.Count == 0)
            return null;

        var total = rows.Sum(static row => row.Weight);
        if (total < 1)
            return rows[Rng.Range(0, rows.Count)].Reward;

        var roll = Rng.Range(0, total);
        return rows.Find(row => (roll -= row.Weight) < 0)?.Reward;
    }

    /// <summary>Claims every full line.</summary>
    public static RewardListModel ClaimArmedLines(MiniGameEventBingoModel card, bool fast)
    {
        var gains = new RewardListModel();
        while (card.ArmedLineIndices.Count > 0)
        {
            var claim = new MiniGameEventBingoClaimMajorRewardCommand(card.ArmedLineIndices[0]);
            if (S.ModelCommandManager.Execute(claim, updateUiBinders: false, fastExecute: fast) != ModelCommandErrorType.Ok)
                break;

            gains.AddRewards(claim.Rewards, combineSameRewards: true);
        }

        return gains;
    }

    /// <summary>Spends that many tickets at once, full lines included.</summary>
    public static RewardListModel PlayAll(MiniGameEventModel miniGame, int number)
    {
        var gains = new RewardListModel();
        if (miniGame.MiniGameEventData is not { } cycle)
            return gains;

        miniGame.BingoModel.EnsureInitialized(cycle.Id, cycle.MiniGameRewardsId);
        gains.AddRewards(ClaimArmedLines(miniGame.BingoModel, fast: true), combineSameRewards: true);
        for (; number > 0; number--)
        {
            var pull = new MiniGameEventBingoPullCommand();
            if (S.ModelCommandManager.Execute(pull, updateUiBinders: false, fastExecute: true) != ModelCommandErrorType.Ok)
                break;

            gains.AddRewards(pull.Rewards, combineSameRewards: true);
            gains.AddRewards(ClaimArmedLines(miniGame.BingoModel, fast: true), combineSameRewards: true);
        }

        return gains;
    }
}
