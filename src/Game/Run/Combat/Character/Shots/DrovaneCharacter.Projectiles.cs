using Drovane.Data;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Perks;
using Drovane.Run.Skills;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// Sets up every shot that it fires.
public partial class DrovaneCharacter
{
    private static readonly ConfigValue<int> DeathModifierThreshold = new("Core.ProjectileDeathModifierThreshold", -9000);
    private static readonly ConfigValue<int> MinEnemyProjectileLifetime = new("MinEnemyProjectileLifetime", 3000);

    private const float StrongShotScale = 1.4f;

    private readonly List<ProjectileExplosion> _projectileExplosions = [];
    private int _elementOfNextShot;

    /// <summary>Its shots end in one more explosion.</summary>
    public void AddExplosionOnProjectileDeath(string pool, int damagePercentage, float radius, float delay) =>
        _projectileExplosions.Add(new(pool, damagePercentage, radius, delay));

    /// <summary>A shot is armed, before it is switched on.</summary>
    public void OnProjectileSetOwner(DrovaneProjectile projectile)
    {
        if (projectile.Kind == ProjectileKind.Locust && HasRunPerks && Perks.IsLocustSwarm)
            return;

        projectile.DeathModifierThreshold = DeathModifierThreshold.Value;
        var isBlastShot = Skills.StunShotDuration > 0f;
        if (projectile.DamageOnTouch is { } touch)
        {
            var (multiplier, mayOverride) = isBlastShot
                ? (Skills.Values.BlastShotMultiplier, Skills.Values.BlastShotAllowOverride)
                : (Perks.GutsyShotsMultiplier, Perks.GutsyShotsAllowOverride);
            touch.UseOverrideKnockbackForce = isBlastShot || multiplier > 1f;
            touch.DamageCausedKnockbackForceMultiplier = multiplier;
            touch.DamageCausedOverrideImmuneToKnockback = touch.UseOverrideKnockbackForce && mayOverride;
            if (!projectile.IsNoDamageFromProjectileContact)
                touch.DamageCaused = projectile.AreaDamage = ProjectileBaseDamage;
        }

        if ((Perks.IsDimensionalShots || Perks.IsGhostShots) && projectile.Object.Tag != "BomberBomb")
            LetThroughWalls(projectile);
        if (Perks.IsGutsyStunShots)
            TryAddGutsyStun(projectile, new(Perks.GutsyStunTimeMob, Perks.GutsyStunTimeBoss, Perks.GutsyShotStunChanceMob,
                Perks.GutsyShotStunChanceBoss, Perks.IsGutsyStunChanceModifier, Perks.GutsyStunCooldownMob, Perks.GutsyStunCooldownBoss));
        if (isBlastShot)
            TryAddGutsyStun(projectile, Skills.Values.GutsyStun);
        if (Skills.DeliriumDuration > 0f)
        {
            var pace = PerksManager.GetFor(this) is { BaseAttackSpeed: > 0 and var speed } ? speed : 10;
            projectile.IsDeliriumShot = Roll(Skills.Values.DeliriumChance * 1600 / pace);
        }
    }

    /// <summary>A shot's first frame.</summary>
    public void OnProjectileSpawned(DrovaneProjectile projectile)
    {
        if (projectile.Kind is ProjectileKind.Locust or ProjectileKind.ViciousFlock or ProjectileKind.Trimerang || projectile.IsFirefly)
            return;

        (IsEnemy ? DrovaneLevelManager.Player : Opponent)?.SlowDown(projectile);
        // PERF: the player's hero has no mind of its own, and looking for one through all that it wears takes longer than the rest.
        projectile.LockOn((IsPlayer ? null : Brain?.Target?.Get<Character>()) ?? CurrentTarget);
        if (!HasRunPerks)
            return;

        Quicken(projectile);
        if (projectile.IsSpecial)
        {
            StopAtWalls(projectile);
            AddToShrapnel(projectile);
        }
        else
        {
            AddWays(projectile);
            AddStrength(projectile);
            if (Perks.DamageOverTimePerks is { Count: > 0 } elements)
                projectile.ShowElement(elements[_elementOfNextShot++ % elements.Count]);
        }
        if (PowerUps.IsProjectileDamageUp)
            projectile.ProjectileDamageModifier += PowerUps.ProjectileDamageUp;
        projectile.IsHealingBullet = Perks.IsHealingBullets;
    }

    /// <summary>A shot ended, by hitting, by a wall or by age.</summary>
    public void OnProjectileDeath(DrovaneProjectile projectile)
    {
        if (Perks.IsExplosiveShotsPerk && projectile is { TimesCausedDamage: 0, IsSpecial: false })
            InstantiateExplosiveShot(projectile);
        foreach (var explosion in _projectileExplosions)
            InstantiateExplosionWithDelay(explosion.Pool, projectile.Position,
                ProjectileBaseDamage.ApplyPercentage(explosion.DamagePercentage), explosion.Radius, explosion.Delay);
    }

