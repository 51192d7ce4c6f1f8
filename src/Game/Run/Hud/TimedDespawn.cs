namespace Drovane.Run.Hud;

/// <summary>Goes back to its pool after a while.</summary>
public sealed class TimedDespawn : Component
{
    private float _left;

    [Authored("How long it stays.")] public float DespawnAfterSeconds { get; init; } = 1f;

    protected override void OnEnabled() => _left = DespawnAfterSeconds;

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left > 0f)
            return;

        if (S.PoolManager is { } pools)
            pools.Despawn(Object);
        else
            Object.Destroy();
    }
}
