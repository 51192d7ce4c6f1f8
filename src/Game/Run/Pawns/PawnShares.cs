namespace Drovane.Run.Pawns;

/// <summary>Shares out a boss's health among its parts.</summary>
public static class PawnShares
{
    /// <param name="multipliers">Percent that each part has more or less than an even share.</param>
    public static int[] Divide(int health, IReadOnlyList<int> multipliers)
    {
        var share = health / multipliers.Count;
        var shares = multipliers.Select(percent => Math.Max(1, share + share * percent / 100)).ToArray();
        var rest = health - shares.Sum();
        if (rest >= 0)
        {
            shares[0] += rest;
            return shares;
        }

        var cut = Math.Max(1, -rest / shares.Length);
        return [.. shares.Select(part => Math.Max(1, part - cut))];
    }
}
