using Drovane.Model.Run;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// How hard a hit is, before the one it strikes defends itself.
public partial class DrovaneCharacter
{
    private const TargetTypes AttackKinds = TargetTypes.Melee | TargetTypes.Ranged;

    // The most that flat resistance takes off a pet's hit in a match.
    private const int MaxReductionOfPetHits = 5000;

    private void RollDamage(ref Blow blow)
    {
        if (blow.Attacker is not { } attacker)
            RollTrap(ref blow, blow.Instigator!);
        else if (blow.Projectile is { IsSpecial: true } special)
            blow.Damage = GetSpecialDamage(attacker, special, blow.Raw);
        else
            RollAttack(ref blow, attacker);
    }

    private void RollTrap(ref Blow blow, IDrovaneInstigator trap)
    {
        if (trap.IsComputeDamage)
        {
            blow.Damage = trap.ComputeDamage(TargetType);
            return;
        }

        blow.Damage = trap.GetDamage();
        if (!IsPlayer || !_isDamageReducedForInstigators)
            return;

        var types = trap as IDrovaneInstigatorTypes;
        var attack = new StatsCalculator.Attack(
            types?.AttackType ?? TargetTypes.Ranged, types?.InstigatorTypes ?? TargetTypes.Flying | TargetTypes.Melee, blow.Damage,
            AdditionalDamageReductionPercent: GetAdaptiveDamageReductionPercent());
        (blow.Result, blow.Damage) = StatsCalculator!.GetAttackDamage(StatsCalculator, attack);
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

    private void RollAttack(ref Blow blow, DrovaneCharacter attacker)
    {
        var damage = blow.Projectile is { } shot && !blow.IsExplosion && !attacker.IsEnemy
            && attacker.StatsCalculator is DrovaneStatsCalculator stats
            ? GetShotDamage(blow, attacker, shot, stats)
            : blow.Raw + blow.Raw.ApplyPercentage(blow.Projectile?.ProjectileDamageModifier ?? 0);
        damage = ApplyInstigator(blow.Instigator, attacker, damage);

        var isForced = IsForcedCritical(blow, attacker);
        attacker._nextHitCritical = false;
        var (dodge, block) = GetExtraDefence(attacker, blow.PreviousHealth);
        var mayBeCritical = blow.Instigator?.AllowCritical ?? true;
        var attack = new StatsCalculator.Attack(
            blow.IsContact ? TargetTypes.Melee : TargetTypes.Ranged, attacker.TargetType & ~AttackKinds, damage,
            ForceCritical: isForced && mayBeCritical,
            AllowCritical: mayBeCritical && blow.Projectile is not null
                && (!blow.Projectile.HasBounced || (IsPlayer && AllowCriticalAfterBounce.Value)),
            dodge, block, GetCriticalIncrease(attacker), GetAdaptiveDamageReductionPercent(),
            attacker.IsCombatPet && IsMatchOn ? MaxReductionOfPetHits : 10000);
        (blow.Result, blow.Damage) = (attacker.StatsCalculator ?? StatsCalculator!).GetAttackDamage(StatsCalculator!, attack);

        blow.IsHeadshot = !IsHero && !blow.IsResisted && IsHeadshot(blow, attacker);
        if (blow.IsHeadshot)
            blow.Damage = blow.PreviousHealth;
        if (blow.Projectile is { Weapon: not null })
            HandleSpecialProjectiles(attacker, blow.Projectile);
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

    private bool IsForcedCritical(in Blow blow, DrovaneCharacter attacker)
    {
        var perks = attacker.Perks;
        return IsForceCritical || attacker._nextHitCritical || perks.IsForceCriticalPerk || attacker.Skills.SniperShotDuration > 0f
            || blow.Instigator is { ForceCritical: true }
            || (blow.Projectile is { } shot && (shot.IsCriticalShot || shot.DamageOnTouch?.IsTouchingCriticalHitbox(Object) == true))
            || (perks.IsExecutionerPerk && (long)blow.PreviousHealth * 10000 < (long)Health!.MaximumHealth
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
    private bool IsHeadshot(in Blow blow, DrovaneCharacter attacker)
    {
        var isFirst = blow.Projectile is { HasBounced: false } && blow.PreviousHealth == Health!.MaximumHealth;
        if (isFirst && Roll(attacker.GetPercentage(ModifierTypes.Headshot, TargetType)))
            return true;

        var perks = attacker.Perks;
        return perks.IsHeadshotLowHealthPerk && ToShare(blow.PreviousHealth) < perks.HeadshotLowHealthThreshold
            && Roll(IsBoss ? perks.HeadshotLowHealthBossChance : perks.HeadshotLowHealthMobChance);
    }

    /// <summary>A part of its maximum health, in hundredths of a percent.</summary>
    private int ToShare(int health) => Health is { MaximumHealth: > 0 } own ? (int)((long)health * 10000 / own.MaximumHealth) : 0;
}
