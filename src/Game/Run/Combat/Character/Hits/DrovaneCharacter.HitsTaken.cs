using Drovane.Kit;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// A hero's perks that act when it is hit.
public partial class DrovaneCharacter
{
    private double _adrenalineReadyAt;

    /// <summary>A hero was hit; also by nothing, when the hit was dodged or blocked.</summary>
    public void OnPlayerHit(int damage)
    {
        if (!IsMatchOn)
            Health?.EnableTemporaryInvulnerability(_invulnerabilityOnHit);
        DamageTaken += damage;
        if (damage > 0)
        {
            if (IsPlayer)
                CountHit();
            BoostSkillCharge();
        }
        if (IsPlayer && Perks.IsMidasBloodPerk)
            Prizes.DropMidasCoins((int)(Perks.MidasBloodGoldPerHp * damage));
        if (GetStat(ModifierTypes.ShieldAfterHit) is > 0 and var shieldMilliseconds && Shields is { CanStartEmergencyShellShield: true })
        {
            DrovaneProjectile.KillAllLiveEnemyProjectiles(this);
            Shields.StartEmergencyShellShield(shieldMilliseconds / 1000f);
        }
        if (damage > 0 && Perks.IsPainEcho && _arePostHitPerksReady)
            SendPainEcho();
    }

    private void CountHit()
    {
        if (CurrentRun is not { } run)
            return;

        run.NumberTimesHit++;
        run.NumberTimesHitInRoom++;
        run.NumberEnemyHitNoDamage = 0;
        run.HealthDroppedBelow50Percent |= Health!.CurrentHealth < Health.MaximumHealth / 2;
        if (!S.PlayerModel.IsDamageCountdownPlayed)
            return;

        run.DamageCountdownEventModel.GotHit();
        Bus.Raise(new EngineEvent(EngineEventType.PlayerDamaged));
    }

    private void BoostSkillCharge()
    {
        var boost = GetPercentage(ModifierTypes.SkillChargeOnDamageBoost);
        if (boost <= 0 || (IsMatchOn && Time.Now < _adrenalineReadyAt) || !Skills.BoostSkillChargeOnDamage(boost))
            return;

        _adrenalineReadyAt = Time.Now + _invulnerabilityOnHit;
        _adrenalineEffect?.Play();
        Audio.PlayAt("PlayerAdrenalineBoosterActivate", Position);
    }

    private void SendPainEcho()
    {
        if (CountVulnerableEnemies() is > 0 and var enemies)
            RunPools.Spawn("PainEcho", Position)?.Get<ElementalWave>()?.DeployEchoWave(this, enemies);
    }

    private int CountVulnerableEnemies()
    {
        if (Opponent is { } opponent)
            return IsVulnerable(opponent) ? 1 : 0;

        var count = 0;
        foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
            if (IsVulnerable(enemy) && !enemy.IsManagerOfPawns)
                count++;
        return count;
    }

    /// <summary>Only its pawns can be hurt.</summary>
    protected virtual bool IsManagerOfPawns => false;

    private static bool IsVulnerable(DrovaneCharacter enemy) => Foes.CanBeHurt(enemy) && enemy.Health is { IsVulnerable: true };

    private void SpawnHotBlood()
    {
        RunPools.Spawn("HotBlood", FloorBelow, Perks.HotBloodRadius)?.Get<DamageOverTimeArea>()?.OnSpawn(
            this, Perks.HotBloodDamagePerTick, Perks.HotBloodInterval, Perks.HotBloodSeconds);
    }

    // One more cloud where the hit one stands, unless there are enough.
    private void TrySpawnPlagueCloud(DrovaneCharacter instigator)
    {
        var perks = instigator.Perks;
        perks.PlagueClouds.RemoveAll(static cloud => !cloud.IsAlive || !cloud.ActiveInScene);
        if (perks.PlagueClouds.Count >= perks.PlagueCloudMaxClouds || !Roll(perks.PlagueCloudChance + 1)
            || RunPools.Spawn("PlagueCloud", Position, perks.PlagueCloudRadius) is not { } cloud)
            return;

        // An old one of the other hero's may have been used again.
        instigator.Opponent?.Perks.PlagueClouds.Remove(cloud);
        perks.PlagueClouds.Add(cloud);
        cloud.Get<DamageOverTimeArea>()?.OnSpawn(instigator, perks.PlagueCloudDamagePerTick, perks.PlagueCloudInterval,
            perks.PlagueCloudSeconds);
        cloud.Get<HealingOverTime>()?.Initialize(instigator, perks.PlagueCloudHealingPercentage, perks.PlagueCloudInterval);
        cloud.Get<SuperPlagueCloud>()?.Initialize(instigator, perks.IsSuperPlagueCloudPerk ? perks.SuperPlagueCloudBulletsBlocked : 0);
    }
}
