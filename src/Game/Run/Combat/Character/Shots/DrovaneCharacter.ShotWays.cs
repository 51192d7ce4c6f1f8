using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// How its shots go on when they meet something.
public partial class DrovaneCharacter
{
    private static readonly ConfigValue<int> RicochetMaxLiveProjectiles = new("RicochetMaxLiveProjectiles", 1500);

    private void AddToShrapnel(DrovaneProjectile projectile)
    {
        if (projectile is not { IsShrapnel: true, IsProjectileBasedDamage: true } || !MayRicochet)
            return;

        var (piercing, super) = (Perks.PiercingShrapnelRicochetProperties, Perks.SuperShrapnelRicochetProperties);
        var isSuper = Perks.IsSuperShrapnelShot && projectile.IsSuperShrapnel;
        if (Perks.IsPiercingShrapnelsPerk)
        {
            projectile.EnablePiercing(Perks.PiercingShrapnelModifier, 1);
            projectile.EnableRicochet(isSuper ? piercing with { MaxBounces = piercing.MaxBounces + super.MaxBounces } : piercing, []);
        }
        else if (isSuper)
            projectile.EnableRicochet(super, []);
    }

    // Too many shots in the air get no further ways to live longer.
    private static bool MayRicochet => RicochetMaxLiveProjectiles.Value >= DrovaneProjectile.GetAmountOfLiveProjectiles();

    private void AddWays(DrovaneProjectile projectile)
    {
        if ((Perks.IsBouncingShotPerk || projectile.IsMagicBullet) && !projectile.SpawnedOnBouncePierce)
            projectile.EnableBouncing(projectile.IsMagicBullet ? Perks.MagicBulletProperties : Perks.BouncingShotProperties);
        if (Perks.IsPiercingShotPerk)
        {
            projectile.EnablePiercing(Perks.PiercingShotDamageReductionPercentage, Perks.PiercingShotMaxReductions);
            if (projectile.SpawnedOnBouncePierce)
                projectile.Pierce();
        }
        if (Perks.IsFragBulletsPerk)
            projectile.EnableFragBullets(
                Perks.FragBulletDamagePercentage + (Perks.IsSuperShrapnelShot ? Perks.SuperShrapnelDamageIncreasePercent : 0),
                CountRicochets(), Perks.IsSuperShrapnelShot, Perks.IsSuperShrapnelShot ? Perks.SuperShrapnelSizeIncreasePercent : 0);
        if (Perks.IsRicochetPerk && MayRicochet)
        {
            projectile.EnableRicochet(Perks.RicochetProperties, Perks.RicochetStackingProperties);
            if (Perks.IsSuperRicochetPerk)
                projectile.EnableSuperRicochet(Perks.SuperRicochetHomingSpeed, Perks.SuperRicochetTrackingOnEachBounceEnabled);
        }
        if (Perks.IsHomingProjectilePerk && !projectile.IsMagicBullet)
            projectile.EnableHoming(CurrentTarget.OrNull(), Perks.HomingProjectileTrackingSpeed);
        if (Perks.IsDevastator && !projectile.IsMagicBullet && projectile.Object.Tag == "Devastator")
            projectile.EnableDevastatorTrail(this, projectile.Position, ReduceDevastation, Perks.DevastatorTime);
        if (!projectile.IsMagicBullet)
            return;

        projectile.DeathModifierThreshold = -10000;
        if (Perks.IsMagicBulletsPerk && Perks.MagicBulletsPassWalls && projectile.DamageOnTouch is { } touch)
            touch.TargetLayerMask = DrovaneLayerManager.HostileTargetLayerMask(this);
    }

    private int ReduceDevastation(int damage) => damage.ApplyPercentage(Perks.DevastatorDamagePercentage);

    private int CountRicochets()
    {
        if (!Perks.IsRicochetPerk)
            return 0;

        var bounces = 0;
        foreach (var properties in Perks.RicochetStackingProperties)
            bounces += properties.MaxBounces;
        return Math.Max(bounces, Perks.RicochetProperties.MaxBounces) + 1;
    }
}
