namespace Drovane.Social;

/// <summary>The leagues the player can take part in.</summary>
public partial interface ILeagueService : IService
{
    ILeague? GetLeague(string leagueId);
}

/// <summary>One league.</summary>
public partial interface ILeague
{
    string Id { get; }

    /// <summary>The player has played its mode at least once.</summary>
    bool HasStartedLeagueMode { get; }
}
