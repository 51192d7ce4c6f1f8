using Drovane.Model.Run;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Perks;

/// <summary>Perks that pay for every enemy beaten.</summary>
internal static class KillPerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["ExplodingMobs"] = (fighter, perk) =>
        {
            (fighter.ExplodingMobsRadius, fighter.ExplodingMobsDelay) = (perk[0], perk.Seconds(2));
            fighter.ExplodingMobsDamage = perk.Damage(1);
            fighter.AddDeathPerk(perk.Owner.OnDeathExplodingMobs);
        },
        ["ShrapnelMobs"] = (fighter, perk) =>
        {
            (fighter.ShrapnelMobsDamagePercentage, fighter.ShrapnelMobsShrapnelCount) = (perk[0], perk[1]);
            fighter.AddDeathPerk(perk.Owner.OnDeathShrapnelMobs);
            RunPools.Prepare(DrovaneProjectile.ShrapnelPool, DrovaneProjectile.ShrapnelPoolSize);
        },
        ["Carbonize"] = (fighter, perk) =>
        {
            (fighter.IsCarbonizePerk, fighter.CarbonizeMinHealthPercentage) = (true, perk[0]);
            fighter.AddDeathPerk(perk.Owner.OnCarbonizeDeath);
            RunHud.Current.InitForegroundEffectBar();
        },
        ["Lifesteal"] = (fighter, perk) =>
        {
            fighter.LifestealPercentage = perk[0];
            fighter.AddDeathPerk(perk.Owner.OnDeathLifesteal);
        },
        ["Salvage"] = (fighter, perk) =>
        {
            (fighter.SalvagePercentage, fighter.SalvageMaxBaseDamage) = (perk[0], perk[1]);
            fighter.AddDeathPerk(perk.Owner.OnDeathSalvage);
        },
        ["NeedForSpeed"] = (fighter, perk) =>
        {
            fighter.NeedForSpeedProperties = new(perk[0] == 1, perk[1], perk.Seconds(2), 0f);
            fighter.AddDeathPerk(perk.Owner.OnDeathNeedForSpeed);
        },
        ["Absorb"] = (fighter, perk) =>
        {
            (fighter.AbsorbPercentage, fighter.AbsorbMaxHitPointsToGain) = (perk[0], perk[1]);
            var manager = (PerksManager)perk.Keeper;
            // It grows with every kill, so the run keeps it.
            manager.AbsorbModifier ??= new StatModifier(ModifierTypes.HitPointPerks, 0, OperationTypes.Percent);
            if (perk.IsSuper)
                return;

            fighter.AddDeathPerk(perk.Owner.OnDeathAbsorb);
            perk.AddStat(manager.AbsorbModifier);
        },
        ["SuperAbsorb"] = (fighter, perk) =>
        {
            (fighter.SuperAbsorbPercentage, fighter.SuperAbsorbMaxDamageToGain) = (perk[0], perk[1]);
            fighter.AddDeathPerk(perk.Owner.OnDeathSuperAbsorb);
            var manager = (PerksManager)perk.Keeper;
            perk.AddStat(manager.SuperAbsorbModifier ??= new StatModifier(ModifierTypes.ProjectileAttackDamage, 0, OperationTypes.Percent));
        },
        ["Infested"] = (fighter, perk) =>
            (fighter.IsInfested, fighter.InfestedEggSpawnChancePercent, fighter.InfestedMaxEggsPerRoom) = (true, perk[0], perk[1]),
    };
}
