using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Throws or leaves something, once each time its state begins.</summary>
public sealed class AIActionSpawnPrefab : AIAction
{
    private ObjectPool? _pool;
    private bool _hasSpawned;

    [Authored("What it throws.", Required = true)] public SceneObject? Prefab { get; init; }

    [Authored("How many at once.")] public int SpawnCount { get; init; } = 2;

    [Authored("How many are made in advance.")] public int PoolCount { get; init; } = 5;

    [Authored("The least speed, whichever way it faces.")] public Vector2 MinimumInitialSpeed { get; init; }

    [Authored("The highest speed.")] public Vector2 MaximumInitialSpeed { get; init; }

    [Authored("Those speeds count while it faces right; else they fly the other way.")] public bool ThrowsAhead { get; init; }

    [Authored("From its place to theirs while it faces right.")] public Vector2 SpawnOffset { get; init; }

    [Authored("Heard with each.")] public string SoundEffectOnSpawn { get; init; } = "";

    [Authored("They go when it dies.")] public bool DespawnOnOwnerDeath { get; init; }

    [Authored("They go when the room is done.")] public bool DespawnOnLevelCleared { get; init; }

    protected override void Initialization()
    {
        _pool = new ObjectPool(Prefab!, PoolCount);
        _pool.Ensure(PoolCount);
        if (DespawnOnOwnerDeath && Character.Health is { } health)
            health.OnDeath += _pool.ReturnAll;
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _hasSpawned = false;
    }

    protected internal override void PerformAction()
    {
        if (_hasSpawned)
            return;

        _hasSpawned = true;
        for (var i = 0; i < SpawnCount; i++)
            Throw();
    }

    private void Throw()
    {
        if (_pool?.Take() is not { } thing)
            return;

        thing.Position = Position + SpawnOffset * new Vector2(Character.IsFacingRight ? 1f : -1f, 1f);
        if (Character is DrovaneCharacter owner)
            thing.SetScriptedDamage(owner.ProjectileBaseDamage);
        var shot = thing.Get<ProjectileBase>();
        shot?.SetOwner(Character.Object);
        thing.Active = true;
        Audio.PlayAt(SoundEffectOnSpawn, thing.Position);
        var speed = new Vector2(
            Rng.Range(MinimumInitialSpeed.X, MaximumInitialSpeed.X), Rng.Range(MinimumInitialSpeed.Y, MaximumInitialSpeed.Y));
        if (ThrowsAhead && !Character.IsFacingRight)
            speed.X = -speed.X;
        // A shot has a speed of its own.
        shot?.SetDirection(UtilsMath.Unit(speed));
        if (thing.Get<Controller>() is { } controller)
            controller.SetForce(speed);
        else if (thing.Get<Body>() is { } body)
            body.Velocity = speed;
        if (DespawnOnLevelCleared)
            DrovaneLevelManager.Instance?.AddToDespawnOnLevelCleared(thing);
    }
}
