namespace Drovane.Social;

/// <summary>How a league combines a newly posted score with the one it has.</summary>
public enum LeagueScoreOperator
{
    Set = 0,
    Best = 1,
    Inc = 2,
}
