namespace Drovane.Model.Progression;

/// <summary>Stars are bought one after the other. The price of the next stands at the place of the stars held.</summary>
internal static class StarLadder
{
    /// <summary>The last price counts for all further stars.</summary>
    public static int GetPrice(List<int> prices, int stars) => prices.Count == 0 ? int.MaxValue : prices[Math.Min(stars, prices.Count - 1)];

    /// <summary>Whether the pieces held pay for every star up to the last.</summary>
    public static bool CanReach(List<int> prices, int stars, int lastStar, int owned) =>
        lastStar <= prices.Count && GetMissing(prices, stars, lastStar, owned) <= 0;

    /// <summary>Pieces missing for the first star that those held don't pay any more. 0 or less when they reach the last.</summary>
    public static int GetMissing(List<int> prices, int stars, int lastStar, int owned)
    {
        var missing = 0;
        for (; stars < lastStar && missing <= 0; stars++)
        {
            missing = GetPrice(prices, stars) - owned;
            owned = -missing;
        }

        return missing;
    }
}
