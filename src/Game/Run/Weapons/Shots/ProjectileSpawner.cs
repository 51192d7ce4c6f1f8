using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Something in the room, or on a fighter, that fires by the clock, along its right axis.</summary>
public sealed class ProjectileSpawner : Component
{
    private ObjectPooler _pooler = null!;
    private DrovaneCharacter? _fighter;
    private double _lastTimeSpawned;

    [Authored("Seconds between two shots.")] public float SpawnInterval { get; init; } = 3f;

    protected override void OnCreated()
    {
        _pooler = Require<ObjectPooler>();
        _pooler.Template?.Get<Health>()?.InitializePools();
        _fighter = GetAbove<DrovaneCharacter>();
    }

    protected override void OnUpdate(float seconds)
    {
        if (Time.Now - _lastTimeSpawned <= SpawnInterval)
            return;

        _lastTimeSpawned = Time.Now;
        if (_pooler.Next() is not { } o || o.Get<ProjectileBase>() is not { } shot)
            return;

        o.Position = Position;
        // On a fighter its shots are as strong as that one's others.
        shot.SetOwner(_fighter?.Object ?? Object);
        o.Active = true;
        shot.SetDirection(Object.Right);
        if (Get<ScriptedDamageInstigator>() is { } own && o.GetBelow<ScriptedDamageInstigator>(inactive: true) is { } instigator)
            instigator.Damage = own.Damage;
    }
}
