using Drovane.Data;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Weapons;
using Drovane.Services;

namespace Drovane.Run.Combat;

// A hit on it, from the touch to the loss of health. Everything a hit sets off is done when this returns.
public partial class DrovaneCharacter
{
    private static readonly ConfigValue<int> MinimumDamage = new("Core.MinimumDamage", 50);
    private static readonly ConfigValue<int> PostHitCooldown = new("ArenaPvP.PostHit.Invincibility.Cooldown", 1000);

    private bool _isInstaDeath;
    private bool _nextHitCritical;
    private bool _arePostHitPerksReady = true;
    private double _postHitPerksReadyAt;

    /// <summary>Its health felt a hit. What the hit really does follows from both sides' stats and perks.</summary>
    public void OnDamageTaken(in DamageTakenEvent hit)
    {
        if (hit.Instigator is null || StatsCalculator is null)
        {
            SufferPlainDamage(hit);
            return;
        }

        var blow = new Blow { Raw = hit.DamageCaused, PreviousHealth = hit.PreviousHealth, PreviousOverHealth = hit.PreviousOverHealth };
        if (!blow.FindSource(hit.Instigator))
            return;

        (Health!.CurrentHealth, Health.CurrentOverHealth) = (hit.PreviousHealth, hit.PreviousOverHealth);
        var direction = Vector2.Zero;
        if (blow.Projectile is { } projectile)
        {
            direction = projectile.Direction;
            projectile.TimesCausedDamage++;
            if (IsSwarmHit(blow.Attacker, projectile))
            {
                SufferSwarm(projectile, hit.PreviousHealth, hit.DamageCaused);
                return;
            }
        }

        RollDamage(ref blow);
        blow.Projectile?.OnHitTarget(this);
        if (blow.Projectile is not null && blow.Result != StatsCalculator.AttackResult.Dodged)
            SufferShotStatus(blow.Projectile, blow.Attacker);
        Defend(ref blow, direction);
        if (IsHero)
            UpdatePostHitPerksReady(blow.Damage);
        if (blow.Damage > 0)
            AnswerHit(ref blow);
        if (blow.Attacker is not null)
            AddFinishingPerks(ref blow);
        var applied = ShowBlow(ref blow, hit.Info.TextType ?? CoreGameFloatingTextType.DamageNormalToEnemy);
        Suffer(ref blow, applied);
    }

    /// <summary>In a match, perks that answer hits rest after each answer.</summary>
    public void UpdatePostHitPerksReady(int damage)
    {
        _arePostHitPerksReady = !IsMatchOn || damage >= 1 && Time.Now >= _postHitPerksReadyAt;
        if (IsMatchOn && _arePostHitPerksReady)
            _postHitPerksReadyAt = Time.Now + PostHitCooldown.Value / 1000d;
    }

    // Nobody hit: fire, curses, falling towers. The health stays as it is.
    private void SufferPlainDamage(in DamageTakenEvent hit)
    {
        if (Health is not { } health)
            return;

        if (Perks.HealOnDamageOverTime.TryGetValue(hit.Info.DamageOverTime.Type, out var healing) && healing > 0)
            Heal(Share(hit.DamageCaused, healing), 2);
        if (IsPlayer && health.CurrentHealth <= 0)
            health.CurrentHealth = TryResurrectionPerk();
        if (IsEnemy && DrovaneLevelManager.Player is { Perks.IsColdbloodedPerk: true } hero)
            HandleColdbloodStatus(hero);
        if (IsAffectedByRuin)
            _damageUnderRuin += hit.DamageCaused;
        if (hit is { CurrentHealth: > 0, DamageCaused: > 0 })
            FlashDamage();
    }

    private void SufferShotStatus(DrovaneProjectile projectile, DrovaneCharacter? attacker)
    {
        var gutsyStun = IsBoss ? projectile.GutsyStunTimeBoss : projectile.GutsyStunTimeMob;
        if (projectile.IsDeliriumShot && attacker is not null)
            ApplyDeliriumStatus(attacker.Skills.GetRandomDeliriumStatusEffect(), attacker);
        if (projectile.IsGutsyStunShot && gutsyStun > 0f)
            Stun(gutsyStun);
        else if (projectile.IsStunning)
            Stun(projectile.StunTime);
        if (projectile.IsPetrifying)
            Petrify(projectile.PetrifyTime);
    }

    private void AnswerHit(ref Blow blow)
    {
        if (blow.Attacker is { } attacker)
        {
            if (_arePostHitPerksReady)
                HandleRevenge(attacker);
            if (blow.Projectile is { } projectile)
                HandleMagicBullet(attacker, projectile);
        }
        if (IsHero && _shields is { IsShieldAuraActive: true })
        {
            _shields.ShieldAuraOnHit();
            blow.Damage = 0;
        }
        if (IsPlayer && Perks.IsHotBloodPerk && blow.Damage > 0)
            SpawnHotBlood();
        if (blow.Damage > 0)
            Perks.Turret?.OnOwnerHit();
    }

