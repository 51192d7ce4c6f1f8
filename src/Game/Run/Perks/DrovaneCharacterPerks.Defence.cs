using Drovane.Run.Effects;

namespace Drovane.Run.Perks;

// Defence, movement and other perks on the fighter itself.
public sealed partial class DrovaneCharacterPerks
{
    public int TimeStopMovementPercentage { get; set; }
    public int TimeStopProjectilePercentage { get; set; }

    public int RoadRunnerProjectilePercentage { get; set; }
    public int RoadRunnerMovementPercentage { get; set; }

    public bool IsEnlightenedPerk { get; set; }
    public bool IsSuperEnlightenedPerk { get; set; }
    public int SuperEnlightenedPerksCount { get; set; }

    public int LifestealPercentage { get; set; }

    public float ExplodingMobsRadius { get; set; }
    public float ExplodingMobsDelay { get; set; }
    public int ExplodingMobsDamage { get; set; }

    public int ShrapnelMobsDamagePercentage { get; set; }
    public int ShrapnelMobsShrapnelCount { get; set; }

    public bool IsBalloonPerk { get; set; }
    public int BalloonModifier { get; set; }

    public bool IsDwarfPerk { get; set; }

    public bool IsRevengePerk { get; set; }
    public int RevengePercentage { get; set; }

    public bool IsAdrenalinePerk { get; set; }
    public int AdrenalinePerkMaxPercentagePoints { get; set; }

    public bool IsBandaidPerk { get; set; }
    public int BandaidPercentage { get; set; }

    public bool IsInvinciblePerk { get; set; }
    public int InvinciblePerkThreshold { get; set; }
    public int InvinciblePercentage { get; set; }

    public bool IsBlastSuitPerk { get; set; }
    public int BlastSuitPercentage { get; set; }

    public bool IsTurtlePerk { get; set; }
    public int TurtlePercentage { get; set; }

    public bool IsPersonalShieldPerk { get; set; }
    public int PersonalShieldSeconds { get; set; }

    public bool IsSisuPerk { get; set; }

    public bool IsComboPerk { get; set; }

    public bool IsDeflectionShieldPerk { get; set; }
    public float DeflectionShieldRadius { get; set; }
    public float DeflectionShieldStrength { get; set; }

    public int AbsorbPercentage { get; set; }
    public int AbsorbMaxHitPointsToGain { get; set; }
    public int SuperAbsorbPercentage { get; set; }
    public int SuperAbsorbMaxDamageToGain { get; set; }

    public int SalvagePercentage { get; set; }
    public int SalvageMaxBaseDamage { get; set; }

    public bool IsConfusion { get; set; }
    /// <summary>Whole seconds, like the two below.</summary>
    public int ConfusionActiveTime { get; set; }
    public int ConfusionMinCooldown { get; set; }
    public int ConfusionMaxCooldown { get; set; }

    public bool IsFury { get; set; }
    public int FuryChance { get; set; }

    public bool IsStopBulletsPerk { get; set; }
    public float StopBulletsActiveTime { get; set; }
    public float StopBulletsCooldownMin { get; set; }
    public float StopBulletsCooldownMax { get; set; }

    public bool IsSuperStressShot { get; set; }
    public int SuperStressShotShieldTimeMilliSeconds { get; set; }

    public SpeedUpCharacterProperties NeedForSpeedProperties { get; set; }

    public bool IsAerialProtectionPerk { get; set; }
    public int AerialProtectionDamageReductionPercentage { get; set; }

    public bool IsCarbonizePerk { get; set; }
    public int CarbonizeMinHealthPercentage { get; set; }
    public Color CarbonizeHealthBarColor { get; } = Color.FromHex(0xfe7123);

    public bool IsColdbloodedPerk { get; set; }
    /// <summary>A share of the maximum.</summary>
    public float ColdbloodHpThreshold { get; set; }
    public float ColdbloodDurationNormalEnemy { get; set; }
    public float ColdbloodDurationBoss { get; set; }
    public Color ColdBloodedHealthBarColor { get; } = Color.FromHex(0x00eaff);

    public int SkillDurationIncreasePerKill { get; set; }
    public int SkillDurationTotalCap { get; set; }

    public bool IsHolyStrengthPerk { get; set; }
    public int HolyStrengthPercentage { get; set; }
    public int HolyStrengthDivider { get; set; }
    public int HolyStrengthMaxCap { get; set; }
    /// <summary>What the bonus was last worked out from.</summary>
    public int HolyStrengthPreviousHealth { get; set; }

    public bool IsAnnouncerPerk { get; set; }
    public int AnnouncerBonusXp { get; set; }

    public bool IsRedBannerPerkActive { get; set; }
    public int RedBannerAttackSpeedBoost { get; set; }
    public bool IsGreenBannerPerkActive { get; set; }
    public int GreenBannerHealingBoost { get; set; }
    public bool IsBlueBannerPerkActive { get; set; }
    public int BlueBannerDodgeBoost { get; set; }
    public bool IsWhiteBannerPerkActive { get; set; }
    public int WhiteBannerExtraBulletDamage { get; set; }
    public bool IsMasterBanneretPerk { get; set; }

    public bool IsElementalAttunementPerk { get; set; }
    /// <summary>A plain factor.</summary>
    public float ElementalAttunementChance { get; set; }

    public bool IsProtectiveMecha { get; set; }
    public int ProtectiveMechaCharges { get; set; }
    public SceneObject? ProtectiveMechaVfx { get; set; }

    public bool IsLevelUp { get; set; }

    public bool IsFusionEngine { get; set; }

    public bool IsChargingStation { get; set; }
    public int ChargingStationPercentage { get; set; }

    public bool IsOverCharged { get; set; }
    public int OverChargedPercentage { get; set; }

    public bool IsCorrupted { get; set; }
    public int CorruptionMaxHealthReductionPercent { get; set; }

    public bool IsUnstoppable { get; set; }
    public int UnstoppableBaseHpPercent { get; set; }
    public int UnstoppableSpeedIncreasePercent { get; set; }

    public bool IsInfested { get; set; }
    public int InfestedEggSpawnChancePercent { get; set; }
    public int InfestedMaxEggsPerRoom { get; set; }

    public int DevilDamageOnPerkSelect { get; set; }

    public bool IsLuckyCatch { get; set; }

    public bool IsColossus { get; set; }

    public bool IsAirSuperiority { get; set; }
    public int AirSuperiorityCriticalChanceModifier { get; set; }
    /// <summary>While the hero glides.</summary>
    public bool AirSuperiorityActiveNow { get; set; }

    public bool IsHeroStealth { get; set; }
    public int HeroStealthSkillDurationMilli { get; set; }

    public bool IsCataclysm { get; set; }
    public int CataclysmPlayerDamage { get; set; }
    /// <summary>Milliseconds.</summary>
    public int CataclysmDamageTickInterval { get; set; }

    public bool IsBulletProof { get; set; }
    public int BulletProofMinimumChargeSpend { get; set; }
    public int BulletProofConversionEfficiency { get; set; }
}
