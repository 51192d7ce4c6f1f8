using Drovane.Run.Combat;

namespace Drovane.Run.Events;

/// <summary>Bursts when it reaches the player's tower.</summary>
public sealed class DeathOnTowerTouch : Component
{
    private const int EffectsKeptReady = 10;

    [Authored("The layers that towers are on.", Required = true)] public LayerMask TargetLayerMask { get; init; }

    [Authored("Appears where it bursts.")] public SceneObject? EffectOnHitPrefab { get; init; }

    [Authored("Heard then.")] public string DeathSoundId { get; init; } = "";

    protected override void OnCreated() => S.PoolManager?.CreatePoolIfNotExists(EffectOnHitPrefab, EffectsKeptReady, allowGrow: true);

    protected override void OnTouchBegin(Collider other)
    {
        if (!TargetLayerMask.Has(other.Object.Layer) || other.GetAbove<PlayerTower>() is null)
            return;

        if (EffectOnHitPrefab is not null)
            RunPools.Spawn(EffectOnHitPrefab.Name, Position);
        Audio.PlayAt(DeathSoundId, Position);
        if (Get<Health>() is { } health)
            health.SelfDestruct();
        else
            Object.Active = false;
    }
}
