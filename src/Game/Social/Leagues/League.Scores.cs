using Drovane.Services;
using Newtonsoft.Json.Linq;
using static Drovane.Foundation.ModelTimeHelpers;

namespace Drovane.Social;

// Joining the cycle's tournament, and posting to it.
public partial class League
{
    private const string WrongClock = "clock";
    private const int Tries = 3;
    private const int SecondsPerTry = 10;

    private Task _notesChange = Task.CompletedTask;

    /// <summary>The score that the server last accepted in this cycle.</summary>
    public long NewScore { get; set; }

    /// <summary>Why the last call failed.</summary>
    public string? LastError { get; set; }

    public static Task<BackendResult> RetryAsync(Func<Task<BackendResult>> call, int tries = Tries) =>
        NakamaRetrier.RetryCallAsync(call, tries, SecondsPerTry);

    /// <summary>The same, while the player waits.</summary>
    public static async Task<BackendResult> RetryBehindOverlayAsync(Func<Task<BackendResult>> call, int tries = Tries)
    {
        FullScreenLoadingView.Open();
        try
        {
            return await RetryAsync(call, tries);
        }
        finally
        {
            FullScreenLoadingView.CloseNow();
        }
    }

    public void ReportError(string message) => S.Analytics.Error("League." + Id, message).Send();

    /// <summary>The cycle's terms. Players meet only those who name the same.</summary>
    public Dictionary<string, object?>? GetCurrentCycleInfoForRpc() => CurrentCycleData is not { } cycle ? null : new()
    {
        ["id"] = cycle.Id,
        ["startIsoDate"] = ConvertUnixMillisecondsToIsoDate(CurrentCycleStartTimeMilli),
        ["endIsoDate"] = ConvertUnixMillisecondsToIsoDate(CurrentCycleStartTimeMilli + _cycleDurationMilli),
        ["start"] = CurrentCycleStartTimeMilli / 1000,
        ["duration"] = (int)(_cycleDurationMilli / 1000),
        ["divisions"] = cycle.Divisions,
        ["divisionsMatchmaking"] = cycle.DivisionsMatchmaking,
        ["currentDivision"] = CurrentDivision,
        ["players"] = cycle.NumberPlayers,
        ["promoted"] = GetNumberPromoted(),
        ["demoted"] = GetNumberDemoted(),
        ["rewards"] = GetRewardsAsString(),
        ["tournamentCategory"] = $"{cycle.TournamentCategory}",
        ["scoreOperator"] = cycle.ScoreOperator.ToString().ToLowerInvariant(),
        ["dontUseBrackets"] = cycle.DontUseBracket ? "true" : "false",
        ["ladder"] = GetResidentLadder().ToList(),
    };

    public async Task<BackendResult> JoinLeagueAsync()
    {
        Begin("JL1-");
        if (CurrentTournamentId is not null)
            return Failed("Join Already in tournament", "JL2-", BackendResult.Success);

        await Task.WhenAny(_notesChange);
        var request = new Dictionary<string, object?> { ["leagueId"] = Id, ["power"] = GetPlayerPower(),
            ["cycle"] = GetCurrentCycleInfoForRpc() };
        if (CurrentCycleData is { NoNewLeaderboardBeforeEnd: not "" and var lastHours }
            && TournamentTimeLeft < GetDurationInMilliseconds(lastHours))
            request["NoNewLeaderboardBeforeEnd"] = 1;

        var reply = await Call("join_league", request);
        if (string.IsNullOrEmpty(reply))
            return Failed("Join Fail", "JL4-");
        if (reply == WrongClock)
            return Failed("Join Clock", "JL5-", BackendResult.Clock);
        var (seat, players) = await PoolWork.Run(() =>
            LeagueJson.Read<JoinReply>(LeagueJson.Parse(reply)) is { TournamentId.Length: > 0 } read
                ? (read, LeagueRecord.ReadAll(read.Players))
                : default);
        if (seat is null)
            return Failed("LoadRanking No Result", "JL6-");

        // A try that was given up may have been answered meanwhile.
        if (CurrentTournamentId is null)
            TakeSeat(seat, players);
        return BackendResult.Success;
    }

    public bool NeedPostScore(long newScore) => NeedPostScore(newScore, CurrentPlayerScore);

    public bool NeedPostScore(long newScore, long currentScore)
    {
        if (CurrentCycleData is not { ScoreOperator: LeagueScoreOperator.Best } || currentScore < newScore)
            return true;

        LeagueLog.Add($"NPS1,{newScore},{CurrentPlayerScore}-");
        return false;
    }

