using Drovane.Model.Run;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;
using Drovane.Services;

namespace Drovane.Run.Combat;

// The last changes to a hit's damage, and how much health it takes.
public partial class DrovaneCharacter
{
    /// <summary>Something of that fighter's hurts it, such as a wave, a cloud or a claw. His stats count, but he didn't touch it.</summary>
    public void SufferFrom(DrovaneCharacter sender, int damage, CoreGameFloatingTextType? type = null) =>
        Health?.Damage(damage, sender.Object, info: new DamageInfo(default, type, IsSent: true));

    /// <summary>Hurts it without anybody's stats, and shows how much if it can be hurt. In a match less.</summary>
    public void SufferFrom(int damage, CoreGameFloatingTextType type = CoreGameFloatingTextType.DamageNormalToEnemy)
    {
        damage = ApplyPvpResilienceModifier(damage);
        var (at, isFelt) = (Position, Health is { IsVulnerable: true });
        Health?.Damage(damage, null);
        if (isFelt)
            ShowCoreGameDamageText(type, damage, at, Object);
    }

    private static bool IsSwarmHit(DrovaneCharacter? attacker, DrovaneProjectile projectile) =>
        (projectile.Kind == ProjectileKind.ViciousFlock && attacker is not null)
        || (projectile.Kind == ProjectileKind.Locust && attacker is { HasRunPerks: true, Perks.IsLocustSwarm: true });

    private void AddFinishingPerks(ref DamageTakenEvent hit)
    {
        if (hit.Attacker is not { Perks: var perks } attacker)
            return;

        if (!IsEnemy && !IsEnemyPlayer && !(IsPlayer && attacker.Combatant is { IsEnemyPlayer: true }))
            return;

        if (perks.IsPlagueCloudPerk && hit is { Damage: > 0, Projectile.TimesCausedDamage: 1 })
            TrySpawnPlagueCloud(attacker);
        if (perks.IsDisintegrate || perks.IsSavage)
            AddForSuffering(ref hit, perks);
        if (perks.IsHolyStrengthPerk)
            hit.Damage += attacker.ProjectileBaseDamage.ApplyPercentage(attacker.HolyStrengthDamagePercent);
        if (IsEnemy && perks.SalvagePercentage > 0)
            hit.Damage += CurrentRun?.SalvagePointsGained ?? 0;
        if (perks is { IsGroundingPerk: true, Grounding.State: var state and >= GroundingState.Grounded })
            hit.Damage += hit.Damage.ApplyPercentage(perks.GroundingNotAirborneBonus
                + (state == GroundingState.StandingStill ? perks.GroundingStandingStillBonus : 0));
        AddForOwner(ref hit, attacker);
    }

    private void AddForSuffering(ref DamageTakenEvent hit, Perks.DrovaneCharacterPerks perks)
    {
        var burning = _ice is { SlowdownStateNow: SlowCharacterDamageOverTime.SlowdownState.Frozen } ? 1 : 0;
        foreach (var damageOverTime in Perks.DamageOverTimes)
            if (damageOverTime.IsDamageActive)
                burning++;
        if (perks.IsDisintegrate)
            hit.Damage += (int)((long)burning * hit.Damage).ApplyPercentage(perks.DisintegrateDamageModifier);
        if (perks.IsSavage && (burning > 0 || IsStunned || IsPetrified))
            hit.Damage += hit.Damage.ApplyPercentage(perks.SavageDamageModifier);
    }

    // A pet hits harder, or heals, by how its hero is.
    private static void AddForOwner(ref DamageTakenEvent hit, DrovaneCharacter attacker)
    {
        var perks = attacker.Perks;
        if ((!perks.IsOverCharged && !perks.IsChargingStation) || attacker.BonusOwner is not { Health: { } health } owner)
            return;

        if (perks.IsOverCharged && health.CurrentOverHealth >= 1)
            hit.Damage += hit.Damage.ApplyPercentage(perks.OverChargedPercentage);
        if (perks.IsChargingStation && health.CurrentHealth == health.MaximumHealth
            && health.GetHealthFromChargingStation(hit.Damage.ApplyPercentage(perks.ChargingStationPercentage)) is >= 1 and var added)
            owner.PlayerHealed(added);
    }

    private void SetLoss(ref DamageTakenEvent hit)
    {
        if (_isInstaDeath)
        {
            hit.Damage = hit.Loss = Math.Max(Health!.TotalHealth, 1);
            return;
        }

        if (IsHero && Perks.IsBulletProof && !hit.IsFixed && hit.Damage != 0)
            SpendCharge(ref hit);
        hit.Loss = hit.IsFixed || hit.Damage == 0 ? hit.Damage : ApplyPvpResilienceModifier(hit.Damage);
    }

    // Energy for its skill takes part of the hit in its place.
    private void SpendCharge(ref DamageTakenEvent hit)
    {
        var spared = Skills.GetBulletProofDamageReduction(
            hit.Damage, Perks.BulletProofMinimumChargeSpend, Perks.BulletProofConversionEfficiency, Health!.MaximumHealth);
        hit.Damage = Math.Max(hit.Damage - spared, 0);
        hit.IsAbsorbed = hit.Damage == 0;
    }
}
