using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// Special effects of a shot that has hit, on both sides.
public partial class DrovaneCharacter
{
    private const float MagicBulletWidth = 0.1f;

    // One chain at a time: it is done before the next shot hits.
    private static readonly List<SceneObject> Chain = Scratch.List<SceneObject>();
    private static readonly List<DrovaneProjectile> Extras = Scratch.List<DrovaneProjectile>();

    /// <summary>Lets the attacker's perks go on from here.</summary>
    private void HandleSpecialProjectiles(DrovaneCharacter attacker, DrovaneProjectile shot)
    {
        var perks = attacker.Perks;
        var isFirstHit = shot.TimesCausedDamage == 1;
        var weapon = attacker.HandleWeapon?.CurrentWeapon as PlayerWeapon;
        if (perks.IsShrapnelShotPerk && !shot.IsSpecial)
            shot.SpawnShrapnels(Object, perks.ShrapnelShotDamagePercentage + attacker.SuperShrapnelDamage, shot.Direction,
                perks.IsSuperShrapnelShot, attacker.SuperShrapnelSize);
        if (perks.IsDividingShots && isFirstHit && !shot.IsSpecial && weapon is not null)
        {
            SplitOff(weapon, shot, 45f, perks.DividingShotsModifier);
            SplitOff(weapon, shot, -45f, perks.DividingShotsModifier);
        }
        if (shot.IsBouncing)
        {
            if (shot is { IsPiercing: true, IsMagicBullet: false } && isFirstHit && weapon is not null)
                GoThrough(weapon, shot);
            shot.BounceToNext(Object);
        }
        else if (shot.IsPiercing)
            shot.Pierce();
        if (perks.IsFreezeShotPerk)
            _ice?.OnFreezeShotHit(attacker, perks.FreezeShotMobProperties, perks.FreezeShotBossProperties);
        if (perks.IsConductiveShotsPerk && isFirstHit)
            Conduct(attacker);
        // Splinters that burst into splinters would never end in a crowd.
        if (perks.IsShrapnelBlast && !shot.IsShrapnel)
            attacker.SpawnShrapnelExplosion(this, perks.ShrapnelBlastDamagePercentage, perks.ShrapnelBlastShrapnelCount);
        if (perks.IsExplosiveShotsPerk && isFirstHit)
            attacker.InstantiateExplosiveShot(shot);
        if (perks.IsHarpoon)
            ProjectileHarpoonBeam.Tie(attacker, Object);
        if (perks.IsDisintegrate && shot.VoidElement != DamageOverTimeType.None && Roll(perks.DisintegrateElementalDoTChance))
            StartDamageOverTime(perks.GetDamageOverTimeProperties(shot.VoidElement), attacker);
    }

    private void SplitOff(PlayerWeapon weapon, DrovaneProjectile shot, float degrees, int damageModifier)
    {
        foreach (var part in SpawnExtra(weapon, shot.Position, Turn(shot.Direction, degrees)))
            part.ProjectileDamageModifier = damageModifier;
    }

    private void GoThrough(PlayerWeapon weapon, DrovaneProjectile shot)
    {
        foreach (var part in SpawnExtra(weapon, shot.Position, shot.Direction))
            part.SpawnedOnBouncePierce = true;
    }

    // It begins inside this fighter, who has had its hit.
    private List<DrovaneProjectile> SpawnExtra(PlayerWeapon weapon, Vector2 at, Vector2 direction, SceneObject? template = null)
    {
        Extras.Clear();
        var spawned = weapon.SpawnExtraProjectile(at, direction, template);
        for (var i = 0; i < spawned.Count; i++)
        {
            if (spawned[i].Get<DrovaneProjectile>() is not { } part)
                continue;

            part.TimesCausedDamage = 1;
            part.DamageOnTouch?.IgnoreGameObjectOnFirstFrame(Object);
            Extras.Add(part);
        }
        return Extras;
    }

    // From one to the next, never back.
    private void Conduct(DrovaneCharacter attacker)
    {
        if (DrovaneLevelManager.Instance is not { } room)
            return;

        Chain.Clear();
        var from = this;
        for (var i = 0; i < attacker.Perks.ConductiveShotsMaxConnections; i++)
        {
            Chain.Add(from.Object);
            if (room.FindNearestEnemyWithLineOfSightOrNearest(from.Position, 0f, DrovaneLayerManager.EmptyMask,
                attacker.Perks.ConductiveShotsRadius, Chain, isLineOfSightRequired: false) is not { } next)
                return;

            RunPools.Spawn("PlayerBulletVFX_ImprovedElectricShots", from.Position)?.Get<StretchedEffect>()?.Stretch(from.Position,
                next.Position);
            next.StartDamageOverTime(attacker.Perks.GetDamageOverTimeProperties(DamageOverTimeType.Electric), attacker);
            from = next;
        }
    }

    // A second shot leaves for the next enemy.
    private void HandleMagicBullet(DrovaneCharacter attacker, DrovaneProjectile shot)
    {
        var perks = attacker.Perks;
        if (!perks.IsMagicBulletsPerk || shot is not { TimesCausedDamage: 1, IsSpecial: false, IsMagicBullet: false }
            || attacker.HandleWeapon?.CurrentWeapon is not PlayerWeapon weapon || DrovaneLevelManager.Instance is not { } room)
            return;

        Chain.Clear();
        Chain.Add(Object);
        if (room.FindNearestEnemyWithLineOfSightOrNearest(Position, MagicBulletWidth, room.ObstaclesLayerMask,
            perks.MagicBulletProperties.Radius,
                Chain, isLineOfSightRequired: false, attacker) is not { } next
            || RunPools.Find("MagicBullet")?.Take() is not { } bullet)
            return;

        foreach (var part in SpawnExtra(weapon, shot.Position, next.Position - shot.Position, bullet))
        {
            part.IsMagicBullet = true;
            part.ProjectileDamageModifier = perks.MagicBulletProperties.DamageReductionPercentage;
            part.EnableHoming(next, perks.MagicBulletsTrackingSpeed);
        }
    }

    // Whoever hits a hero may be shot at by it and by its pet.
    private void HandleRevenge(DrovaneCharacter attacker)
    {
        if (!(IsPlayer && attacker.IsHostileToPlayer) && !(IsEnemyPlayer && !attacker.IsHostileToPlayer))
            return;

        if (Perks.IsRevengePerk)
            Revenge(attacker, this, Perks.RevengePercentage);
        if ((IsPlayer ? DrovaneLevelManager.FriendlyPetCharacter : DrovaneLevelManager.EnemyPlayerPet).OrNull() is not { } pet)
            return;

        if (pet.Perks.IsRevengePerk)
            Revenge(attacker, pet, pet.Perks.RevengePercentage);
        if (Perks.IsWhiteBannerPerkActive)
            Revenge(attacker, this, Perks.WhiteBannerExtraBulletDamage);
    }

    private void Revenge(DrovaneCharacter attacker, DrovaneCharacter avenger, int damageModifier)
    {
        if (avenger.HandleWeapon?.CurrentWeapon is not PlayerWeapon weapon)
            return;

        weapon.StartRevengeMuzzleFlash();
        var from = ProjectileSpawnPosition;
        foreach (var o in weapon.SpawnExtraProjectile(from, attacker.Position - from))
            if (o.Get<DrovaneProjectile>() is { } shot)
                shot.ProjectileDamageModifier = damageModifier;
    }

    private static Vector2 Turn(Vector2 direction, float degrees) =>
        Vector2.Transform(direction, Matrix3x2.CreateRotation(degrees * (MathF.PI / 180f)));
}
