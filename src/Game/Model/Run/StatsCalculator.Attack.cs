using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>How one attack ended.</summary>
public enum AttackResult
{
    Success = 0,
    Dodged = 1,
    Blocked = 2,
    Critical = 3,
}

public partial class StatsCalculator
{
    private const int Certain = 10000;

    // PERF: asked for with every hit, and the settings behind it never change while the game runs.
    private (int Dodge, int Block, int Critical)? _highestChances;

    private (int Dodge, int Block, int Critical) HighestChances => _highestChances ??= (
        S.GameDataLoader.GameData.GetConfig("Core.Dodge.MaxChance", 0),
        S.GameDataLoader.GameData.GetConfig("Core.Block.MaxChance", 0),
        S.GameDataLoader.GameData.GetConfig("Core.Critical.MaxChance", 0));

    public static int ComputeAbsoluteDamageReduction(StatsCalculator defender, TargetTypes attackType) =>
        defender.GetStat(ModifierTypes.DamageResistance, 0, attackType)
        + defender.GetStatAbsolute(ModifierTypes.AbsoluteDamageResistance, 0, attackType);

    public int GetDodgeChance(StatsCalculator defender, int additionalDodgeChance) => Math.Min(
        defender.CombinePercentageAsymptotic(ModifierTypes.Dodge, TargetTypes.All) + additionalDodgeChance, HighestChances.Dodge);

    public int GetBlockChance(StatsCalculator defender, int additionalBlockChance = 0) => Math.Min(
        defender.CombinePercentageAsymptotic(ModifierTypes.Block, TargetTypes.All) + additionalBlockChance, HighestChances.Block);

    /// <param name="criticalChanceIncrease">In whole percent of the chance.</param>
    public int GetCriticalChance(int criticalChanceIncrease)
    {
        var chance = CombinePercentageAsymptotic(ModifierTypes.CriticalChance, TargetTypes.All);
        return Math.Min(chance + chance * criticalChanceIncrease / 100, HighestChances.Critical);
    }

    /// <summary>Settles one attack of this fighter.</summary>
    /// <param name="defender">Whoever is hit.</param>
    /// <param name="attackType">Melee or ranged.</param>
    /// <param name="enemyType">What the attacker is besides.</param>
    /// <param name="baseDamage">Before critical hits and armour.</param>
    /// <param name="forceCritical">Critical without a roll.</param>
    /// <param name="allowCritical">Otherwise there is no roll for it.</param>
    /// <param name="additionalDodgeChance">The defender's, on top of the stats.</param>
    /// <param name="additionalBlockChance">Likewise.</param>
    /// <param name="criticalChanceIncrease">In whole percent of the chance.</param>
    /// <param name="additionalDamageReductionPercent">The defender's, on top of the stats.</param>
    /// <param name="maxAbsoluteDamageReductionPercent">The most that flat armour can take off.</param>
    public (AttackResult Result, int Damage) GetAttackDamage(StatsCalculator defender, TargetTypes attackType, TargetTypes enemyType,
        int baseDamage, bool forceCritical, bool allowCritical, int additionalDodgeChance, int additionalBlockChance,
        int criticalChanceIncrease, int additionalDamageReductionPercent = 0, int maxAbsoluteDamageReductionPercent = Certain)
    {
        var result = AttackResult.Success;
        if ((forceCritical || allowCritical && Succeeds(GetCriticalChance(criticalChanceIncrease)))
            && GetStatPercentage(ModifierTypes.CriticalDamage) is >= 1 and var bonus)
        {
            baseDamage += baseDamage.ApplyPercentage(bonus);
            result = AttackResult.Critical;
        }

        if (Succeeds(GetDodgeChance(defender, additionalDodgeChance)))
            return (AttackResult.Dodged, 0);
        if (Succeeds(GetBlockChance(defender, additionalBlockChance)))
            return (AttackResult.Blocked, 0);

        var target = attackType | enemyType;
        var flatLimit = baseDamage.ApplyPercentage(maxAbsoluteDamageReductionPercent);
        baseDamage -= Math.Min(ComputeAbsoluteDamageReduction(defender, target), flatLimit);
        baseDamage -= baseDamage.ApplyPercentage(defender.CombinePercentageAsymptotic(
            ModifierTypes.AbsoluteDamageResistance, target, additionalDamageReductionPercent));
        return (result, Math.Max(baseDamage, 1));
    }

    private static bool Succeeds(int chance) => Rng.Range(0, Certain) < chance;
}
