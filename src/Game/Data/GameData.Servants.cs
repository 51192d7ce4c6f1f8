using Drovane.Model.Run;

namespace Drovane.Data;

public sealed partial class GameData
{
    public AdBoostData? GetAdBoost(string? id) => AdBoosts.Find(row => row.Id == id);

    /// <summary>The boosts that an event offers instead of the usual ones; null when it has none of its own.</summary>
    public List<GachaBoxData>? GetEventSpecificAdBoostGacha(LiveEventData? played) =>
        played is { Category: not "" } && GetGachaBox("AdBoost.Event." + played.Category) is { Count: > 0 } box ? box : null;

    /// <summary>The boosts that an ad can bring, in this event or outside any.</summary>
    public List<PerkIdProbabilities> GetUnlockedAdBoosts(LiveEventData? played, bool hasExtraLife)
    {
        if (GetEventSpecificAdBoostGacha(played) is { } box)
            return box.Select((row, i) => new PerkIdProbabilities($"AdBoostGacha{i}", row.Weight)).ToList();

        var pool = GetPool(AdBoosts, row => row.Id, row => row.Weight);
        // One extra life is enough for a run.
        if (hasExtraLife)
            pool.RemoveAll(boost => GetAdBoost(boost.Id)!.Effects.Contains(StatModifier.ModifierTypes.ExtraLife));
        return pool;
    }

    /// <summary>What may lie hidden, without <paramref name="exclude"/>.</summary>
    public List<PerkIdProbabilities> GetHiddenTreasures(string? exclude) =>
        GetPool(HiddenTreasures.Where(row => row.Id != exclude).ToList(), row => row.Id, row => row.Weight);

    // Rows that weigh nothing are left out, unless nothing weighs anything: then all are as likely.
    private static List<PerkIdProbabilities> GetPool<T>(List<T> rows, Func<T, string> id, Func<T, int> weight)
    {
        var weighted = rows.Where(row => weight(row) != 0).Select(row => new PerkIdProbabilities(id(row), weight(row))).ToList();
        return weighted.Count > 0 ? weighted : rows.ConvertAll(row => new PerkIdProbabilities(id(row), 1));
    }
}
