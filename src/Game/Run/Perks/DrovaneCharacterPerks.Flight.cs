using Drovane.Run.Weapons;

namespace Drovane.Run.Perks;

// Perks that change how shots fly: bouncing, piercing, homing.
public sealed partial class DrovaneCharacterPerks
{
    public bool IsBouncingShotPerk { get; set; }
    public BouncingShotProperties BouncingShotProperties { get; set; }

    public bool IsPiercingShotPerk { get; set; }
    public int PiercingShotDamageReductionPercentage { get; set; }
    public int PiercingShotMaxReductions { get; set; }
    public bool IsDimensionalShots { get; set; }

    public bool IsRicochetPerk { get; set; }
    public RicochetProperties RicochetProperties { get; set; }
    /// <summary>One entry for each bounce, once there is more than one such perk.</summary>
    public List<RicochetProperties> RicochetStackingProperties { get; set; } = [];

    public bool IsSuperRicochetPerk { get; set; }
    public float SuperRicochetHomingSpeed { get; set; }
    public bool SuperRicochetTrackingOnEachBounceEnabled { get; set; }

    public int AmountOfFrontShotPerks { get; set; }
    public int FrontShotDamageReduction { get; set; }

    public bool IsSlowProjectilesPerk { get; set; }
    public int SlowProjectilesPercentage { get; set; }

    public bool IsFastShotsPerk { get; set; }
    public int FastShotSpeedIncreasePercentage { get; set; }

    public bool IsShrapnelShotPerk { get; set; }
    public int ShrapnelShotDamagePercentage { get; set; }

    public bool IsFragBulletsPerk { get; set; }
    public int FragBulletDamagePercentage { get; set; }

    public bool IsSnowballBulletsPerk { get; set; }
    public int SnowballBulletsScalePercentage { get; set; }
    public int SnowballBulletsDamagePercentage { get; set; }
    public int SnowballBulletsMaxScalePercentage { get; set; }
    public int SnowballBulletsMaxDamagePercentage { get; set; }

    public bool IsHomingProjectilePerk { get; set; }
    public float HomingProjectileTrackingSpeed { get; set; }

    public bool IsPiercingShrapnelsPerk { get; set; }
    public RicochetProperties PiercingShrapnelRicochetProperties { get; set; }
    public int PiercingShrapnelModifier { get; set; }

    public bool IsShieldingShotPerk { get; set; }

    public bool IsDividingShots { get; set; }
    public int DividingShotsModifier { get; set; }

    public bool IsGhostShots { get; set; }

    public bool IsTrimerang { get; set; }
    public float TrimerangInterval { get; set; }
    public int TrimerangPrimaryPercent { get; set; }
    public int TrimerangSecondaryPercent { get; set; }

    public bool IsShrapnelBlast { get; set; }
    public int ShrapnelBlastDamagePercentage { get; set; }
    public int ShrapnelBlastShrapnelCount { get; set; }

    public bool IsHarpoon { get; set; }
    public int HarpoonTime { get; set; }
    public int HarpoonDamagePercentage { get; set; }
    public float HarpoonDamageTickInterval { get; set; }
    /// <summary>Those that hold somebody now.</summary>
    public HashSet<ProjectileLinkBeam> HarpoonLinkBeams { get; } = [];

    public bool IsDevastator { get; set; }
    public int DevastatorTime { get; set; }
    public int DevastatorDamagePercentage { get; set; }
    public float DevastatorTickInterval { get; set; }

    public bool IsMagicBulletsPerk { get; set; }
    public BouncingShotProperties MagicBulletProperties { get; set; }
    public float MagicBulletsTrackingSpeed { get; set; }
    public bool MagicBulletsPassWalls { get; set; }

    public bool IsConductiveShotsPerk { get; set; }
    public float ConductiveShotsRadius { get; set; }
    public int ConductiveShotsMaxConnections { get; set; }

    public bool IsSuperShrapnelShot { get; set; }
    public RicochetProperties SuperShrapnelRicochetProperties { get; set; }
    public int SuperShrapnelDamageIncreasePercent { get; set; }
    public int SuperShrapnelSizeIncreasePercent { get; set; }

    public bool IsScattershot { get; set; }
    public int ScattershotProjectileDamageModifier { get; set; }

    public bool IsLaserPointer { get; set; }
    public float LaserPointerTickInterval { get; set; }

    public bool IsCannonShots { get; set; }
    /// <summary>A plain factor.</summary>
    public float CannonShotProjectileTimeModifier { get; set; }
    public int CannonShotProjectileScaleModifier { get; set; }
    public int CannonShotAttackSpeedModifier { get; set; }
    public int CannonShotProjectileDamageModifier { get; set; }
}
