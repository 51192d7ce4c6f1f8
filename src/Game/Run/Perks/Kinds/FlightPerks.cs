using Drovane.Model.Run;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Perks;

/// <summary>
/// Perks that change what shots do on their way, and what becomes of them after a hit. A later one replaces an earlier one of its kind.
/// </summary>
internal static class FlightPerks
{
    private const string ExplosionPool = "PlayerExplosiveShots";

    public static readonly Dictionary<string, PerkEffect> All = new()
    {
        ["FastShots"] = (fighter, perk) =>
        {
            (fighter.IsFastShotsPerk, fighter.FastShotSpeedIncreasePercentage) = (true, perk[0]);
            perk.AddStat(ModifierTypes.ProjectileAttackDamage, 1);
            perk.Owner.UpdateDamage();
        },
        ["CannonShots"] = (fighter, perk) =>
        {
            (fighter.IsCannonShots, fighter.CannonShotProjectileTimeModifier) = (true, perk[0] / 10000f);
            (fighter.CannonShotProjectileScaleModifier, fighter.CannonShotAttackSpeedModifier) = (perk[1], perk[2]);
            fighter.CannonShotProjectileDamageModifier = perk[3];
        },
        ["SnowballBullets"] = EnableSnowballBullets,
        ["SuperSnowballBullets"] = (fighter, perk) =>
        {
            EnableSnowballBullets(fighter, perk);
            perk.Owner.AddExplosionOnProjectileDeath(ExplosionPool, perk[5], perk[4], perk.Seconds(6));
        },
        ["HomingShots"] = (fighter, perk) =>
            (fighter.IsHomingProjectilePerk, fighter.HomingProjectileTrackingSpeed) = (true, perk.Tenths(0)),
        ["GhostShots"] = EnableGhostShots,
        ["ShieldingShots"] = (fighter, _) => fighter.IsShieldingShotPerk = true,

        ["PiercingShots"] = (fighter, perk) =>
        {
            // Those that go through walls as well are better in every way.
            if (!fighter.IsDimensionalShots)
                (fighter.PiercingShotDamageReductionPercentage, fighter.PiercingShotMaxReductions) = (perk[0], perk[1]);
            fighter.IsPiercingShotPerk = true;
        },
        ["DimensionalShots"] = (fighter, perk) =>
        {
            if (!fighter.IsDimensionalShots)
                (fighter.PiercingShotDamageReductionPercentage, fighter.PiercingShotMaxReductions) = (perk[0], perk[1]);
            fighter.IsPiercingShotPerk = fighter.IsDimensionalShots = true;
            AimThroughWalls(perk);
        },
        ["Ricochet"] = (fighter, perk) => fighter.EnableRicochetPerk(new(perk[0], perk[1], IsBoomerang: false)),
        ["Boomerang"] = (fighter, perk) => fighter.EnableRicochetPerk(new(1, perk[0], IsBoomerang: true)),
        ["SuperRicochet"] = (fighter, perk) => (fighter.IsSuperRicochetPerk, fighter.SuperRicochetHomingSpeed,
            fighter.SuperRicochetTrackingOnEachBounceEnabled) = (true, perk.Tenths(0), perk[1] == 1),
        ["BouncingShots"] = (fighter, perk) => (fighter.IsBouncingShotPerk, fighter.BouncingShotProperties) = (true, ReadBounces(perk)),
        ["MagicBullets"] = (fighter, perk) =>
        {
            (fighter.IsMagicBulletsPerk, fighter.MagicBulletProperties) = (true, ReadBounces(perk));
            (fighter.MagicBulletsTrackingSpeed, fighter.MagicBulletsPassWalls) = (perk.Tenths(3), perk[4] != 0);
            RunPools.Prepare("MagicBullet", 20);
        },

        ["DividingShots"] = (fighter, perk) => (fighter.IsDividingShots, fighter.DividingShotsModifier) = (true, perk[0]),
        ["ExplosiveShots"] = EnableExplosiveShots,
        ["SeekerExplosiveShots"] = EnableExplosiveShots,
        ["Trimerang"] = (fighter, perk) => (fighter.IsTrimerang, fighter.TrimerangInterval, fighter.TrimerangPrimaryPercent,
            fighter.TrimerangSecondaryPercent) = (true, perk.Seconds(0), perk[1], perk[2]),
        ["Harpoon"] = (fighter, perk) => (fighter.IsHarpoon, fighter.HarpoonTime, fighter.HarpoonDamagePercentage,
            fighter.HarpoonDamageTickInterval) = (true, perk[0], perk[1], perk.Seconds(2)),
        ["Devastator"] = (fighter, perk) => (fighter.IsDevastator, fighter.DevastatorTime, fighter.DevastatorDamagePercentage,
            fighter.DevastatorTickInterval) = (true, perk[0], perk[1], perk.Seconds(2)),

        ["ShrapnelShot"] = (fighter, perk) =>
        {
            if (perk[1] == 1)
                (fighter.IsShrapnelShotPerk, fighter.ShrapnelShotDamagePercentage) = (true, perk[0]);
            else if (perk[1] == 2)
                (fighter.IsFragBulletsPerk, fighter.FragBulletDamagePercentage) = (true, perk[0]);
            PrepareShrapnel();
        },
        ["ShrapnelBlast"] = (fighter, perk) =>
        {
            fighter.IsShrapnelBlast = true;
            fighter.ShrapnelBlastDamagePercentage = perk[0];
            fighter.ShrapnelBlastShrapnelCount = perk[1];
            PrepareShrapnel();
        },
        ["PiercingShrapnels"] = (fighter, perk) =>
        {
            if (FindStat("Ricochet", 1) is not { } ricochet || FindStat("PiercingShots", 0) is not { } piercing)
                return;

            fighter.PiercingShrapnelRicochetProperties = new(perk[0], OfShrapnel(fighter, ricochet), IsBoomerang: false);
            fighter.PiercingShrapnelModifier = OfShrapnel(fighter, piercing);
            fighter.IsPiercingShrapnelsPerk = true;
            PrepareShrapnel();
        },
        ["SuperShrapnelShot"] = (fighter, perk) =>
        {
            fighter.IsSuperShrapnelShot = true;
            fighter.SuperShrapnelDamageIncreasePercent = perk[0];
            fighter.SuperShrapnelSizeIncreasePercent = perk[1];
            fighter.SuperShrapnelRicochetProperties = new(perk[2], OfShrapnel(fighter, FindStat("Ricochet", 1) ?? 0), IsBoomerang: false);
            if (perk.Gun is { } gun)
            {
                gun.IsSuperShrapnelShot = true;
                gun.SuperShrapnelDamageIncrease = perk[0];
                gun.SuperShrapnelSizeIncrease = perk[1];
            }
        },
    };

