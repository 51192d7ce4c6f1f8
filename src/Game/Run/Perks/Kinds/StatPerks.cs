using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Perks;

/// <summary>Perks that raise a number for the rest of the run. Those of earlier rooms are in the stats already.</summary>
internal static class StatPerks
{
    private const TargetTypes AllButBosses = TargetTypes.All & ~TargetTypes.Boss;

    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["AttackSpeed"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.AttackSpeed, 0);
            perk.Owner.UpdateAttackSpeed();
        },
        ["AttackDamage"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.ProjectileAttackDamage, 0);
            perk.Owner.UpdateDamage();
        },
        ["CriticalChance"] = (_, perk) => perk.AddStat(ModifierTypes.CriticalChance, 0),
        ["Headshot"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.Headshot, 0, AllButBosses);
            perk.AddStat(ModifierTypes.Headshot, 1, TargetTypes.Boss);
        },
        ["Hp"] = (_, perk) => AddHealth(perk),
        ["HpAttack"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.ProjectileAttackDamage, 1);
            perk.Owner.UpdateDamage();
            AddHealth(perk);
        },
        ["Tank"] = (_, perk) => AddTank(perk),
        ["Dodge"] = (_, perk) => perk.AddStat(ModifierTypes.Dodge, 0),
        ["HealingPerk"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.HealingPerks, 0);
            if (perk is { IsNew: true, IsPicked: true })
                Heal(perk, 1);
        },
        ["AbsoluteDefensePercentage"] = (_, perk) => perk.AddStat(ModifierTypes.AbsoluteDamageResistance, 0, perk[1] switch
        {
            1 => TargetTypes.Melee,
            2 => TargetTypes.Ranged,
            _ => TargetTypes.All,
        }),
        ["AbsoluteDefense"] = (_, perk) => perk.AddStat(new StatModifier(ModifierTypes.AbsoluteDamageResistance, perk[0])),
        ["MovementBoost"] = (_, perk) =>
        {
            perk.AddStat(ModifierTypes.MovementSpeed, 0);
            perk.Owner.UpdateMovementSpeed();
        },
        ["Heal"] = (_, perk) => Heal(perk, 0),
    };

    private static void Heal(Perk perk, int index) => perk.Owner.Heal((perk.Owner.Health?.MaximumHealth ?? 0).ApplyPercentage(perk[index]));

    private static void AddHealth(Perk perk)
    {
        if (!perk.IsNew)
            return;

        perk.AddStat(ModifierTypes.HitPointPerks, 0);
        perk.Owner.UpdateMaximumHealthAndHeal();
    }

    // The more health other perks have given before, the more it gives.
    private static void AddTank(Perk perk)
    {
        if (!perk.IsNew)
            return;

        var before = perk.Owner.StatsCalculator?.GetStatPercentage(ModifierTypes.HitPointPerks) ?? 0;
        perk.AddStat(new StatModifier(ModifierTypes.HitPointPerks, perk[0].ApplyPercentage(10000 + before), OperationTypes.Percent));
        perk.Owner.UpdateMaximumHealth(updateBar: true);
    }
}
