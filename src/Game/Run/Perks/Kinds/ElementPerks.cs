using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

/// <summary>Perks that burn, poison, chill, shock or decay. Their damage rises with what strengthens elements.</summary>
internal static class ElementPerks
{
    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["DamageOverTime"] = (fighter, perk) =>
        {
            var type = (DamageOverTimeType)perk[0];
            if (PerkStatusEffects.IsStatusEffectPerk(perk.Row.Id))
                S.Log.Error($"Attempting to add {perk.Row.Id} which should be used only as data container");
            else if (type == DamageOverTimeType.Ice)
                fighter.AddIceDamageOverTimePerk(perk.ElementalDamage(1), perk[2]);
            else
                fighter.AddDamageOverTimePerk(type, perk.ElementalDamage(1));
        },
        ["AreaDamageOverTime"] = (fighter, perk) =>
            fighter.AddAreaDamageOverTimePerk((DamageOverTimeType)perk[0], perk.ElementalDamage(1), perk[2]),
        ["ConductiveShots"] = (fighter, perk) =>
        {
            fighter.AddDamageOverTimePerk(DamageOverTimeType.Electric, perk.ElementalDamage(0));
            fighter.IsConductiveShotsPerk = true;
            fighter.ConductiveShotsRadius = perk[1];
            fighter.ConductiveShotsMaxConnections = perk[2];
            RunPools.Prepare("PlayerBulletVFX_ImprovedElectricShots", 15);
        },
        ["HealOnDamageOverTime"] = (fighter, perk) =>
        {
            foreach (var type in perk.Row.EffectsStats.Skip(1))
                fighter.HealOnDamageOverTime[(DamageOverTimeType)type] = perk[0];
        },
        ["ElementalAttunement"] = (fighter, perk) =>
            (fighter.IsElementalAttunementPerk, fighter.ElementalAttunementChance) = (true, perk[0] / 10000f + 1f),
        ["FusionEngine"] = (fighter, _) => fighter.IsFusionEngine = true,

        ["FreezeShot"] = (fighter, perk) =>
        {
            var damage = perk.ElementalDamage(5);
            (fighter.IsFreezeShotPerk, fighter.FreezeCharacterDamagePercentage) = (true, perk[5]);
            fighter.FreezeShotMobProperties = new(perk[0], perk.Seconds(1), perk.Seconds(3), damage, perk[6]);
            fighter.FreezeShotBossProperties = new(perk[0], perk.Seconds(2), perk.Seconds(4), damage, perk[6]);
        },
        ["FreezeOnIceplosion"] = (fighter, _) =>
        {
            if (S.GameData.GetPerk("FreezeShot") is not { EffectsStats: var shot })
                return;

            // Nobody escapes it, but the ice itself does no harm.
            fighter.FreezeShotMobProperties = new(0, shot[1] / 1000f, shot[3] / 1000f, 0, 10000);
            fighter.FreezeShotBossProperties = new(0, shot[2] / 1000f, shot[4] / 1000f, 0, 10000);
            fighter.IsFreezeOnIcePlosionPerk = true;
        },
        ["Iceplosion"] = (fighter, perk) =>
            (fighter.IsIceplosion, fighter.IceplosionChance, fighter.IceplosionRadius, fighter.IceplosionDamage)
            = (true, perk.ScaleByPace(0), perk[1], perk.ElementalDamage(2)),
        ["IceplosionOnFreezeShot"] = (fighter, perk) =>
        {
            fighter.IceplosionRadius = perk[0];
            fighter.IceplosionDamage = perk.Damage(1);
            fighter.AddDeathPerk(perk.Owner.OnDeathIceplosionOnFreezeShot);
        },
        ["Coldblooded"] = (fighter, perk) => (fighter.IsColdbloodedPerk, fighter.ColdbloodHpThreshold, fighter.ColdbloodDurationNormalEnemy,
            fighter.ColdbloodDurationBoss) = (true, perk[0] / 10000f, perk.Seconds(1), perk.Seconds(2)),

        ["PoisonTrail"] = (fighter, perk) =>
        {
            fighter.AddSpecialDamageOverTime(DamageOverTimeType.Poison, perk.ElementalDamage(0));
            fighter.IsPoisonTrailPerk = true;
            fighter.PoisonTrailCloudEmissionCooldown = perk.Seconds(1);
            fighter.PoisonTrailDamage = perk.ElementalDamage(2);
            (fighter.PoisonTrailDamageTickInterval, fighter.PoisonTrailToxicCloudLifetime) = (perk.Seconds(3), perk.Seconds(4));
            RunPools.Prepare("PoisonTrailToxicCloud", 8);
        },
        ["IceNova"] = (fighter, perk) =>
        {
            fighter.AddSpecialDamageOverTime(DamageOverTimeType.Ice, perk.ElementalDamage(0));
            fighter.IsIceNovaPerk = true;
            fighter.IceNovaCooldown = perk.Seconds(1);
            fighter.IceNovaStartDelay = perk.Seconds(6);
            (fighter.IceNovaEnemyFreezeDuration, fighter.IceNovaEnemyDamagePercent) = (perk.Seconds(2), perk[4]);
            (fighter.IceNovaBossFreezeDuration, fighter.IceNovaBossDamagePercent) = (perk.Seconds(3), perk[5]);
            RunPools.Prepare("IceNova", 1);
        },
        ["Heatwave"] = (fighter, perk) =>
        {
            fighter.AddSpecialDamageOverTime(DamageOverTimeType.Fire, perk.ElementalDamage(4));
            (fighter.IsHeatwave, fighter.HeatwaveChargeMultiplierPercent, fighter.HeatwaveDamagePercent, fighter.HeatwaveDamagePercentBoss,
                fighter.HeatwaveCooldown) = (true, perk[0], perk[1], perk[2], perk[3]);
            RunPools.Prepare("Heatwave", 1);
        },
        ["Fireflies"] = (fighter, perk) =>
        {
            fighter.IsFirefliesPerk = true;
            fighter.FirefliesTriggerDamage = perk.Damage(0);
            fighter.FirefliesDamage = perk.Damage(4);
            fighter.FirefliesMinToShoot = perk[1];
            fighter.FirefliesMaxToShoot = perk[2];
            fighter.FirefliesAngleDeviation = perk[3];
            fighter.FirefliesCooldown = perk.Seconds(5);
            RunPools.Prepare("FireflyBullet", 3 * perk[2]);
        },
        ["PlagueCloud"] = (fighter, perk) =>
        {
            (fighter.IsPlagueCloudPerk, fighter.PlagueCloudRadius, fighter.PlagueCloudDamagePerTick, fighter.PlagueCloudInterval)
                = (true, perk.Tenths(0), perk.ElementalDamage(1), perk.Seconds(2));
            (fighter.PlagueCloudSeconds, fighter.PlagueCloudChance, fighter.PlagueCloudMaxClouds, fighter.PlagueCloudHealingPercentage)
                = (perk[3], perk[4], perk[5], perk[6]);
            RunPools.Prepare("PlagueCloud", perk[5]);
        },
        ["SuperPlagueCloud"] = (fighter, perk) =>
            (fighter.IsSuperPlagueCloudPerk, fighter.SuperPlagueCloudBulletsBlocked) = (true, perk[0]),
    };
}
