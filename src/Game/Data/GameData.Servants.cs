using Drovane.Model;
using Drovane.Model.Run;

namespace Drovane.Data;

public sealed partial class GameData
{
    public AdBoostData? GetAdBoost(string? id) => AdBoosts.Find(row => row.Id == id);

    /// <summary>The boosts that the event being played offers instead of the usual ones; null when it has none of its own.</summary>
    public List<GachaBoxData>? GetEventSpecificAdBoostGacha()
    {
        if (S.PlayerModel.LiveEventsModel.PlayedEventData is not { Category: not "" } played)
            return null;

        var box = GetGachaBox("AdBoost.Event." + played.Category);
        return box.Count > 0 ? box : null;
    }

    /// <summary>The boosts that an ad can bring now.</summary>
    public List<PerkIdProbabilities> GetUnlockedAdBoosts()
    {
        if (GetEventSpecificAdBoostGacha() is { } box)
            return box.Select((row, i) => new PerkIdProbabilities($"AdBoostGacha{i}", row.Weight)).ToList();

        var pool = GetPool(AdBoosts, row => row.Id, row => row.Weight);
        // One extra life is enough for a run.
        if (S.PlayerModel.CoreGameModel?.StatsCalculator?.GetStat(StatModifier.ModifierTypes.ExtraLife) >= 1)
            pool.RemoveAll(boost => GetAdBoost(boost.Id)!.Effects.Contains(StatModifier.ModifierTypes.ExtraLife));
        return pool;
    }

    /// <summary>What may lie hidden, without <paramref name="exclude"/>.</summary>
    public List<PerkIdProbabilities> GetHiddenTreasures(string? exclude) =>
        GetPool(HiddenTreasures.Where(row => row.Id != exclude).ToList(), row => row.Id, row => row.Weight);

    /// <summary>Which of the boost's values counts for this player.</summary>
    public static int MapAdBoostWorldIndex(AdBoostData data, PlayerModel playerModel) =>
        Math.Min(GetRewardWorld("Core.LiveEvent.AdBoostWorld", playerModel), data.WorldEffects.Count - 1);

    /// <summary>Which of the treasure's amounts counts for this player.</summary>
    public static int MapHiddenTreasureWorldIndex(HiddenTreasureData data, PlayerModel playerModel) =>
        Math.Min(GetRewardWorld("Core.LiveEvent.HiddenTreasureWorld", playerModel), data.Amounts.Count - 1);

    // Rows that weigh nothing are left out, unless nothing weighs anything: then all are as likely.
    private static List<PerkIdProbabilities> GetPool<T>(List<T> rows, Func<T, string> id, Func<T, int> weight)
    {
        var weighted = rows.Where(row => weight(row) != 0).Select(row => new PerkIdProbabilities(id(row), weight(row))).ToList();
        return weighted.Count > 0 ? weighted : rows.ConvertAll(row => new PerkIdProbabilities(id(row), 1));
    }

    private static int GetRewardWorld(string configKey, PlayerModel player)
    {
        if (player.LiveEventsModel.Events.Get(player.LiveEventsModel.PlayedEventId) is not { } played)
            return player.PlayedWorld;
        if (S.GameData.GetLiveEvent(played.Id)?.Difficulties == 1)
            return player.GetLastStoryWorldUnlockedId();

        // Beyond the second difficulty the last value counts, whatever it is.
        var difficulty = played.Difficulty is 0 or 1 or 2 ? played.Difficulty : 3;
        return S.GameData.GetConfig($"{configKey}.Difficulty{difficulty}", difficulty switch { 0 => 3, 1 => 6, _ => 1000 });
    }
}
