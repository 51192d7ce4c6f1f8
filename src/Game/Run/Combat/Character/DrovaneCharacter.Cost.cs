using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;
using Drovane.Services;

namespace Drovane.Run.Combat;

// The last that is added to a hit, and how it is shown.
public partial class DrovaneCharacter
{
    /// <summary>Hurts it without anybody's stats, and shows how much. In a match less.</summary>
    public void SufferFrom(int damage, CoreGameFloatingTextType type = CoreGameFloatingTextType.DamageNormalToEnemy)
    {
        damage = ApplyPvpResilienceModifier(damage);
        var at = Position;
        Health?.Damage(damage, null);
        ShowCoreGameDamageText(type, damage, at, Object);
    }

    private static bool IsSwarmHit(DrovaneCharacter? attacker, DrovaneProjectile projectile) =>
        (projectile.Kind == ProjectileKind.ViciousFlock && attacker is not null)
        || (projectile.Kind == ProjectileKind.Locust && attacker is { HasRunPerks: true, Perks.IsLocustSwarm: true });

    private void AddFinishingPerks(ref Blow blow)
    {
        var attacker = blow.Attacker!;
        var perks = attacker.Perks;
        if (IsEnemy && attacker.IsEnemy && blow.Projectile is { IsConfusion: true })
            ShowText(CoreGameFloatingTextType.Confusion, "Core.Perks.Name.Confusion");
        if (!IsEnemy && !IsEnemyPlayer && !(IsPlayer && attacker.IsEnemyPlayer))
            return;

        if (perks.IsPlagueCloudPerk && blow is { Damage: > 0, Projectile.TimesCausedDamage: 1 })
            TrySpawnPlagueCloud(attacker);
        if (perks.IsDisintegrate || perks.IsSavage)
            AddForSuffering(ref blow, perks);
        if (perks.IsHolyStrengthPerk)
            blow.Damage += attacker.ProjectileBaseDamage.ApplyPercentage(attacker.HolyStrengthDamagePercent);
        if (IsEnemy && perks.SalvagePercentage > 0)
            blow.Damage += CurrentRun?.SalvagePointsGained ?? 0;
        if (perks is { IsGroundingPerk: true, Grounding.State: var state and >= GroundingState.Grounded })
            blow.Damage += blow.Damage.ApplyPercentage(perks.GroundingNotAirborneBonus
                + (state == GroundingState.StandingStill ? perks.GroundingStandingStillBonus : 0));
        AddForOwner(ref blow, attacker);
    }

    private void AddForSuffering(ref Blow blow, Perks.DrovaneCharacterPerks perks)
    {
        var burning = _ice is { SlowdownStateNow: SlowCharacterDamageOverTime.SlowdownState.Frozen } ? 1 : 0;
        foreach (var damageOverTime in Perks.DamageOverTimes)
            if (damageOverTime.IsDamageActive)
                burning++;
        if (perks.IsDisintegrate)
            blow.Damage += (int)((long)burning * blow.Damage).ApplyPercentage(perks.DisintegrateDamageModifier);
        if (perks.IsSavage && (burning > 0 || IsStunned || IsPetrified))
            blow.Damage += blow.Damage.ApplyPercentage(perks.SavageDamageModifier);
    }

    // A pet hits harder, or heals, by how its hero is.
    private static void AddForOwner(ref Blow blow, DrovaneCharacter attacker)
    {
        var perks = attacker.Perks;
        if ((!perks.IsOverCharged && !perks.IsChargingStation) || attacker.BonusOwner is not { Health: { } health } owner)
            return;

        if (perks.IsOverCharged && health.CurrentOverHealth >= 1)
            blow.Damage += blow.Damage.ApplyPercentage(perks.OverChargedPercentage);
        if (perks.IsChargingStation && health.CurrentHealth == health.MaximumHealth
            && health.GetHealthFromChargingStation(blow.Damage.ApplyPercentage(perks.ChargingStationPercentage)) is >= 1 and var added)
            owner.PlayerHealed(added);
    }

