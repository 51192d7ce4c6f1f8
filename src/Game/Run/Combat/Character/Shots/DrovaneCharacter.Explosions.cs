using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// Explosions of shots and hits.
public partial class DrovaneCharacter
{
    private const string ExplosiveShots = "PlayerExplosiveShots";

    private static readonly ConfigValue<int> ShrapnelMaxLiveProjectiles = new("ShrapnelMaxLiveProjectiles", 1500);

    private int SuperShrapnelDamage => Perks.IsSuperShrapnelShot ? Perks.SuperShrapnelDamageIncreasePercent : 0;

    private int SuperShrapnelSize => Perks.IsSuperShrapnelShot ? Perks.SuperShrapnelSizeIncreasePercent : 0;

    /// <summary>Splinters of its own in all directions from an enemy, who is spared.</summary>
    public void SpawnShrapnelExplosion(DrovaneCharacter enemy, int damageModifier, int count)
    {
        if (DrovaneProjectile.GetAmountOfLiveProjectiles() > ShrapnelMaxLiveProjectiles.Value)
            return;

        for (var i = 0; i < count; i++)
        {
            if (RunPools.Take<DrovaneProjectile>("Shrapnel") is not { } splinter)
                return;

            splinter.Position = enemy.Position;
            splinter.SetOwner(Object);
            splinter.IsSpecial = splinter.IsProjectileBasedDamage = splinter.IsShrapnel = true;
            splinter.IsSuperShrapnel = Perks.IsSuperShrapnelShot;
            splinter.SuperShrapnelProjectileScaleModifier = SuperShrapnelSize;
            splinter.ProjectileDamageModifier = damageModifier + SuperShrapnelDamage;
            splinter.DamageOnTouch?.IgnoreGameObject(enemy.Object);
            splinter.Object.Active = true;
            splinter.SetDirection(Turn(Vector2.UnitX, i * 360f / count));
        }
    }

    public void InstantiateExplosionWithDelay(string pool, Vector2 position, int damage, float radius, float delay)
    {
        if (RunPools.Spawn(pool, position, radius) is not { } explosion)
            return;

        explosion.Palette = ElementPalette ?? explosion.Palette;
        if (pool == ExplosiveShots && HandleWeapon?.CurrentWeapon is { } weapon)
            explosion.Get<ExplosiveShotVfxHandler>()?.ShowFor(weapon.Object.Name);
        HurtAround(position, radius, damage, delay);
    }

    /// <summary>After a critical hit.</summary>
    public void OnExplosiveCrits(DrovaneCharacter enemy)
    {
        RunPools.Spawn("EnemyExplosion", enemy.Position, Perks.ExplosiveCritsRadius);
        HurtAround(enemy.Position, Perks.ExplosiveCritsRadius, Perks.ExplosiveCritsDamage, Perks.ExplosiveCritsDelay);
    }

    private void InstantiateExplosiveShot(DrovaneProjectile projectile) =>
        InstantiateExplosionWithDelay(ExplosiveShots, projectile.Position,
        ProjectileBaseDamage.ApplyPercentage(Perks.ExplosiveShotsDamagePercentage), Perks.ExplosiveShotsRadius, Perks.ExplosiveShotsDelay);
}
