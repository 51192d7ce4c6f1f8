using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// Perks of a hero or pet that act when it hits.
public partial class DrovaneCharacter
{
    private static readonly Collider[] Near = Scratch.Array<Collider>(32);

    // Chances count for a weapon of usual speed; faster ones roll more often.
    private int ShotsPerThousandSeconds => (int)(1000f / _timeBetweenWeaponUses);

    internal int ScaleChance(int chance, int usual) =>
        ShotsPerThousandSeconds == 0 ? 0 : (int)((long)chance * usual / ShotsPerThousandSeconds);

    /// <summary>One of its shots hurt somebody.</summary>
    public void OnEnemyHit(DrovaneCharacter enemy, int healthAfter, DrovaneProjectile? projectile, int damage)
    {
        if (Perks.IsLocustSwarm && projectile is { Kind: ProjectileKind.Locust })
            FeedOnLocusts();
        else if (!Perks.IsFirefliesPerk || projectile is not { IsFirefly: true })
        {
            if (Perks.IsFirefliesPerk)
                ReleaseFireflies(damage);
            Skills.OnEnemyHit(healthAfter, projectile, damage);
            if (Perks.IsIceplosion && Roll(Perks.IceplosionChance))
                ExplodeIce(enemy);
            if (IsPlayer && !enemy.IsInfinitelySpawned && projectile is { TimesCausedDamage: 1 })
                Prizes.OnEnemyHit(enemy);
            if (IsHero && Perks.IsHeatwave)
                ChargeHeatwave(damage);
            if (Perks.IsRuinPerk)
                TryCurse(enemy);
            MarkWeakBoss(enemy, healthAfter);
        }
        UpdateEnemyHitStatistics(healthAfter, damage);
    }

    public void OnEnemyDamageBySpecialAbility(int damage)
    {
        if (!IsEnemyPlayer && CurrentRun is { } run)
            run.RoomToRoomState.EnemyDamageBySpecialAbility += damage;
    }

    /// <summary>A beat of the Heartsteal skill: heals its hero and hurts the whole other side.</summary>
    public void OnHeartSteal()
    {
        Heal(Health!.MaximumHealth.ApplyPercentage(Skills.Values.HeartStealPlayerHealPercent));
        RunPools.Spawn("HeartstealGreenVFX", Position)?.Get<FollowTarget>()?.GoWith(Object);
        using var foes = Foes.Near(this, Position, float.PositiveInfinity);
        foreach (var enemy in foes)
        {
            enemy.SufferFrom(this, ProjectileBaseDamage.ApplyPercentage(Skills.Values.HeartStealEnemyDamagePercent));
            RunPools.Spawn("HeartstealRedVFX", enemy.Position)?.Get<FollowTarget>()?.GoWith(enemy.Object);
        }
        Audio.Play("Heartsteal");
    }

    private void FeedOnLocusts()
    {
        var health = Health!;
        if (health.CurrentHealth < health.MaximumHealth || (health.OverHealthEnabled && health.CurrentOverHealth < health.MaximumHealth))
            Heal(health.MaximumHealth.ApplyPercentage(Perks.LocustSwarm?.PlayerHealPercent ?? 0));
    }

