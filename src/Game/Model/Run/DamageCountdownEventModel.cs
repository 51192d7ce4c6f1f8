using Newtonsoft.Json;

namespace Drovane.Model.Run;

/// <summary>A damage event: damage climbs a ladder whose steps pay chips, and every hit taken costs some.</summary>
public sealed class DamageCountdownEventModel
{
    internal const string Category = "DamageEvent";

    private const int MostLevelsAtOnce = 1000;

    // PERF: looked at with every hit.
    private (int Level, long Damage) _next;

    public long DamageDealt { get; set; }

    /// <summary>Steps climbed.</summary>
    public int LastReachedTriggerLevel { get; set; }

    public int DamageChips { get; set; }

    /// <summary>Won by the last damage, until shown.</summary>
    [JsonIgnore] public int DamageChipsGained { get; private set; }

    /// <summary>Lost by the last hit, until shown.</summary>
    [JsonIgnore] public int DamageChipsLost { get; private set; }

    /// <summary>What the last hit cost, had there been enough to pay it.</summary>
    [JsonIgnore] public int ChipsLostWhenHit { get; private set; }

    public static bool IsDamageEventPlayed => S.PlayerModel.IsDamageCountdownPlayed;

    public void IncrementDamageDealt(int amount)
    {
        if (!IsDamageEventPlayed)
            return;

        DamageChipsGained = 0;
        DamageDealt += amount;
        for (var left = MostLevelsAtOnce; left > 0 && DamageDealt >= GetNextThreshold(); left--)
        {
            LastReachedTriggerLevel++;
            DamageChipsGained += GetDamageChipAmountForTriggerLevel(LastReachedTriggerLevel);
        }

        DamageChips += DamageChipsGained;
    }

    public void GotHit()
    {
        if (!IsDamageEventPlayed)
            return;

        ChipsLostWhenHit = GetOnHitDamageChipsReduction();
        DamageChipsLost = Math.Min(DamageChips, ChipsLostWhenHit);
        DamageChips -= DamageChipsLost;
    }

    private long GetNextThreshold()
    {
        if (_next.Level != LastReachedTriggerLevel + 1)
            _next = (LastReachedTriggerLevel + 1, CalculateTotalDamage(LastReachedTriggerLevel + 1));
        return _next.Damage;
    }

    /// <summary>All the damage that a step needs. Each step is higher than the last.</summary>
    public static long CalculateTotalDamage(int level)
    {
        var first = S.GameData.GetConfig("DamageEvent.InitialDamageValueNeeded", 1000);
        var growth = S.GameData.GetConfig("DamageEvent.DamageThresholdValue", 1000);
        return first + ((long)level * (level + 1) / 2 - 1) * growth;
    }

    /// <summary>The same for every step.</summary>
    public static int GetDamageChipAmountForTriggerLevel(int level) =>
        S.GameData.GetConfig("DamageEvent.ChipsGainedWhenReachingTriggerThreshold", 2);

    /// <summary>What a hit costs now: more, the more chips are held.</summary>
    public int GetOnHitDamageChipsReduction()
    {
        var costs = S.GameData.GetConfigArray<int>("DamageEvent.ChipsLostWhenHit", "2;250");
        return costs switch
        {
            [var least, > 0 and var chipsPerExtra] => least + DamageChips / chipsPerExtra,
            [var least, ..] => least,
            _ => 0,
        };
    }

    public void ResetDamageChipsGained() => DamageChipsGained = 0;

    public void ResetDamageChipsLost() => DamageChipsLost = 0;
}
