using Drovane.Run.Combat;

namespace Drovane.Run.Breakables;

/// <summary>Brings a broken thing back after a while, once nothing stands in its place.</summary>
public sealed class RespawnableLevelObject : Component
{
    private const float AskAgainAfter = 0.1f;
    private const float Reach = 0.1f;

    private readonly Hit[] _inTheWay = new Hit[1];
    private Health _health = null!;
    private Collider _collider = null!;
    private Vector2 _size;
    private Vector2 _middle;

    [Authored("What breaks and comes back.", Required = true)] public SceneObject TargetObject { get; init; } = null!;

    [Authored("What must be out of the way first.")] public LayerMask ContactMask { get; init; }

    [Authored("Seconds until it tries to come back.")] public float DestroyedDuration { get; init; } = 1f;

    [Authored("Seconds in which nothing hurts it then.")] public float RespawnInvulnerableDuration { get; init; } = 0.25f;

    [Authored("Appears with it.")] public SceneObject? RespawnEffect { get; init; }

    [Authored("Heard with it.")] public string RespawnSfx { get; init; } = "";

    public bool CanRespawnObstacle() =>
        !Physics.CastBox(TargetObject.Position + _middle, _size, TargetObject.Rotation, Vector2.UnitY, Reach, ContactMask,
            out _inTheWay[0]);

    protected override void OnCreated()
    {
        _health = GetBelow<Health>(inactive: true) ?? throw new InvalidOperationException($"{Object.Path} has nothing that can break");
        _collider = TargetObject.GetBelow<Collider>(inactive: true)
            ?? throw new InvalidOperationException($"{TargetObject.Path} has no collider");
        S.PoolManager?.CreatePoolIfNotExists(RespawnEffect, 4, allowGrow: true);
        _health.OnDeath += ComeBackLater;
    }

    // Some stand on their place, others have it in their middle.
    protected override void OnStart() => (_size, _middle) = (_collider.Bounds.Size, _collider.Bounds.Center - TargetObject.Position);

    protected override void OnDestroyed() => _health.OnDeath -= ComeBackLater;

    private void ComeBackLater()
    {
        _collider.Enabled = false;
        Run(ComeBack());
    }

    private IEnumerator<Wait> ComeBack()
    {
        yield return Wait.Seconds(DestroyedDuration);

        while (!CanRespawnObstacle())
            yield return Wait.Seconds(AskAgainAfter);

        TargetObject.Active = true;
        _health.Revive();
        _collider.Enabled = true;
        if (RespawnEffect is not null)
            S.PoolManager?.GetPool(RespawnEffect.Name)?.Spawn(TargetObject.Position);
        Audio.PlayAt(RespawnSfx, TargetObject.Position);
        _health.EnableTemporaryInvulnerability(RespawnInvulnerableDuration);
    }
}