    private void ReleaseFireflies(int damage)
    {
        Perks.FirefliesPlayerDamageToEnemiesCounter += damage;
        if (Perks.FirefliesCooldownCounter >= 0f || Perks.FirefliesPlayerDamageToEnemiesCounter <= Perks.FirefliesTriggerDamage
            || HandleWeapon?.CurrentWeapon is not { } weapon)
            return;

        Perks.FirefliesPlayerDamageToEnemiesCounter = 0;
        Perks.FirefliesCooldownCounter = Perks.FirefliesCooldown;
        var count = Rng.Range(Perks.FirefliesMinToShoot, Perks.FirefliesMaxToShoot + 1);
        for (var i = 0; i < count; i++)
        {
            if (RunPools.Take<DrovaneProjectile>("FireflyBullet") is not { } firefly)
                break;

            var angle = weapon.CurrentAngle + (IsFacingRight ? 0f : 180f) + Rng.Range(-Perks.FirefliesAngleDeviation,
                Perks.FirefliesAngleDeviation);
            var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180f));
            firefly.Position = Position;
            firefly.SetOwner(Object);
            firefly.IsSpecial = firefly.IsFirefly = true;
            if (firefly.DamageOnTouch is { } touch)
                touch.DamageCaused = Perks.FirefliesDamage;
            firefly.Object.Active = true;
            firefly.SetDirection(new(cos, sin));
            firefly.EnableHoming(CurrentTarget, firefly.TrackingSpeed);
        }
        Audio.PlayAt("PlayerPerkFireflies", Position);
    }

    private void ExplodeIce(DrovaneCharacter enemy)
    {
        var place = enemy.Position;
        RunPools.Spawn("EnemyExplosionIceplosion", place, Perks.IceplosionRadius);
        var ice = Perks.GetDamageOverTimeProperties(DamageOverTimeType.Ice);
        enemy.SufferFrom(ice.Damage + Perks.IceplosionDamage);
        using var hostiles = FindHostiles(place, Perks.IceplosionRadius);
        foreach (var near in hostiles)
        {
            near.StartDamageOverTime(ice, this);
            if (Perks.IsFreezeOnIcePlosionPerk)
                near._ice?.OnFreezeShotHit(this, Perks.FreezeShotMobProperties, Perks.FreezeShotBossProperties);
        }
    }

    private void ChargeHeatwave(int damage)
    {
        if (OwnerRoomToRoomState is not { HeatwaveCooldown: < 0 } state
            || (state.HeatwaveDamagePoints += damage) < ProjectileBaseDamage.ApplyPercentage(Perks.HeatwaveChargeMultiplierPercent))
            return;

        (state.HeatwaveDamagePoints, state.HeatwaveCooldown) = (0, Perks.HeatwaveCooldown);
        RunPools.Spawn("Heatwave", Position)?.Get<ElementalWave>()?.DeployHeatWave(this);
    }

    /// <summary>The wave did not come: all but ready for the next.</summary>
    public void DiscardHeatwaveAndSaveCharge()
    {
        if (OwnerRoomToRoomState is { } state)
            (state.HeatwaveDamagePoints, state.HeatwaveCooldown) =
                (ProjectileBaseDamage.ApplyPercentage(Perks.HeatwaveChargeMultiplierPercent), 0);
    }

    private void TryCurse(DrovaneCharacter enemy)
    {
        if (Ruin.Cast >= Perks.RuinMaxAmountOnScene || !enemy.Ruin.CanStart || !Roll(ScaleChance((int)Perks.RuinStartChance, 1600)))
            return;

        enemy.StartRuinCurse(this, Perks.RuinDuration, Perks.RuinDamageModifier, Perks.RuinCooldown);
        Ruin.Cast++;
    }

    private void MarkWeakBoss(DrovaneCharacter enemy, int healthAfter)
    {
        if (IsPlayerWearingHuntersRaiment && enemy.IsBoss && !IsMarkedByHitMark && enemy.Health is { } health
            && !DrovaneLayerManager.OutOfReachMask.Has(enemy.Object.Layer)
            && healthAfter < health.MaximumHealth * _hitMarkBossThreshold)
            enemy.IsMarkedByHunterHitMark = true;
    }

    private void UpdateEnemyHitStatistics(int healthAfter, int damage)
    {
        if (IsEnemyPlayer || CurrentRun?.RoomToRoomState is not { } state)
            return;

        state.EnemyHitCount++;
        state.EnemyHitDamageDealed += damage;
        if (healthAfter < 1)
            state.EnemyHitKillCount++;
    }

    private void CountHealingBullet(DrovaneCharacter victim)
    {
        if (!Perks.IsHealingBullets || victim.IsHostileToPlayer == IsHostileToPlayer
            || ++Perks.HealingBulletsCounter < Perks.HealingBulletsCount)
            return;

        Perks.HealingBulletsCounter = 0;
        if (BonusOwner is { Health: { } health } owner)
            owner.Heal(health.MaximumHealth.ApplyPercentage(Perks.HealingBulletsAmount));
    }

    /// <summary>All on the other side within a circle, each once, with whom a fight is possible.</summary>
    private FighterList FindHostiles(Vector2 centre, float radius)
    {
        var found = FighterList.Take();
        var count = Physics.Overlap(centre, radius, DrovaneLayerManager.HostileTargetLayerMask(this), Near);
        for (var i = 0; i < count; i++)
            if (Near[i].GetAbove<DrovaneCharacter>() is { IsInitialized: true } fighter)
                found.AddOnce(fighter);
        return found;
    }
}
