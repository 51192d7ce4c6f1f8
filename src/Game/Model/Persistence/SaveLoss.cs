namespace Drovane.Model.Persistence;

/// <summary>What a damaged save has cost the player.</summary>
public enum SaveLoss
{
    None,

    /// <summary>An earlier copy is played, from this device or from the server.</summary>
    LatestProgress,

    /// <summary>No copy was any good: this is a new player.</summary>
    Everything,
}
