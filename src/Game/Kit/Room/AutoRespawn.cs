/*
 * Kill switches the object off and sets a delay, after which Return switches it on, revives its
 * Health if it has one and spawns the effect there.
 */
using Drovane.Run.Combat;

namespace Drovane.Kit;

/// <summary>Comes back some time after it was destroyed.</summary>
public class AutoRespawn : Component
{
    private const int EffectPoolSize = 2;

    [Authored("How long it is gone.")] public float Seconds { get; init; } = 3f;

    [Authored("Appears with it.")] public SceneObject? Effect { get; init; }

    public virtual void Kill()
    {
        Object.Active = false;
        After(Seconds, Return);
    }

    /// <summary>
    /// Return only looks this pool up by name, and spawns nothing without it.
    /// </summary>
    protected override void OnCreated() => S.PoolManager?.CreatePoolIfNotExists(Effect, EffectPoolSize, allowGrow: true);

    private void Return()
    {
        Object.Active = true;
        Get<Health>()?.Revive();
        if (Effect is not null)
            S.PoolManager?.GetPool(Effect.Name)?.Spawn(Position);
    }
}
