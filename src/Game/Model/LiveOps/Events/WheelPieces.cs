using System.Globalization;
using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>What stands on a lucky wheel, and where it stops.</summary>
public static class WheelPieces
{
    private const int RareOneIn = 20;

    public static List<LiveEventDetailData> Get(string? wheelId) =>
        S.GameData.LiveEventDetails.FindAll(row => row.Id == wheelId && row.Type == LiveEventModelDetails.DetailWheel);

    /// <summary>The piece leaves the wheel with its first winner.</summary>
    public static bool IsClaimableOnlyOnce(LiveEventDetailData piece) => piece.Detail3.Equals("once", StringComparison.OrdinalIgnoreCase);

    /// <summary>The piece gets likelier the longer none of its kind was won.</summary>
    public static bool IsPityReward(LiveEventDetailData piece) => piece.Detail3.Equals("pity", StringComparison.OrdinalIgnoreCase);

    /// <summary>With a chance of at most one in twenty, on a wheel from which nothing was won yet.</summary>
    public static bool IsRare(LiveEventDetailData piece, List<LiveEventDetailData> pieces) =>
        GetWeight(piece) * RareOneIn <= pieces.Sum(GetWeight);

    /// <summary>Of each piece, in their order. Pieces that have left the wheel weigh nothing.</summary>
    public static List<int> GetWeights(List<LiveEventDetailData> pieces, List<int>? collected, int pityMultiplier = 1)
    {
        var weights = pieces.ConvertAll(piece => GetWeight(piece) * (IsPityReward(piece) ? pityMultiplier : 1));
        foreach (var index in collected ?? [])
            if (index < pieces.Count && IsClaimableOnlyOnce(pieces[index]))
                weights[index] = 0;
        return weights;
    }

    /// <summary>The number of a piece; null when nothing is left on the wheel.</summary>
    public static int? Draw(List<int> weights)
    {
        var roll = Rng.Range(0, weights.Sum());
        for (var i = 0; i < weights.Count; i++)
        {
            if (roll < weights[i])
                return i;
            roll -= weights[i];
        }

        return null;
    }

    private static int GetWeight(LiveEventDetailData piece)
    {
        if (int.TryParse(piece.Detail2, NumberStyles.None, CultureInfo.InvariantCulture, out var weight))
            return weight;

        S.Log.Error($"LiveEventDetails: wheel '{piece.Id}' has '{piece.Detail}' with the weight '{piece.Detail2}'");
        return 0;
    }
}