    /// <summary>Shows what became of the hit, and returns what it costs.</summary>
    private int ShowBlow(ref Blow blow, CoreGameFloatingTextType type)
    {
        if (_isInstaDeath)
            return blow.Damage;

        if (blow.Result == StatsCalculator.AttackResult.Dodged && !blow.IsNoHit)
            ShowText(CoreGameFloatingTextType.Dodged, "Core.AttackResult.Dodged");
        else if (blow.Result == StatsCalculator.AttackResult.Blocked && !blow.IsShieldBlocked)
        {
            ShowText(CoreGameFloatingTextType.Blocked, "Core.AttackResult.Blocked");
            Audio.Play("PlayerPerkColossus");
            return blow.Damage;
        }

        if (blow.IsHeadshot)
        {
            ShowText(CoreGameFloatingTextType.HeadShot, CurrentRun?.Perks.Contains("HeartShot") == true
                ? "Core.AttackResult.Heartshot"
                : "Core.AttackResult.Headshot");
            return blow.Damage;
        }

        return blow.Damage == 0 ? 0 : ShowDamage(ref blow, type);
    }

    private int ShowDamage(ref Blow blow, CoreGameFloatingTextType type)
    {
        if (IsHero && Perks.IsBulletProof)
        {
            blow.Damage -= Skills.GetBulletProofDamageReduction(
                blow.Damage, Perks.BulletProofMinimumChargeSpend, Perks.BulletProofConversionEfficiency, Health!.MaximumHealth);
            if (blow.Damage <= 0)
            {
                blow.Damage = 0;
                ShowText(CoreGameFloatingTextType.Blocked, "Core.AttackResult.Blocked");
                Audio.Play("PlayerPerkColossus");
                return 0;
            }
        }

        var applied = ApplyPvpResilienceModifier(blow.Damage);
        var isCritical = blow.Result == StatsCalculator.AttackResult.Critical;
        if (IsPlayer)
            ShowCoreGameTextMsg(CoreGameFloatingTextType.DamageNormalToPlayer, NumberTexts.Get(-applied), Position, Object);
        else
        {
            ShowCoreGameDamageText(isCritical ? CoreGameFloatingTextType.DamageCriticalToEnemy : type, applied, Position, Object);
            CountForDamageRace(blow.Damage);
            if (isCritical)
                Bus.Raise(new CriticalHit(Position));
        }
        if (isCritical && blow.Attacker is { Perks.IsExplosiveCrits: true } attacker)
            attacker.OnExplosiveCrits(this);
        if (IsHero && Perks.IsKaboom && _arePostHitPerksReady)
            Perks.Kaboom?.SpawnDamageBombs();
        return applied;
    }

    private static void CountForDamageRace(int damage)
    {
        if (damage <= 0 || S.PlayerModel is not { IsDamageCountdownPlayed: true })
            return;

        CurrentRun?.DamageCountdownEventModel.IncrementDamageDealt(damage);
        Bus.Raise(new EngineEvent(EngineEventType.EnemyDamaged));
    }

    // Swarms are many and weak: no rule but their own damage counts.
    private void SufferSwarm(DrovaneProjectile projectile, int health, int damage)
    {
        if (damage >= 1)
        {
            damage = _isInstaDeath ? damage : ApplyPvpResilienceModifier(damage);
            if (IsPlayer)
                ShowCoreGameTextMsg(CoreGameFloatingTextType.DamageNormalToPlayer, NumberTexts.Get(-damage), Position, Object);
            else
                ShowCoreGameDamageText(CoreGameFloatingTextType.DamageNormalToEnemy, damage, Position, Object);
        }

        Health!.CurrentHealth = health - damage;
        if (damage >= 1 && Health.CurrentHealth > 0)
            FlashDamage();
        if (IsHero)
        {
            UpdatePostHitPerksReady(damage);
            OnPlayerHit(damage);
        }
        var blow = new Blow { Damage = damage, Projectile = projectile };
        TellAttacker(blow, Health.CurrentHealth);
        PlayHitSound(blow);
    }
}
