using Drovane.Run.Combat;

namespace Drovane.Run;

/// <summary>The layers of a room, and whom a fighter of either side means by "own" and "hostile".</summary>
public static class DrovaneLayerManager
{
    public static readonly int PlayerPetLayer = Layers.Index("PlayerPet");
    public static readonly int FriendlyLayer = Layers.Index("Friendly");
    public static readonly int ProjectilesLayer = Layers.Index("Projectiles");
    public static readonly int EnemiesLayer = Layers.Index("Enemies");
    public static readonly int EnemyProjectilesLayer = Layers.Index("EnemyProjectiles");
    public static readonly int MovingPlatformsLayer = Layers.Index("MovingPlatforms");
    public static readonly int NoCollisionLayer = Layers.Index("NoCollision");
    public static readonly int InvulnerableLayer = Layers.Index("Invulnerable");
    public static readonly int CriticalHitboxLayer = Layers.Index("CriticalHitbox");

    public static readonly LayerMask PlatformsLayerMask = LayerMask.Of("Platforms");
    public static readonly LayerMask PlayerLayerMask = LayerMask.Of("Player");
    public static readonly LayerMask OneWayPlatformsLayerMask = LayerMask.Of("OneWayPlatforms");
    public static readonly LayerMask ProjectilesLayerMask = LayerMask.Of("Projectiles");
    public static readonly LayerMask EnemiesLayerMask = LayerMask.Of("Enemies");
    public static readonly LayerMask EnemyProjectilesMask = LayerMask.Of("EnemyProjectiles");
    public static readonly LayerMask MovingObjectsLayerMask = LayerMask.Of("MovingObjects");
    public static readonly LayerMask MovingPlatformsLayerMask = LayerMask.Of("MovingPlatforms");
    public static readonly LayerMask MovingOneWayPlatformsMask = LayerMask.Of("MovingOneWayPlatforms");
    public static readonly LayerMask NoCollisionMask = LayerMask.Of("NoCollision");
    public static readonly LayerMask MovingOneWayPlatformsPlayerOnlyMask = LayerMask.Of("MovingOneWayPlatformsPlayerOnly");
    public static readonly LayerMask InvulnerableMask = LayerMask.Of("Invulnerable");
    /// <summary>Of those whom nothing hurts for now.</summary>
    public static readonly LayerMask OutOfReachMask = InvulnerableMask | NoCollisionMask;
    public static readonly LayerMask PushablesLayerMask = LayerMask.Of("Pushables");
    public static readonly LayerMask ForceFieldPlatformsMask = LayerMask.Of("ForceFieldPlatforms");
    public static readonly LayerMask PlayerHitboxLayerMask = LayerMask.Of("PlayerHitbox");
    public static readonly LayerMask LureMask = LayerMask.Of("Lure");
    public static readonly LayerMask CriticalHitboxMask = LayerMask.Of("CriticalHitbox");
    public static readonly LayerMask OneWayPlatformsLayerPlayerOnlyMask = LayerMask.Of("OneWayPlatformsPlayerOnly");
    public static readonly LayerMask ObstaclesLayerMask = LayerMask.Of("Platforms, OneWayPlatforms, MovingPlatforms");
    public static readonly LayerMask ObstaclesNotOneWayLayerMask = LayerMask.Of("Platforms, MovingPlatforms");
    public static readonly LayerMask PlayerCompositeLayerMask = PlayerLayerMask | PlayerHitboxLayerMask;
    public static readonly LayerMask EmptyMask = LayerMask.None;

    /// <summary>Whom the owner hurts.</summary>
    public static LayerMask HostileTargetLayerMask(DrovaneCharacter? owner) =>
        IsHostile(owner) ? PlayerCompositeLayerMask : EnemiesLayerMask;

    public static LayerMask OwnCompositeLayerMask(DrovaneCharacter? owner) =>
        IsHostile(owner) ? EnemiesLayerMask : PlayerCompositeLayerMask;

    public static int OwnProjectileLayer(DrovaneCharacter? owner) => IsHostile(owner) ? EnemyProjectilesLayer : ProjectilesLayer;

    public static int HostileProjectileLayer(DrovaneCharacter? owner) => IsHostile(owner) ? ProjectilesLayer : EnemyProjectilesLayer;

    /// <summary>Turns a mask that was made for the hero's side round for an owner of the other side.</summary>
    public static LayerMask MakeOwnerRelative(LayerMask mask, DrovaneCharacter? owner)
    {
        if (!IsHostile(owner))
            return mask;

        mask = Exchange(mask, EnemiesLayerMask, PlayerCompositeLayerMask);
        return Exchange(mask, ProjectilesLayerMask, EnemyProjectilesMask);
    }

    private static bool IsHostile(DrovaneCharacter? owner) => owner.Exists() && owner.IsHostileToPlayer;

    private static LayerMask Exchange(LayerMask mask, LayerMask from, LayerMask to) =>
        (mask & from) == LayerMask.None ? mask : mask & ~from | to;
}
