using Drovane.Model.Run;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// The attacker's part of a hit: its damage before any defence.
public partial class DrovaneCharacter
{
    private const TargetTypes AttackKinds = TargetTypes.Melee | TargetTypes.Ranged;

    // The most that flat resistance takes off a pet's hit in a match.
    private const int MaxReductionOfPetHits = 5000;

    private void RollDamage(ref DamageTakenEvent hit)
    {
        if (hit.Attacker is not { } attacker)
            RollTrap(ref hit, hit.Source!);
        else if (hit.Projectile is { IsSpecial: true } special)
            hit.Damage = GetSpecialDamage(attacker, special, hit.DamageCaused);
        else
            RollAttack(ref hit, attacker);
    }

    private void RollTrap(ref DamageTakenEvent hit, IDrovaneInstigator trap)
    {
        if (trap.IsComputeDamage)
        {
            hit.Damage = trap.ComputeDamage(TargetType);
            return;
        }

        hit.Damage = trap.GetDamage();
        if (!IsPlayer || !_isDamageReducedForInstigators)
            return;

        var types = trap as IDrovaneInstigatorTypes;
        var attack = new StatsCalculator.Attack(
            types?.AttackType ?? TargetTypes.Ranged, types?.InstigatorTypes ?? TargetTypes.Flying | TargetTypes.Melee, hit.Damage,
            AdditionalDamageReductionPercent: GetAdaptiveDamageReductionPercent());
        (hit.Result, hit.Damage) = StatsCalculator!.GetAttackDamage(StatsCalculator, attack);
    }

    private int GetSpecialDamage(DrovaneCharacter attacker, DrovaneProjectile special, int raw)
    {
        if (attacker.IsEnemy || attacker.StatsCalculator is not DrovaneStatsCalculator stats)
            return raw;

        var damage = raw;
        if (special.IsProjectileBasedDamage)
        {
            damage = stats.GetProjectileDamage(attacker.ProjectileBaseDamage, TargetType, 0);
            if (attacker.Perks.IsPiercingShrapnelsPerk && special.IsPiercing)
                special.Pierce();
        }
        return damage + damage.ApplyPercentage(special.ProjectileDamageModifier);
    }

    private void RollAttack(ref DamageTakenEvent hit, DrovaneCharacter attacker)
    {
        var damage = hit.Projectile is { } shot && !hit.IsExplosion && !attacker.IsEnemy
            && attacker.StatsCalculator is DrovaneStatsCalculator stats
            ? GetShotDamage(attacker, shot, stats)
            : hit.DamageCaused + hit.DamageCaused.ApplyPercentage(hit.Projectile?.ProjectileDamageModifier ?? 0);
        damage = ApplyInstigator(hit.Source, attacker, damage);

        var isForced = IsForcedCritical(hit, attacker);
        attacker._nextHitCritical = false;
        var (dodge, block) = GetExtraDefence(attacker, hit.PreviousHealth);
        var mayBeCritical = hit.Source?.AllowCritical ?? true;
        var attack = new StatsCalculator.Attack(
            hit.IsContact ? TargetTypes.Melee : TargetTypes.Ranged, attacker.TargetType & ~AttackKinds, damage,
            ForceCritical: isForced && mayBeCritical,
            AllowCritical: mayBeCritical && hit.Projectile is not null
                && (!hit.Projectile.HasBounced || (IsHero && AllowCriticalAfterBounce.Value)),
            dodge, block, GetCriticalIncrease(attacker), GetAdaptiveDamageReductionPercent(),
            attacker.IsCombatPet && IsMatchOn ? MaxReductionOfPetHits : 10000);
        (hit.Result, hit.Damage) = (attacker.StatsCalculator ?? StatsCalculator!).GetAttackDamage(StatsCalculator!, attack);

        hit.IsHeadshot = !IsHero && !hit.IsResisted && IsHeadshot(hit, attacker);
        if (hit.IsHeadshot)
            hit.Damage = hit.PreviousHealth;
        if (hit.Projectile is { Weapon: not null })
            HandleSpecialProjectiles(attacker, hit.Projectile);
    }

