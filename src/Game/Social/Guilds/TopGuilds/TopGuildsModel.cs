using Drovane.Model.Commands;

namespace Drovane.Social;

/// <summary>Up to which cycle the player has taken the result of the guild ranking, and what each rank brings.</summary>
public sealed class TopGuildsModel
{
    public const string LeagueId = "TopGuilds";

    /// <summary>In seconds.</summary>
    public long LastRewardCollectCycleEnd { get; set; }

    /// <summary>By rank. A row for these days holds over the one without a date.</summary>
    public string[]? GetRewardsAsArray()
    {
        var rows = S.GameData.LeagueCycles.FindAll(row => row.LeagueId == LeagueId);
        var chosen = rows.FindLast(row => row.Start != "" && ModelTimeHelpers.IsCurrentTimeInRange(row.Start, row.Duration))
            ?? rows.FindLast(row => row.Start == "");
        return chosen?.Rewards is { Length: > 0 } rewards ? rewards.Split(',') : null;
    }

    public string? GetRewardForRank(int rank) => GetRewardsAsArray()?.ElementAtOrDefault(rank - 1);
}

/// <summary>Takes a cycle's result. Without a reward the cycle is only marked.</summary>
public sealed class CollectTopGuildsRewardCommand(string? rewardId, int rank, long cycleEnd) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (cycleEnd < player.TopGuildsModel.LastRewardCollectCycleEnd)
        {
            S.Log.Error("Top Guilds: trying to collect reward older than last one " + cycleEnd);
            return ModelCommandErrorType.Error;
        }

        player.TopGuildsModel.LastRewardCollectCycleEnd = cycleEnd;
        if (rewardId is null)
            return ModelCommandErrorType.Ok;

        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(rewardId.Trim());
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, "top_guilds_collect_reward", $"{rank}");
        return ModelCommandErrorType.Ok;
    }
}
