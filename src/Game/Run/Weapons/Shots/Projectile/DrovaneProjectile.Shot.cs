namespace Drovane.Run.Weapons;

// What is true of one flight only. Percentages are hundredths of a percent.
public partial class DrovaneProjectile
{
    /// <summary>Added to its damage: 0 changes nothing, −10000 leaves none.</summary>
    public int ProjectileDamageModifier { get; set; }

    /// <summary>With so little damage left it does not fly on.</summary>
    public int DeathModifierThreshold { get; set; } = -9000;

    /// <summary>Hits it has dealt.</summary>
    public int TimesCausedDamage { get; set; }

    public float DistanceTravelled { get; set; }

    /// <summary>No regular shot: shrapnel, bombs and the like. Most perks skip it.</summary>
    public bool IsSpecial { get; set; }

    /// <summary>A special one that hurts like the owner's regular shots.</summary>
    public bool IsProjectileBasedDamage { get; set; }

    public bool IsFrontShot { get; set; }

    public bool IsMainProjectile { get; set; }

    public bool HasBounced { get; set; }

    public bool SpawnedOnBouncePierce { get; set; }

    public bool IsHealingBullet { get; set; }

    public bool IsMagicBullet { get; set; }

    public bool IsCriticalShot { get; set; }

    /// <summary>Leaves the room on one side and comes back on the other.</summary>
    public bool IsDimensional { get; set; }

    /// <summary>Flies through walls.</summary>
    public bool IsGhost { get; set; }

    /// <summary>Turned against its own side.</summary>
    public bool IsConfusion { get; set; }

    public bool IsDeliriumShot { get; set; }

    public bool IsGutsyStunShot { get; set; }

    public float GutsyStunTimeMob { get; set; }

    public float GutsyStunTimeBoss { get; set; }

    public bool IsShrapnel { get; set; }

    public bool IsSuperShrapnel { get; set; }

    public int SuperShrapnelProjectileScaleModifier { get; set; }

    public bool IsCannonShotPerk { get; set; }

    public int CannonShotProjectileScaleModifier { get; set; }

    public bool IsFirefly { get; set; }

    // Nothing may depend on an earlier flight.
    private void ResetShot()
    {
        (ProjectileDamageModifier, DeathModifierThreshold) = (0, -9000);
        (TimesCausedDamage, DistanceTravelled) = (0, 0f);
        IsSpecial = IsProjectileBasedDamage = IsFrontShot = IsMainProjectile = HasBounced = SpawnedOnBouncePierce = false;
        IsHealingBullet = IsMagicBullet = IsCriticalShot = IsDimensional = IsGhost = IsConfusion = false;
        IsDeliriumShot = IsGutsyStunShot = IsShrapnel = IsSuperShrapnel = IsCannonShotPerk = IsFirefly = false;
        (GutsyStunTimeMob, GutsyStunTimeBoss) = (0f, 0f);
        SuperShrapnelProjectileScaleModifier = CannonShotProjectileScaleModifier = 0;
    }
}