    private void SlowDown(DrovaneProjectile projectile)
    {
        if (Perks.IsSlowProjectilesPerk)
            projectile.TimeModifier *= 1f + Perks.SlowProjectilesPercentage / 10000f;
        if (GetPercentage(ModifierTypes.EnemyProjectileLifetimeReduction) is > 0 and var reduction)
            projectile.ReduceLifetime(reduction, MinEnemyProjectileLifetime.Value / 1000f);
    }

    private void LetThroughWalls(DrovaneProjectile projectile)
    {
        (projectile.IsDimensional, projectile.IsGhost) = (Perks.IsDimensionalShots, Perks.IsGhostShots);
        if (projectile.DamageOnTouch is { } touch && DrovaneLevelManager.Instance is { } room)
            touch.TargetLayerMask &= ~room.ObstaclesLayerMask;
    }

    // Only now it is known that it is no regular shot.
    private static void StopAtWalls(DrovaneProjectile projectile)
    {
        if (!projectile.IsDimensional && !projectile.IsGhost)
            return;

        projectile.IsDimensional = projectile.IsGhost = false;
        if (projectile.DamageOnTouch is { } touch && DrovaneLevelManager.Instance is { } room)
            touch.TargetLayerMask |= touch.AuthoredTargetLayerMask & room.ObstaclesLayerMask;
    }

    private void Quicken(DrovaneProjectile projectile)
    {
        if (IsHero && Perks.IsCannonShots)
        {
            projectile.IsCannonShotPerk = true;
            projectile.TimeModifier *= 1f + Perks.CannonShotProjectileTimeModifier;
            projectile.CannonShotProjectileScaleModifier = Perks.CannonShotProjectileScaleModifier;
            projectile.ProjectileDamageModifier += Perks.CannonShotProjectileDamageModifier;
        }
        if (Perks.IsFastShotsPerk)
            projectile.TimeModifier *= 1f + Perks.FastShotSpeedIncreasePercentage / 10000f;
    }

    private void AddStrength(DrovaneProjectile projectile)
    {
        if (Perks.IsAcrobaticShotsPerk && Movement.Current is MovementState.Jumping or MovementState.Falling or MovementState.Jetpacking)
            projectile.ProjectileDamageModifier += Perks.AcrobaticShotsDamageIncrease;
        if (Perks.IsSnowballBulletsPerk)
            projectile.EnableSnowballScaling(Perks.SnowballBulletsScalePercentage, Perks.SnowballBulletsMaxScalePercentage);
        if (HandleWeapon?.CurrentWeapon is { } weapon)
        {
            var isAlpha = Perks.IsAlphaBulletsPerk && IsNth(weapon.WeaponUseCount, Perks.AlphaBulletsInterval);
            if (isAlpha)
                projectile.ProjectileDamageModifier += Perks.AlphaBulletsDamageIncrease;
            projectile.IsCriticalShot |= Perks.IsLuckyBulletsPerk && IsNth(weapon.WeaponUseCount, Perks.LuckyBulletsInterval);
            if (isAlpha || projectile.IsCriticalShot)
                projectile.IncreaseInitialScale(StrongShotScale);
        }
        if (IsHero && Shields is { IsShieldActive: true })
            projectile.ProjectileDamageModifier += Math.Max(GetPercentage(ModifierTypes.ShieldGeneratorAttack), 0);
    }

    private static bool IsNth(int count, int interval) => interval == 0 ? count == 0 : count % interval == 0;

    private void TryAddGutsyStun(DrovaneProjectile projectile, in GutsyStunProperties stun)
    {
        var factor = stun.IsChanceModifier ? 10000 + GetPercentage(ModifierTypes.WeaponProjectileType) : 10000;
        if (_gutsyStunCooldownMob < 0f && Roll(stun.ChanceMob.ApplyPercentage(factor)))
        {
            projectile.IsGutsyStunShot = true;
            projectile.GutsyStunTimeMob = stun.TimeMob;
            _gutsyStunCooldownMob = stun.CooldownMob;
        }
        if (_gutsyStunCooldownBoss < 0f && Roll(stun.ChanceBoss.ApplyPercentage(factor)))
        {
            projectile.IsGutsyStunShot = true;
            projectile.GutsyStunTimeBoss = stun.TimeBoss;
            _gutsyStunCooldownBoss = stun.CooldownBoss;
        }
    }

    private readonly record struct ProjectileExplosion(string Pool, int DamagePercentage, float Radius, float Delay);
}