    /// <summary>Pets have it under a name of their own.</summary>
    public static void EnableGhostShots(DrovaneCharacterPerks fighter, Perk perk)
    {
        fighter.IsGhostShots = true;
        AimThroughWalls(perk);
    }

    // Whoever waits to see somebody never shoots through a wall.
    private static void AimThroughWalls(Perk perk) => perk.Owner.FindAbility<CharacterAutoAimShoot>()?.ShootAllTheTime = true;

    private static BouncingShotProperties ReadBounces(Perk perk) => new(perk[0], perk[1], perk[2], PreventBounceBack: false);

    private static void EnableSnowballBullets(DrovaneCharacterPerks fighter, Perk perk)
    {
        fighter.IsSnowballBulletsPerk = true;
        fighter.SnowballBulletsScalePercentage = perk[0];
        fighter.SnowballBulletsDamagePercentage = perk[1];
        (fighter.SnowballBulletsMaxScalePercentage, fighter.SnowballBulletsMaxDamagePercentage) = (perk[2], perk[3]);
    }

    private static void EnableExplosiveShots(DrovaneCharacterPerks fighter, Perk perk) =>
        (fighter.IsExplosiveShotsPerk, fighter.ExplosiveShotsRadius,
        fighter.ExplosiveShotsDamagePercentage, fighter.ExplosiveShotsDelay) = (true, perk.Tenths(0), perk[1], perk.Seconds(2));

    private static void PrepareShrapnel() => RunPools.Prepare(DrovaneProjectile.ShrapnelPool, DrovaneProjectile.ShrapnelPoolSize);

    // Splinters are weaker than whole shots, and so is what they lose.
    private static int OfShrapnel(DrovaneCharacterPerks fighter, int modifier) =>
        (fighter.ShrapnelShotDamagePercentage + 10000).ApplyPercentage(modifier);

    private static int? FindStat(string perkId, int index) => S.GameData.GetPerk(perkId)?.EffectsStats[index];
}