    /// <summary>Takes the damage away, lets both sides answer, and gives it a last chance.</summary>
    private void Suffer(ref Blow blow, int applied)
    {
        var health = Health!;
        if (_isInstaDeath)
            blow.Damage = applied = Math.Max(health.TotalHealth, 1);
        TakeAway(health, applied);
        EndEarly(ref blow, health);

        // Answers come after the loss: a hit that they set off finds the health as it is now.
        var healthAfter = health.CurrentHealth;
        if (blow.Attacker is not null && blow.Projectile is { IsHealingBullet: true })
            blow.Attacker.CountHealingBullet(this);
        if (IsHero)
            OnPlayerHit(blow.Damage);
        TellAttacker(blow, healthAfter);
        if (IsPlayer && blow.IsContact && Perks.IsCorrupted)
            SufferCorruption(blow);

        if (health.CurrentHealth <= 0 && Condition.Current != CharacterCondition.Dead)
            health.CurrentHealth = TryResurrectionPerk();
        if (health.CurrentHealth > 0 && blow.Damage >= 1)
        {
            FlashDamage();
            if (IsPlayer)
                _shields?.StartPostHitShield(1f);
        }
        if (blow.Attacker is { IsHero: true, Perks.IsColdbloodedPerk: true } && (IsEnemy || IsHero))
            HandleColdbloodStatus(blow.Attacker);
        if (IsAffectedByRuin)
            _damageUnderRuin += blow.Damage;
        PlayHitSound(blow);
    }

    private static void TakeAway(Health health, int damage)
    {
        var fromOverHealth = Math.Clamp(health.CurrentOverHealth, 0, Math.Max(damage, 0));
        health.CurrentOverHealth -= fromOverHealth;
        health.CurrentHealth -= damage - fromOverHealth;
    }

    // Some perks end a life before its health does, and some deaths look different.
    private void EndEarly(ref Blow blow, Health health)
    {
        if (!IsEnemy && !IsHero)
            return;

        var isCarbonized = !_isInstaDeath && blow.Attacker is not null && (IsEnemy || blow.Attacker == Opponent)
            && HandleCarbonizeLowHealth(blow.Attacker, health.CurrentHealth);
        if (isCarbonized)
        {
            blow.Damage = blow.PreviousHealth;
            health.CurrentHealth = Math.Min(health.CurrentHealth, 0);
            if (IsHero)
                SpawnCarbonizeExplosion();
        }

        _isCarbonizeDeath = isCarbonized && IsEnemy;
        _isFrozenDeath = health.CurrentHealth < 1 && Condition.Current == CharacterCondition.Frozen;
        _isPetrifiedDeath = health.CurrentHealth < 1 && IsPetrified;
        if (IsEnemy && (_isCarbonizeDeath || !_isInstaDeath && (_isFrozenDeath || _isPetrifiedDeath)))
            health.InhibitDeathEffect = true;
    }

    private void TellAttacker(in Blow blow, int healthAfter)
    {
        if (blow.Projectile is { } projectile)
        {
            if (projectile.OwnerCharacter.OrNull() is { HasRunPerks: true } owner)
                owner.OnEnemyHit(this, healthAfter, projectile, blow.Damage);
        }
        else if (blow is { Damage: >= 1, Instigator.Character: { IsPlayer: true } hero })
            hero.OnEnemyDamageBySpecialAbility(blow.Damage);
    }

    // Over-health takes its part of what the maximum would lose.
    private void SufferCorruption(in Blow blow)
    {
        var (health, loss) = (Health!, Share(blow.Damage, Perks.CorruptionMaxHealthReductionPercent));
        if (blow.PreviousOverHealth >= 1)
            loss = Math.Max(Share(loss, health.OverHealthConversionPercent) - blow.PreviousOverHealth, 0);
        health.MaximumHealth = Math.Max(health.MaximumHealth - loss, 1);
        health.CurrentHealth = Math.Min(health.CurrentHealth, health.MaximumHealth);
        health.UpdateHealthBar(true);
        if (CurrentRun is { } run)
            run.CorruptionPerkMaxHpReduction += loss;
        if (blow.Damage >= 1)
            ShowText(CoreGameFloatingTextType.Confusion, "Core.Corrupted");
    }

    private void PlayHitSound(in Blow blow)
    {
        if (IsEnemy || IsEnemyPlayer)
        {
            if (blow.Damage == 0 && _shield is { BlockedSfx.Length: > 0 })
                Audio.PlayAt(_shield.BlockedSfx, Position);
            else if (IsEnemyPlayer)
                Audio.Play(_playerHitSound);
            else
                Audio.PlayAt("EnemyHit", Position);
        }
        else if (!blow.IsResisted && blow.Damage >= 1)
            Audio.Play(_playerHitSound);
    }
}
