using Drovane.Run.Combat;
using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

// What brings helpers into the room: drones, turrets, clouds, mines. Whoever has none of a kind has null.
public sealed partial class DrovaneCharacterPerks
{
    public bool IsCryoShieldPerk { get; set; }
    public FreezeOverTimeProperties CryoShieldMobFreezeProperties { get; set; }
    public FreezeOverTimeProperties CryoShieldBossFreezeProperties { get; set; }
    public int CryoShieldChance { get; set; }
    public int CryoShieldMax { get; set; }
    public float CryoShieldRadius { get; set; }
    public float CryoShieldSpeed { get; set; }
    public float CryoShieldSpeedModifier { get; set; }

    public bool IsRegrowth { get; set; }
    public int RegrowthBlobDamage { get; set; }
    public int RegrowthMaxNumberOfBlobs { get; set; }
    public float RegrowthBlobOrbitRadius { get; set; }
    public float RegrowthBlobAngularSpeed { get; set; }
    public float RegrowthBlobSpeedModifier { get; set; }

    public bool IsGrenadePerk { get; set; }
    public float GrenadeRadius { get; set; }
    public int GrenadeDamage { get; set; }
    public float GrenadeThrowInterval { get; set; }
    public double LastGrenadeThrowTime { get; set; }

    public bool IsHotBloodPerk { get; set; }
    public float HotBloodRadius { get; set; }
    public int HotBloodDamagePerTick { get; set; }
    public float HotBloodInterval { get; set; }
    public float HotBloodSeconds { get; set; }

    public SceneObject? RadiationField { get; set; }

    public FlameShield? FlameShield { get; set; }

    public GravityWell? GravityWell { get; set; }
    public bool IsGravityWellPerk { get; set; }
    public float GravityWellRadius { get; set; }
    public int GravityWellSlowdown { get; set; }
    public int GravityWellDestroyTickDuration { get; set; }
    public int GravityWellDestroyProbability { get; set; }
    public bool IsSuperGravityWellPerk { get; set; }
    public int SuperGravityWellChance { get; set; }
    public float SuperGravityWellSpeed { get; set; }

    public Decoy? Decoy { get; set; }

    public Turret? Turret { get; set; }

    public bool IsMagicBubble { get; set; }
    public int MagicBubbleHits { get; set; }
    public float MagicBubbleInterval { get; set; }
    public float MagicBubbleDuration { get; set; }
    public bool IsSuperMagicBubblePerk { get; set; }

    public bool IsPlagueCloudPerk { get; set; }
    public float PlagueCloudRadius { get; set; }
    public int PlagueCloudDamagePerTick { get; set; }
    public float PlagueCloudInterval { get; set; }
    public float PlagueCloudSeconds { get; set; }
    public int PlagueCloudChance { get; set; }
    public int PlagueCloudMaxClouds { get; set; }
    public int PlagueCloudHealingPercentage { get; set; }
    /// <summary>Those that drift now.</summary>
    public List<SceneObject> PlagueClouds { get; set; } = [];
    public bool IsSuperPlagueCloudPerk { get; set; }
    public int SuperPlagueCloudBulletsBlocked { get; set; }

    public AcroCircus? AcroCircus { get; set; }

    public bool IsZonePerk { get; set; }
    public float ZoneActiveSeconds { get; set; }
    public float ZoneCooldownSeconds { get; set; }
    public int ZoneAttackSpeedPercentage { get; set; }
    public SceneObject? ZoneObject { get; set; }
    public ZonePerk? ZoneComponent { get; set; }
    /// <summary>Below zero while the zone is there.</summary>
    public float ZoneCooldownLeft { get; set; }

    public bool IsFloatingMinesPerk { get; set; }
    public float FloatingMinesSmallRadius { get; set; }
    public int FloatingMinesSmallDamage { get; set; }
    public float FloatingMinesLargeRadius { get; set; }
    public int FloatingMinesLargeDamage { get; set; }
    public float FloatingMinesSpawnInterval { get; set; }
    public float FloatingMinesLifeTime { get; set; }

    public Kaboom? Kaboom { get; set; }
    public bool IsKaboom => Kaboom is not null;

    public Acclimation? Acclimation { get; set; }

    public Polymorph? Polymorph { get; set; }

    public bool IsPetrify { get; set; }
    public PetrifyPerk? Petrify { get; set; }

    public bool IsLocustSwarm => LocustSwarm is not null;
    public LocustSwarmPerk? LocustSwarm { get; set; }

    public bool IsHeatwave { get; set; }
    public int HeatwaveChargeMultiplierPercent { get; set; }
    public int HeatwaveDamagePercent { get; set; }
    public int HeatwaveDamagePercentBoss { get; set; }
    /// <summary>Milliseconds.</summary>
    public int HeatwaveCooldown { get; set; }

    public bool IsMiniTurret { get; set; }
    public float MiniTurretSpawnDuration { get; set; }
    public DrovaneCharacter? MiniTurret { get; set; }
    public SceneObject? MiniTurretSpawnVfx { get; set; }

    public bool IsIceNovaPerk { get; set; }
    public float IceNovaCooldown { get; set; }
    public float IceNovaStartDelay { get; set; }
    public float IceNovaEnemyFreezeDuration { get; set; }
    public float IceNovaBossFreezeDuration { get; set; }
    public int IceNovaEnemyDamagePercent { get; set; }
    public int IceNovaBossDamagePercent { get; set; }

    public bool IsGroundingPerk { get; set; }
    public int GroundingNotAirborneBonus { get; set; }
    public int GroundingStandingStillBonus { get; set; }
    public Grounding? Grounding { get; set; }

    public bool IsPoisonTrailPerk { get; set; }
    public float PoisonTrailCloudEmissionCooldown { get; set; }
    public int PoisonTrailDamage { get; set; }
    public float PoisonTrailDamageTickInterval { get; set; }
    public float PoisonTrailToxicCloudLifetime { get; set; }

    public bool IsWispAlly { get; set; }
    public int WispDamagePercent { get; set; }
    public DrovaneCharacter? WispCharacter { get; set; }

    public bool IsPainEcho { get; set; }
    public int PainEchoDamageModifier { get; set; }
}
