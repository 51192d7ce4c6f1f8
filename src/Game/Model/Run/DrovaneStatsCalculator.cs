using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>The stats of a hero, and what they make of its health and its shots.</summary>
public partial class DrovaneStatsCalculator(bool rebuild = true) : StatsCalculator(rebuild)
{
    public int GetBaseHitPointsNoArmor() => GetStat(ModifierTypes.HitPoints);

    public int GetBaseHitPoints() => GetStat(ModifierTypes.HitPoints) + GetStat(ModifierTypes.ArmorHitPoints)
        + GetStat(ModifierTypes.PetBonusHp) + GetStat(ModifierTypes.AdBoostHitPoints);

    public int GetHitPoints() => Raise(GetBaseHitPoints(), GetStatPercentage(ModifierTypes.HitPointPerks));

    /// <summary>Damage of one shot against a target of those kinds.</summary>
    public virtual int GetProjectileDamage(int baseDamage, TargetTypes target, int additionalPerkPercentage) =>
        GetProjectileDamageWithoutWeaponTypeEffect(
            Raise(baseDamage, GetStatPercentage(ModifierTypes.WeaponProjectileType)), target, additionalPerkPercentage);

    public virtual int GetProjectileDamageWithoutWeaponTypeEffect(int baseDamage, TargetTypes target, int additionalPerkPercentage)
    {
        var scaled = Raise(baseDamage, additionalPerkPercentage
            + GetStatPercentage(ModifierTypes.ProjectileAttackDamage, target) + GetStatPercentage(ModifierTypes.ElementalDamageBonus, target));
        var gear = Raise(GetStatAbsolute(ModifierTypes.GearProjectileAttackDamage, 0, target),
            GetStatPercentage(ModifierTypes.GearProjectileAttackDamage, target));
        return GetStatAbsolute(ModifierTypes.ProjectileAttackDamage, 0, target) + gear + scaled;
    }

    protected static int Raise(int value, int percent) => (int)((10000L + percent) * value / 10000);
}
