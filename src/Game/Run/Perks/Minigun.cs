namespace Drovane.Run.Perks;

/// <summary>Fires faster with each hit in a row on the same enemy. All values are hundredths of a percent.</summary>
public sealed class Minigun
{
    private const int MostSteps = 10000;

    private readonly int[] _increases;

    /// <param name="first">What the first hit adds.</param>
    /// <param name="change">How much more each further hit adds.</param>
    /// <param name="least">The least that a hit adds.</param>
    /// <param name="most">The most that all hits add.</param>
    public Minigun(int first, int change, int least, int most)
    {
        var increases = new List<int> { 0 };
        if (most >= 1)
            increases.Add(first);
        // Values that never reach the highest end somewhere all the same.
        for (int sum = Math.Max(first, least), step = 1; most >= 1 && sum < most && step < MostSteps; step++)
        {
            var increase = Math.Max(first + step * change, least);
            increases.Add(Math.Min(increases[^1] + increase, most));
            sum += increase;
        }
        _increases = [.. increases];
    }

    /// <summary>Hits in a row on the enemy hit last.</summary>
    public int ConsecutiveShotsCount { get; set; }

    public int CurrentAttackSpeedIncreasePercentage => _increases[Math.Min(ConsecutiveShotsCount, _increases.Length - 1)];
}