    // Something that hurts in the name of a fighter may have a mind of its own about how much.
    private int ApplyInstigator(IDrovaneInstigator? instigator, DrovaneCharacter attacker, int damage)
    {
        if (instigator is { ComputeProjectileDamage: true } && attacker.StatsCalculator is DrovaneStatsCalculator stats)
            return instigator.ModifyDamage(instigator.ComputeProjectileDamageWithProjectileModifiers
                ? stats.GetProjectileDamage(attacker.ProjectileBaseDamage, TargetType, 0)
                : stats.GetProjectileDamageWithoutWeaponTypeEffect(attacker.ProjectileBaseDamage, TargetType, 0));

        return instigator is { IsComputeDamage: true } ? instigator.ComputeDamage(TargetType) : damage;
    }

    private bool IsForcedCritical(in DamageTakenEvent hit, DrovaneCharacter attacker)
    {
        var perks = attacker.Perks;
        return IsForceCritical || attacker._nextHitCritical || perks.IsForceCriticalPerk || attacker.Skills.SniperShotDuration > 0f
            || hit.Source is { ForceCritical: true }
            || (hit.Projectile is { } shot && (shot.IsCriticalShot || shot.DamageOnTouch?.IsTouchingCriticalHitbox(Object) == true))
            || (perks.IsExecutionerPerk && (long)hit.PreviousHealth * 10000 < (long)Health!.MaximumHealth
                * perks.ExecutionerPerkPercentage)
            || (perks.IsHitMarkPerk && IsMarkedByHitMark)
            || (attacker.IsPlayerWearingHuntersRaiment && IsMarkedByHunterHitMark)
            || (perks.IsPinningShots && IsMarkedByPinningShotHitMark)
            || (perks.IsColdbloodedPerk && IsColdbloodFrozen);
    }

    private (int Dodge, int Block) GetExtraDefence(DrovaneCharacter attacker, int health)
    {
        var (dodge, block) = (GetAdditionalDodgeChance(health), 0);
        if (Skills.FortuneDuration > 0f)
        {
            block = StatsCalculator.GetBlockChance(StatsCalculator!) * Skills.Values.FortuneMultiplierPercent / 100;
            dodge += StatsCalculator.GetDodgeChance(StatsCalculator!, dodge) * Skills.Values.FortuneMultiplierPercent / 100;
        }
        if (Perks.IsBlueBannerPerkActive)
            dodge += StatsCalculator.GetDodgeChance(StatsCalculator!, dodge).ApplyPercentage(Perks.BlueBannerDodgeBoost);
        return (dodge, block);
    }

    private int GetCriticalIncrease(DrovaneCharacter attacker)
    {
        var increase = attacker.Skills.FortuneDuration > 0f ? attacker.Skills.Values.FortuneMultiplierPercent : 0;
        return attacker.Perks is { IsAirSuperiority: true, AirSuperiorityActiveNow: true } && attacker.Position.Y > Position.Y
            ? increase + attacker.Perks.AirSuperiorityCriticalChanceModifier
            : increase;
    }

    // A lucky first hit, or a hit on somebody weak.
    private bool IsHeadshot(in DamageTakenEvent hit, DrovaneCharacter attacker)
    {
        var isFirst = hit.Projectile is { HasBounced: false } && hit.PreviousHealth == Health!.MaximumHealth;
        if (isFirst && Roll(attacker.GetPercentage(ModifierTypes.Headshot, TargetType)))
            return true;

        var perks = attacker.Perks;
        return perks.IsHeadshotLowHealthPerk && ToShare(hit.PreviousHealth) < perks.HeadshotLowHealthThreshold
            && Roll(IsBoss ? perks.HeadshotLowHealthBossChance : perks.HeadshotLowHealthMobChance);
    }

    /// <summary>A part of its maximum health, in hundredths of a percent.</summary>
    private int ToShare(int health) => Health is { MaximumHealth: > 0 } own ? (int)((long)health * 10000 / own.MaximumHealth) : 0;
}
