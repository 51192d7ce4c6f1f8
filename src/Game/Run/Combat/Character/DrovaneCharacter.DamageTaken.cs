using Drovane.Data;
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
        if (blow.Projectile is { } projectile)
        {
            projectile.TimesCausedDamage++;
            if (IsSwarmHit(blow.Attacker, projectile))
            {
                SufferSwarm(projectile, hit.PreviousHealth, hit.DamageCaused);
                return;
            }
        }
        Suffer(ref blow, hit.Info.TextType ?? CoreGameFloatingTextType.DamageNormalToEnemy);
    }

    private void Suffer(ref Blow blow, CoreGameFloatingTextType textType)
    {
        // Its shot may bounce off before the shield asks where it came from.
        var direction = blow.Projectile?.Direction ?? default;
        RollDamage(ref blow);
        blow.Projectile?.OnHitTarget(this);
        if (blow.Projectile is not null && blow.Result != StatsCalculator.AttackResult.Dodged)
            SufferShotStatus(blow.Projectile, blow.Attacker);
        Defend(ref blow, direction);
        ApplyDashAttack(ref blow);
        if (IsHero)
            UpdatePostHitPerksReady(blow.Damage);
        if (blow.Damage > 0)
            AnswerHit(ref blow);
        if (blow.Attacker is not null)
            AddFinishingPerks(ref blow);
        Lose(ref blow, ShowBlow(ref blow, textType));
    }

    /// <summary>In a match, perks that answer hits rest after each answer.</summary>
    public void UpdatePostHitPerksReady(int damage)
    {
        _arePostHitPerksReady = !IsMatchOn || (damage >= 1 && Time.Now >= _postHitPerksReadyAt);
        if (IsMatchOn && _arePostHitPerksReady)
            _postHitPerksReadyAt = Time.Now + PostHitCooldown.Value / 1000d;
    }

    // Nobody hit: fire, curses, falling towers. The health stays as it is.
    private void SufferPlainDamage(in DamageTakenEvent hit)
    {
        if (Health is not { } health)
            return;

        if (Perks.HealOnDamageOverTime.TryGetValue(hit.Info.DamageOverTime.Type, out var healing) && healing > 0)
            Heal(hit.DamageCaused.ApplyPercentage(healing), 2);
        if (IsPlayer && health.CurrentHealth <= 0)
            health.CurrentHealth = TryResurrectionPerk();
        if (IsEnemy && DrovaneLevelManager.Player is { Perks.IsColdbloodedPerk: true } hero)
            HandleColdbloodStatus(hero);
        Ruin.Gather(hit.DamageCaused);
        if (hit is { CurrentHealth: > 0, DamageCaused: > 0 })
            FlashDamage();
    }

    private void SufferShotStatus(DrovaneProjectile projectile, DrovaneCharacter? attacker)
    {
        var gutsyStun = IsBoss ? projectile.GutsyStunTimeBoss : projectile.GutsyStunTimeMob;
        if (projectile.IsDeliriumShot && attacker is not null)
            ApplyDeliriumStatus(attacker.Skills.Values.Delirium.GetRandomDeliriumStatusEffect(), attacker);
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
        if (IsHero && Shields is { IsShieldAuraActive: true })
        {
            Shields.ShieldAuraOnHit();
            blow.Damage = 0;
        }
        if (IsPlayer && Perks.IsHotBloodPerk && blow.Damage > 0)
            SpawnHotBlood();
        if (blow.Damage > 0)
            Perks.Turret?.OnOwnerHit();
    }
}
