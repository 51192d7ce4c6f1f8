using Newtonsoft.Json;

namespace Drovane.Model.Run;

// Chips for damage dealt, fewer for every hit taken. Outside the event nothing counts.
public sealed partial class DamageCountdownEventModel
{
    private const int MostLevelsAtOnce = 1000;

    /// <summary>Chips since the displays last told of them.</summary>
    [JsonIgnore] public int DamageChipsGained { get; set; }

    [JsonIgnore] public int DamageChipsLost { get; set; }

    public void IncrementDamageDealt(int amount)
    {
        if (!S.PlayerModel.IsDamageCountdownPlayed)
            return;

        DamageDealt += amount;
        var levels = 0;
        while (levels < MostLevelsAtOnce && DamageDealt >= CalculateTotalDamage(LastReachedTriggerLevel + 1))
        {
            LastReachedTriggerLevel++;
            levels++;
        }
        DamageChipsGained = levels * S.GameDataLoader.GameData.GetConfig("DamageEvent.ChipsGainedWhenReachingTriggerThreshold", 2);
        DamageChips += DamageChipsGained;
    }

    public void GotHit()
    {
        if (!S.PlayerModel.IsDamageCountdownPlayed)
            return;

        DamageChipsLost = Math.Min(DamageChips, GetOnHitDamageChipsReduction());
        DamageChips -= DamageChipsLost;
    }

    /// <summary>What a hit costs now: more for those who hold many.</summary>
    public int GetOnHitDamageChipsReduction() =>
        S.GameDataLoader.GameData.GetConfigArray<int>("DamageEvent.ChipsLostWhenHit", "2;250") is [var least, var step]
            ? least + (step > 0 ? DamageChips / step : 0)
            : 0;

    /// <summary>Each step is longer than the one before.</summary>
    public static long CalculateTotalDamage(long level)
    {
        var data = S.GameDataLoader.GameData;
        return data.GetConfig("DamageEvent.InitialDamageValueNeeded", 1000L)
            + (level * (level + 1) / 2 - 1) * data.GetConfig("DamageEvent.DamageThresholdValue", 1000L);
    }
}
