using System.Runtime.CompilerServices;
using Drovane.Data;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>Adds up what makes one fighter strong. Percentages are in hundredths of a percent.</summary>
public class StatsCalculator
{
    private readonly List<StatModifier> _statModifiers = [];
    private static readonly ConfigValue<int> MaxDodge = new("Core.Dodge.MaxChance", 0);
    private static readonly ConfigValue<int> MaxBlock = new("Core.Block.MaxChance", 0);
    private static readonly ConfigValue<int> MaxCritical = new("Core.Critical.MaxChance", 0);

    public StatsCalculator(bool rebuild = true)
    {
        if (rebuild)
            Rebuild();
    }

    /// <summary>Starts afresh. Fighters add their own sources.</summary>
    public virtual void Rebuild() => Clear();

    public void AddStatsProvider(IStatsProvider provider) => AddStats(provider.GetStatModifiers());

    public void AddStats(IEnumerable<StatModifier>? statModifiers) => _statModifiers.AddRange(statModifiers ?? []);

    public void AddStat(StatModifier statModifier) => _statModifiers.Add(statModifier);

    public void RemoveStatsOfType(ModifierTypes statModifierType) =>
        _statModifiers.RemoveAll(stat => stat.ModifierType == statModifierType);

    /// <summary>Everything flat, raised by everything in percent.</summary>
    public int GetStat(ModifierTypes statType, int startValue = 0, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false)
    {
        var flat = GetStatAbsolute(statType, startValue, target, mustMatchTarget);
        return flat + flat.ApplyPercentage(GetStatPercentage(statType, target, mustMatchTarget));
    }

    public int GetStatAbsolute(
        ModifierTypes statType, int startValue = 0, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false) =>
        startValue + Sum(statType, OperationTypes.Absolute, target, mustMatchTarget);

    public int GetStatPercentage(ModifierTypes statType, TargetTypes target = TargetTypes.All, bool mustMatchTarget = false) =>
        Sum(statType, OperationTypes.Percent, target, mustMatchTarget);

    public void GetStatModifiers(List<StatModifier> collection, ModifierTypes statType, OperationTypes opType,
        TargetTypes target = TargetTypes.All, bool mustMatchTarget = false)
    {
        foreach (var stat in _statModifiers)
            if (Counts(stat, statType, opType, target, mustMatchTarget))
                collection.Add(stat);
    }

    /// <summary>Whether a modifier made for some targets counts against this one.</summary>
    public static bool IsTargetMatch(TargetTypes modifierTargetType, TargetTypes target, bool mustMatchTarget)
    {
        if (mustMatchTarget)
            return modifierTargetType == target;
        if ((modifierTargetType & (TargetTypes.Minion | TargetTypes.Boss)) != TargetTypes.Minion)
            return (modifierTargetType & target) != 0;

        // A minion is anybody but a boss.
        var others = modifierTargetType & ~TargetTypes.Minion;
        return (target & TargetTypes.Boss) == 0 && (others == TargetTypes.None || (others & target) != 0);
    }

    /// <summary>Several chances together: more than the greatest, but never all of them added.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int CombinePercentageAsymptotic(ModifierTypes modifier, TargetTypes targetType, int additionalPercent = 0)
    {
        var (count, sum, largest) = additionalPercent > 0 ? (1, additionalPercent, additionalPercent) : (0, 0, int.MinValue);
        foreach (var stat in _statModifiers)
        {
            if (!Counts(stat, modifier, OperationTypes.Percent, targetType, mustMatchTarget: false))
                continue;

            count++;
            sum += stat.Value;
            largest = Math.Max(largest, stat.Value);
        }
        if (count < 2)
            return sum;

        // The largest counts for the whole, every other one for itself.
        var whole = 10000 + sum - largest;
        return whole == 0 ? 0 : (int)((long)sum * 10000 / whole);
    }

    public static int GetDodgeChance(StatsCalculator defender, int additionalDodgeChance) =>
        Math.Min(defender.CombinePercentageAsymptotic(ModifierTypes.Dodge, TargetTypes.All) + additionalDodgeChance, MaxDodge.Value);

