using Drovane.Model.Features;
using Drovane.Services;

namespace Drovane.Social;

// The ranking.
public partial class League
{
    /// <summary>As last loaded, the best first.</summary>
    public List<LeagueRecord>? PlayersRanking { get; set; }

    /// <summary>From 1; 0 when the player is not ranked.</summary>
    public int CurrentPlayerRanking { get; set; }

    public long CurrentPlayerScore { get; set; }

    public string? CurrentFormattedPlayerScore { get; set; }

    public async Task<BackendResult> LoadTournamentRankingAsync()
    {
        Begin("LR1-");
        if (CurrentTournamentId is not { } tournament)
            return Failed("LoadRanking NoTournament", "LR2-");

        var reply = await Call("get_tournament_ranking", new() { ["tournamentId"] = tournament });
        var players = await PoolWork.Run(() => LeagueJson.Parse(reply) is { } ranking ? LeagueRecord.ReadAll(ranking["players"]) : null);
        if (string.IsNullOrEmpty(reply) || tournament != CurrentTournamentId)
            return Failed("LoadRanking Fail", "LR3-");
        if (reply == WrongClock)
            return Failed("LoadRanking Clock", "LR4-", BackendResult.Clock);
        if (players is null)
            return Failed("LoadRanking No Result", "LR5-");

        PlayersRanking = players;
        await FixPlayerRankingWrongPlayerIdAsync();
        (CurrentPlayerRanking, CurrentPlayerScore) = GetPlayerRankingAndScore();
        CurrentFormattedPlayerScore = GetFormattedScore(CurrentPlayerScore, totalScore: true);
        return BackendResult.Success;
    }

    public (int Rank, long Score) GetPlayerRankingAndScore() =>
        PlayersRanking?.FindIndex(row => row.OwnerId == S.Nakama?.UserId) is >= 0 and var index
            ? (index + 1, PlayersRanking[index].Score)
            : (0, 0);

    /// <summary>The place that <see cref="NewScore"/> would take; 0 when it beats nobody.</summary>
    public int GetPlayerNewRanking() => (PlayersRanking?.FindIndex(row => row.Score < NewScore) ?? -1) + 1;

    public bool HasPlayerBetterRanking() =>
        GetPlayerNewRanking() is not 0 and var rank && (CurrentPlayerRanking == 0 || rank < CurrentPlayerRanking);

    /// <summary>The index is that of a row with the player's user name under another id; -1 when there is none.</summary>
    public (bool Found, int Index) FindWrongPlayerIdInRanking(string playerId, string? username)
    {
        var index = PlayersRanking?.FindIndex(row => row.OwnerId == playerId || row.Username == username) ?? -1;
        return index >= 0 && PlayersRanking![index].OwnerId == playerId ? (true, -1) : (false, index);
    }

    /// <summary>After a change of account the player's row may still carry the old one.</summary>
    public async Task FixPlayerRankingWrongPlayerIdAsync()
    {
        if (!FeatureSwitch.IsEnabled("FixLeaguesWrongPlayerId") || PlayersRanking is not { } ranking || S.NakamaService is not { } server)
            return;

        var (found, index) = FindWrongPlayerIdInRanking(server.UserId, server.Account?.User?.Username);
        if (!found && index < 0 && FeatureSwitch.IsEnabled("FixLeaguesWrongPlayerIdNewCode"))
            index = await FindFormerAccountAsync(server);
        if (index < 0 || ranking != PlayersRanking)
            return;

        if (await Call("change_user_id_tournament", new() { ["oldId"] = ranking[index].OwnerId }) is not null)
            ranking[index] = ranking[index] with { OwnerId = server.UserId };
    }

    private async Task<int> FindFormerAccountAsync(NakamaService server)
    {
        foreach (var formerId in S.PlayerModel.ModelIdHistory.FindAll(known => known != server.UserId))
            if (await server.GetUserAccount(formerId) is { } user
                && FindWrongPlayerIdInRanking(server.UserId, user.Username).Index is >= 0 and var index)
                return index;
        return -1;
    }
}
