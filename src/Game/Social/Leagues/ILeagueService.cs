using Drovane.Data;

namespace Drovane.Social;

/// <summary>The leagues the player can take part in.</summary>
public partial interface ILeagueService : IService
{
    ILeague? GetLeague(string leagueId);

    /// <summary>The league that the run under way counts for.</summary>
    ILeague? GetPlayedLeague();

    /// <summary>The cycle of some league is over, or could not be settled: all must be read anew.</summary>
    bool HasEndedLeague => false;

    /// <summary>Sends the player's score in a league to the server.</summary>
    Task PostScoreAsync(ILeague league) => Task.CompletedTask;
}

/// <summary>One league.</summary>
public partial interface ILeague
{
    string Id { get; }

    /// <summary>The player has played its mode at least once.</summary>
    bool HasStartedLeagueMode { get; }

    /// <summary>The tournament the player is in; null before the first score of a cycle.</summary>
    string? CurrentTournamentId => null;

    /// <summary>Null between two cycles.</summary>
    LeagueCycleData? CurrentCycleData { get; }

    /// <summary>Null between two cycles.</summary>
    string? GetCurrentCycleStartIsoTime() => null;

    /// <summary>Milliseconds, below 0 once the cycle is over.</summary>
    long TournamentTimeLeft { get; }

    /// <summary>The player's score in the present cycle.</summary>
    long CurrentPlayerScore => 0;

    /// <summary>Reads who stands where.</summary>
    Task LoadTournamentRankingAsync() => Task.CompletedTask;

    /// <summary>What the run just played is worth here.</summary>
    long GetPlayerScoreForCoreGameRun();
}
