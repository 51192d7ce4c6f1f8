namespace Drovane.Social;

/// <summary>What the end of a cycle did to the player's division.</summary>
public enum LeagueResult
{
    Stay = 0,
    Promotion = 1,
    Demotion = 2,
}

/// <summary>The same, as the screens word it.</summary>
public enum LeagueCycleResult
{
    Stay = 0,
    Promoted = 1,
    Demoted = 2,
}
