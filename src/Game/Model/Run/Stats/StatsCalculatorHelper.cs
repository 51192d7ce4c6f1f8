using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>What the effects mean that skills, live-ops rules and league cycles name in the game data.</summary>
public static class StatsCalculatorHelper
{
    private const string InPercent = "Percent";

    /// <param name="effect">An effect nobody knows does nothing.</param>
    /// <param name="param">"Percent", or the targets it counts against.</param>
    /// <param name="value">In whole percent where the effect is one.</param>
    /// <param name="value2">For effects of the run.</param>
    public static List<StatModifier> GetStat(string effect, string param, int value, int value2)
    {
        var percent = value * 100;
        // Some effects are a flat amount unless the parameter says otherwise.
        var (amount, operation) = param == InPercent ? (percent, OperationTypes.Percent) : (value, OperationTypes.Absolute);
        return effect switch
        {
            "Hp" => [new(ModifierTypes.HitPoints, amount, operation)],
            "HpArmorHp" => [new(ModifierTypes.HitPoints, amount, operation), new(ModifierTypes.ArmorHitPoints, amount, operation)],
            "BaseAttack" => [new(ModifierTypes.BaseAttackDamage, amount, operation)],
            "Damage" => [new(ModifierTypes.ProjectileAttackDamage, percent, OperationTypes.Percent,
                param is "" or InPercent ? TargetTypes.All : ParseTarget(param) ?? TargetTypes.None)],
            "Defense" => ParseTarget(param) is { } target
                ? [new(ModifierTypes.AbsoluteDamageResistance, percent, OperationTypes.Percent, target)]
                : [],
            "CritChance" => Percent(ModifierTypes.CriticalChance),
            "CritDamage" => Percent(ModifierTypes.CriticalDamage),
            "Dodge" => Percent(ModifierTypes.Dodge),
            "Block" => Percent(ModifierTypes.Block),
            "AttackSpeed" => Percent(ModifierTypes.AttackSpeed),
            "MovementSpeed" => Percent(ModifierTypes.MovementSpeed),
            "HealingBonus" => Percent(ModifierTypes.HealingPerks),
            _ when value == 0 => [],
            "SpawnProbability" => ParseTarget(param) is { } target
                ? [new(ModifierTypes.SpawnProbability, percent, OperationTypes.Percent, target)]
                : [],
            "ExtraLife" => [new(ModifierTypes.ExtraLife, 1)],
            "StartPerk" => [new(ModifierTypes.StartPerk, 0, OperationTypes.Percent)],
            "Perk" => [new(ModifierTypes.Perk, 0, OperationTypes.Percent)],
            "StunTime" => Percent(ModifierTypes.StunTime),
            "JumpHeight" => Percent(ModifierTypes.JumpHeight),
            "ProjectileSpeed" => Percent(ModifierTypes.ProjectileSpeed),
            "BattleCoins" => Percent(ModifierTypes.BattleCoins),
            "BattlePlayerXp" => Percent(ModifierTypes.BattlePlayerXp),
            "RunXp" => Percent(ModifierTypes.RunXp),
            "StartRoomHealBuf" => Percent(ModifierTypes.StartRoomHealBuf),
            "CashingInPerkCoinBonus" => Percent(ModifierTypes.CashingInPerkCoinBonus),
            "LevelUpPerkXpBonus" => Percent(ModifierTypes.LevelUpPerkXpBonus),
            _ => [],
        };

        List<StatModifier> Percent(ModifierTypes type) => [new(type, percent, OperationTypes.Percent)];
    }

    private static TargetTypes? ParseTarget(string param) => Enum.TryParse<TargetTypes>(param, out var target) ? target : null;
}
