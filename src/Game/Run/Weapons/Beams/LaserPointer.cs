using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>A sight that hurts the first enemy in its line. A tick that finds nobody is lost.</summary>
internal sealed class LaserPointer(DrovaneCharacter owner, float tickInterval, int damage)
{
    private static readonly LayerMask Blocking = DrovaneLayerManager.ObstaclesNotOneWayLayerMask
        | DrovaneLayerManager.PushablesLayerMask | DrovaneLayerManager.ForceFieldPlatformsMask;

    private float _passed;

    /// <summary>How far away the enemy is that it points at, if any.</summary>
    public float? Update(Vector2 from, Vector2 direction, float reach, float seconds)
    {
        var targets = DrovaneLayerManager.HostileTargetLayerMask(owner);
        var isOnTarget = Physics.Ray(from, direction, reach, targets | Blocking, out var hit) && targets.Has(hit.Object.Layer);
        if ((_passed += seconds) >= tickInterval)
        {
            _passed = 0f;
            if (isOnTarget && hit.Object.GetAbove<DrovaneCharacter>() is { Health.CurrentHealth: > 0 } enemy)
            {
                RunPools.Spawn("LaserPointerVFX", enemy.Position)?.Get<FollowTarget>()?.GoWith(enemy.Object);
                enemy.SufferFrom(owner, damage);
            }
        }
        return isOnTarget ? hit.Distance : null;
    }
}
