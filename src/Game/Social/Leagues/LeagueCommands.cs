using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.MiniGames;

namespace Drovane.Social;

/// <summary>Writes what it is given into the league's record. A record that would say nothing is deleted.</summary>
public sealed class SetCurrentLeagueCommand(string leagueId, int cycleId, int division) : IModelCommand
{
    public const int None = -1;

    public SetCurrentLeagueCommand(string leagueId, string? tournamentId, int division) : this(leagueId, None, division) =>
        TournamentId = tournamentId;

    public string LeagueId { get; } = leagueId;

    public int CycleId { get; } = cycleId;

    public int Division { get; } = division;

    public string? TournamentId { get; }

    public long TournamentStart { get; init; }

    public ModelCommandErrorType Execute()
    {
        var leagues = S.PlayerModel.LeaguesModel;
        if (CycleId == None && TournamentId is null && Division == 0 && FeatureSwitch.IsEnabled("DeleteFinishedLeague"))
        {
            leagues.Leagues.Remove(LeagueId);
            return ModelCommandErrorType.Ok;
        }

        if (leagues.GetLeagueModel(LeagueId, createIfNotFound: true) is not { } record)
        {
            S.Log.Error($"SetCurrentLeagueCommand: could not find league with id '{LeagueId}'");
            return ModelCommandErrorType.Error;
        }

        if (CycleId != None)
            record.CycleId = CycleId;
        if (Division != None && FeatureSwitch.IsEnabled("LeagueWriteDivision"))
        {
            record.Division = Division;
            leagues.UpdateBlackboardStats();
        }

        if (TournamentId is not null)
        {
            record.TournamentId = TournamentId;
            record.TournamentStart = TournamentStart;
        }

        return ModelCommandErrorType.Ok;
    }
}

public sealed class SaveLeagueScoreForPostingLaterCommand(string leagueId, long score) : IModelCommand
{
    public string LeagueId { get; } = leagueId;

    public long Score { get; } = score;

    public ModelCommandErrorType Execute()
    {
        (S.PlayerModel.LeagueScoreToPost ??= [])[LeagueId] = Score;
        LeagueLog.Send($"SLS1-{Score}");
        return ModelCommandErrorType.Ok;
    }
}

public sealed class ResetLeagueScoreToPostCommand(string leagueId) : IModelCommand
{
    public string LeagueId { get; } = leagueId;

    public static bool HasScoreToRemove(string leagueId) => S.PlayerModel.LeagueScoreToPost?.ContainsKey(leagueId) == true;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LeagueScoreToPost?.Remove(LeagueId) == true)
            LeagueLog.Send("RLS1-");
        return ModelCommandErrorType.Ok;
    }
}

public sealed class ClaimCycleEndReward(string? rewardId, string leagueId, int ranking) : IModelCommand
{
    public string? RewardId { get; } = rewardId?.Trim();

    public string LeagueId { get; } = leagueId;

    public int Ranking { get; } = ranking;

    public ModelCommandErrorType Execute()
    {
        if (RewardId is null)
            return ModelCommandErrorType.Ok;

        var player = S.PlayerModel;
        if (player.GachaModel.GetGachaRewards(RewardId) is not { } rewards)
            return ModelCommandErrorType.Error;

        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, "league_cycle_end", LeagueId, $"{Ranking}");
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Opens the tower's daily crate.</summary>
public sealed class ClaimDailyLeagueRewardCommand : IModelCommand
{
    public const string ChestId = "DailyTowerChest";

    public ModelCommandErrorType Execute()
    {
        if (!OpenCrate(nameof(ClaimDailyLeagueRewardCommand), ChestId))
            return ModelCommandErrorType.Error;

        var tower = S.PlayerModel.EndlessTowerModel;
        tower.ClaimableDailyRewardCount = Math.Max(0, tower.ClaimableDailyRewardCount - 1);
        return ModelCommandErrorType.Ok;
    }

    internal static bool OpenCrate(string command, string boxId)
    {
        var player = S.PlayerModel;
        if (player.GachaModel.GetGachaRewards(boxId) is not { } rewards)
        {
            S.Log.Error($"{command}: missing {boxId} rewards Gacha.");
            return false;
        }

        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, boxId);
        player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.OpenGacha);
        return true;
    }
}
