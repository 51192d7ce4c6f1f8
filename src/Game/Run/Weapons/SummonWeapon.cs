using Drovane.Model.Features;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Its shots appear over the hero's head, clear of walls.</summary>
public sealed class SummonWeapon : ProjectileWeapon
{
    private const float OffTheWall = 0.75f;
    private const float Room = 1f;
    private const float Margin = 2.5f;
    private const int StepsUp = 20;
    private const float DeepestSurface = 100f;

    private static readonly Collider[] Found = Scratch.Array<Collider>(1);

    [Authored("How high.")] public float DistanceAbovePlayer { get; init; } = 5f;

    /// <summary>They leave along its aim, wherever the weapon itself is.</summary>
    public override SceneObject? SpawnProjectile(Vector2 position, int index, int total, SceneObject? projectile = null) =>
        DrovaneLevelManager.Player is { } hero
            ? Send(DetermineSpawnPosition(hero), AimDirection, projectile)
            : base.SpawnProjectile(position, index, total, projectile);

    private Vector2 DetermineSpawnPosition(DrovaneCharacter hero)
    {
        var state = hero.Controller.State;
        var aside = (state.IsCollidingLeft ? OffTheWall : 0f) - (state.IsCollidingRight ? OffTheWall : 0f);
        var place = hero.Position + new Vector2(aside, DistanceAbovePlayer);
        var mask = ObjectPooler?.Template?.Get<DamageOnTouch>()?.TargetLayerMask ?? DrovaneLayerManager.ObstaclesLayerMask;
        if (IsFree(place, mask))
            return place;

        if (FeatureSwitch.IsEnabled("NewSummonWeaponLogic") && DrovaneLevelManager.Instance is { LevelBounds: { IsEmpty: false } bounds })
        {
            place = Vector2.Max(bounds.Min + new Vector2(Margin), Vector2.Min(place, bounds.Max - new Vector2(Margin)));
            if (IsFree(place, mask))
                return place;
        }
        return FindSurface(place, mask) + new Vector2(0f, Room);
    }

    private static bool IsFree(Vector2 place, LayerMask mask) => Physics.Overlap(place, Room, mask, Found) == 0;

    // A ray that begins inside something has no length.
    private static Vector2 FindSurface(Vector2 place, LayerMask mask)
    {
        for (var up = 1; up <= StepsUp; up++)
            if (Physics.Ray(place + new Vector2(0f, up), -Vector2.UnitY, DeepestSurface, mask, out var hit) && hit.Distance > 0f)
                return hit.Point;

        return place;
    }
}