    public static int GetBlockChance(StatsCalculator defender, int additionalBlockChance = 0) =>
        Math.Min(defender.CombinePercentageAsymptotic(ModifierTypes.Block, TargetTypes.All) + additionalBlockChance, MaxBlock.Value);

    /// <param name="criticalChanceIncrease">In whole percent of the chance.</param>
    public int GetCriticalChance(int criticalChanceIncrease)
    {
        var chance = CombinePercentageAsymptotic(ModifierTypes.CriticalChance, TargetTypes.All);
        return Math.Min(chance + chance * criticalChanceIncrease / 100, MaxCritical.Value);
    }

    public static int ComputeAbsoluteDamageReduction(StatsCalculator defender, TargetTypes attackType) =>
        defender.GetStat(ModifierTypes.DamageResistance, 0, attackType) + defender.GetStatAbsolute(ModifierTypes.AbsoluteDamageResistance,
            0, attackType);

    /// <summary>Rolls whether the hit is critical, dodged or blocked, and takes off what the defender resists.</summary>
    public (AttackResult Result, int Damage) GetAttackDamage(StatsCalculator defender, in Attack attack)
    {
        var (result, damage) = (AttackResult.Success, attack.BaseDamage);
        if ((attack.ForceCritical || (attack.AllowCritical && Roll(GetCriticalChance(attack.CriticalChanceIncrease))))
            && GetStatPercentage(ModifierTypes.CriticalDamage) is >= 1 and var bonus)
            (result, damage) = (AttackResult.Critical, damage + damage.ApplyPercentage(bonus));

        if (Roll(GetDodgeChance(defender, attack.AdditionalDodgeChance)))
            return (AttackResult.Dodged, 0);
        if (Roll(GetBlockChance(defender, attack.AdditionalBlockChance)))
            return (AttackResult.Blocked, 0);

        var types = attack.AttackType | attack.EnemyType;
        damage -= Math.Min(ComputeAbsoluteDamageReduction(defender, types),
            damage.ApplyPercentage(attack.MaxAbsoluteDamageReductionPercent));
        damage -= damage.ApplyPercentage(defender.CombinePercentageAsymptotic(
            ModifierTypes.AbsoluteDamageResistance, types, attack.AdditionalDamageReductionPercent));
        return (result, Math.Max(damage, 1));
    }

    protected void Clear() => _statModifiers.Clear();

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private int Sum(ModifierTypes statType, OperationTypes opType, TargetTypes target, bool mustMatchTarget)
    {
        var sum = 0;
        foreach (var stat in _statModifiers)
            if (Counts(stat, statType, opType, target, mustMatchTarget))
                sum += stat.Value;
        return sum;
    }

    private static bool Counts(
        StatModifier stat, ModifierTypes statType, OperationTypes opType, TargetTypes target, bool mustMatchTarget) =>
        stat.ModifierType == statType && stat.OperationType == opType && IsTargetMatch(stat.TargetType, target, mustMatchTarget);

    private static bool Roll(int chance) => Rng.Range(0, 10000) < chance;

    public enum AttackResult
    {
        Success = 0,
        Dodged = 1,
        Blocked = 2,
        Critical = 3,
    }

    /// <summary>One hit, before anybody resists it. Chances and percentages are hundredths of a percent.</summary>
    /// <param name="AttackType">By touch or from afar.</param>
    /// <param name="EnemyType">What else the attacker is.</param>
    /// <param name="CriticalChanceIncrease">In whole percent of the chance.</param>
    public readonly record struct Attack(
        TargetTypes AttackType,
        TargetTypes EnemyType,
        int BaseDamage,
        bool ForceCritical = false,
        bool AllowCritical = false,
        int AdditionalDodgeChance = 0,
        int AdditionalBlockChance = 0,
        int CriticalChanceIncrease = 0,
        int AdditionalDamageReductionPercent = 0,
        int MaxAbsoluteDamageReductionPercent = 10000);
}
