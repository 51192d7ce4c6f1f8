namespace Drovane.Run.Weapons;

/// <summary>A thrown part that its owner picks up by walking past.</summary>
public sealed class TrimerangPartProximityDestroy : Component
{
    private DrovaneProjectile? _projectile;

    [Authored("How near its owner must come.")] public float DestructionRadius { get; init; } = 1f;

    protected override void OnCreated() => _projectile = Get<DrovaneProjectile>();

    protected override void OnUpdate(float seconds)
    {
        if (_projectile is not { Health: { } health } || !_projectile.OwnerCharacter.Exists()
            || Vector2.Distance(_projectile.OwnerCharacter.Position, Position) >= DestructionRadius)
            return;

        health.Kill();
        Audio.Play("TrimerangCollect");
    }
}
