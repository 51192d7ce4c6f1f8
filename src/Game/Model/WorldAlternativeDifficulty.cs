namespace Drovane.Model;

/// <summary>The harder form of a world that the player chose. Locked: the world was finished in it.</summary>
public enum WorldAlternativeDifficulty
{
    None = 0,
    TierOne = 1,
    TierTwo = 2,
    TierOneLocked = 3,
    TierTwoLocked = 4,
    NoneLocked = 5,
}