    /// <summary>All tries of one post carry the same <paramref name="postId"/>, so that the server counts it once.</summary>
    public async Task<BackendResult> PostScoreAsync(long score, string? postId = null)
    {
        // An event's milestones are measured by this: one that was reached stays reached.
        var record = S.PlayerModel.LeaguesModel.GetLeagueModel(Id, createIfNotFound: true)!;
        record.Score = CurrentCycleData is { ScoreOperator: LeagueScoreOperator.Best } ? Math.Max(score, record.Score) : score;
        Begin("PS1-");
        if (CurrentTournamentId is null)
        {
            S.Log.Error($"Trying to post a score in league '{Id}' while not in a tournament.");
            return Failed("Post Not in tournament", "PS2-");
        }

        if (!NeedPostScore(score))
            return BackendResult.Success;

        var request = DescribePlayer();
        request["score"] = score;
        request["postId"] = postId ?? Guid.NewGuid().ToString("N");
        return ReadPostReply(await Call("add_league_score", request), score);
    }

    public async Task<BackendResult> PostScoreJoinLeagueIfNeededAsync(long score, string? postId = null)
    {
        LeagueLog.Add("PJ1-");
        if (CurrentTournamentId is null && await JoinLeagueAsync() is var joined and not BackendResult.Success)
        {
            LeagueLog.Add("PJ2-");
            return joined;
        }

        LeagueLog.Add("PJ3-");
        return await PostScoreAsync(score, postId);
    }

    /// <summary>Shows the player's present badge on the leaderboard.</summary>
    public void UpdateScoreMetadata()
    {
        if (HasStartedLeagueMode)
            Call("update_score_metadata", DescribePlayer()).WrapErrors();
    }

    public virtual void ReactWhenJoinedLeague() { }

    internal static Task<string?> Call(string function, Dictionary<string, object?> request) =>
        S.Nakama?.CallRpc(function, request) ?? Task.FromResult<string?>(null);

    /// <summary>A change of the account's entry that must not arrive after the next join, and undo it.</summary>
    protected void SendBeforeJoining(Task? change)
    {
        _notesChange = Task.WhenAll(_notesChange, change ?? Task.CompletedTask);
        change?.WrapErrors();
    }

    private void TakeSeat(JoinReply seat, List<LeagueRecord> players)
    {
        PlayersRanking = players;
        CurrentTournamentId = seat.TournamentId;
        CurrentDivision = seat.CurrentDivision;
        RewardsArray = GetRewardsAsArray();
        S.Analytics.Start().League(this, CurrentDivision, CurrentPlayerRanking).Send();
        S.ModelCommandManager.Execute(new SetCurrentLeagueCommand(Id, CurrentTournamentId, CurrentDivision)
            { TournamentStart = CurrentCycleStartTimeMilli });
        LeagueLog.Add($"JL7, {string.Concat(seat.TournamentId!.Take(6))}-");
        ReactWhenJoinedLeague();
    }

    private BackendResult ReadPostReply(string? reply, long score)
    {
        switch (reply)
        {
            case null or "":
                return Failed("Post Fail", "PS4-");
            case nameof(BackendResult.TournamentOutsideDuration):
                return Failed(reply, "PS5-", BackendResult.TournamentOutsideDuration);
            case WrongClock:
                return Failed("Post Clock", "PS6-", BackendResult.Clock);
            case LeagueRepairs.NotFound:
                // The save has come from another server. The next try joins anew.
                CurrentTournamentId = null;
                return Failed("Post Not in tournament", "PS2-");
            default:
                NewScore = score;
                S.Analytics.Post().League(this, CurrentDivision, CurrentPlayerRanking).Score(score).Send();
                return BackendResult.Success;
        }
    }

    private Dictionary<string, object?> DescribePlayer()
    {
        var (badge, number) = S.PlayerModel.BadgeInventory.GetBadgeDisplayed();
        return new()
        {
            ["tournamentId"] = CurrentTournamentId,
            ["power"] = GetPlayerPower(),
            ["name"] = S.PlayerModel.PlayerName,
            ["badge"] = badge,
            ["badge_number"] = number,
        };
    }

    private void Begin(string code)
    {
        LastError = null;
        LeagueLog.Add(code);
    }

    private BackendResult Failed(string error, string code, BackendResult result = BackendResult.Fail)
    {
        LastError = error;
        LeagueLog.Add(code);
        return result;
    }

    private sealed record JoinReply(string? TournamentId, int CurrentDivision, JToken? Players);
}
