using Drovane.Run.Combat;

namespace Drovane.Run.Breakables;

/// <summary>Bears so many hits or steps, however hard they are, and is gone.</summary>
public sealed class BreakablePlatform : Component
{
    private Health? _health;
    private int _hitsTaken;
    private long _lastFrameTaken = -1;

    [Authored("Who wears it out.")] public LayerMask DamagingLayerMask { get; init; }

    [Authored("How many hits break it.")] public int HitsEndured { get; init; } = 3;

    [Authored("How it looks from whole to broken.")] public List<SceneObject> Visualizations { get; init; } = [];

    [Authored("Heard when it breaks.")] public string SoundEffectOnBreak { get; init; } = "";

    [Authored("Appears when it breaks.")] public SceneObject? VfxOnBreakPrefab { get; init; }

    protected override void OnCreated()
    {
        DamageStages.Show(Visualizations, 0);
        S.PoolManager?.CreatePoolIfNotExists(VfxOnBreakPrefab, 2, allowGrow: true);
        _health = Get<Health>();
        if (_health is null)
            return;

        // Hits are counted, not weighed.
        _health.Invulnerable = _health.InvulnerableOnInitialize = true;
        _health.OnPreHit += OnPreHit;
    }

    protected override void OnTouchBegin(Collider other) => TakeHit(other.Object);

    protected override void OnDestroyed()
    {
        if (_health is not null)
            _health.OnPreHit -= OnPreHit;
    }

    private void OnPreHit(SceneObject? instigator)
    {
        if (instigator is not null)
            TakeHit(instigator);
    }

    // Two shots of one frame are one hit.
    private void TakeHit(SceneObject by)
    {
        if (!DamagingLayerMask.Has(by.Layer) || _lastFrameTaken == Time.Frame)
            return;

        _lastFrameTaken = Time.Frame;
        DamageStages.Show(Visualizations, ++_hitsTaken);
        if (_hitsTaken != HitsEndured)
            return;

        Audio.PlayAt(SoundEffectOnBreak, Position);
        if (VfxOnBreakPrefab is not null)
            S.PoolManager?.GetPool(VfxOnBreakPrefab.Name)?.Spawn(Position);
        Object.Active = false;
    }
}
