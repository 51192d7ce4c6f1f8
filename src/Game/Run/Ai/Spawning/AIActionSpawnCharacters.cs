using Drovane.Kit;
using Drovane.Run.Abilities;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Sends more enemies in, once each time its state begins, after a warning.</summary>
public sealed class AIActionSpawnCharacters : AIAction, IBringsOthers
{
    private readonly Queue<SceneObject> _waiting = [];
    private readonly List<SceneObject> _sent = [];
    private SceneObject? _warning;
    private float _warningLeft;
    private bool _hasSpawned;

    [Authored("Whom it sends.", Required = true)] public SceneObject? CharacterPrefab { get; init; }

    [Authored("How many at once.")] public int SpawnCount { get; init; } = 2;

    [Authored("How many are made in advance.")] public int PoolCount { get; init; } = 5;

    [Authored("From its own place to theirs.")] public Vector2 SpawnOffset { get; init; }

    [Authored("The least push they come with.")] public Vector2 MinimumInitialSpeed { get; init; }

    [Authored("The hardest push they come with.")] public Vector2 MaximumInitialSpeed { get; init; }

    [Authored("Sends nobody while there are more enemies than this.")] public int DontSpawnIfEnemiesInRoom { get; init; } = 20;

    [Authored("Heard with each.")] public string SoundEffectOnSpawn { get; init; } = "";

    [Authored("They die with it.")] public bool SpawnDiesOnParentDeath { get; init; }

    [Authored("Seen before they come.")] public SceneObject? TelegraphEffectPrefab { get; init; }

    [Authored("For how long.")] public float TelegraphTime { get; init; } = 1f;

    [Authored("They hurt as it does.")] public bool SpawnInheritsDamageFromOwner { get; init; }

    public void AddTemplates(List<SceneObject> templates)
    {
        if (CharacterPrefab is not null)
            templates.Add(CharacterPrefab);
    }

    // Not when created: enemies that send their own kind would never come to an end.
    protected override void Initialization()
    {
        for (var i = 0; i < PoolCount; i++)
            _waiting.Enqueue(Make());
        if (TelegraphTime > 0f)
            _warning = TelegraphEffectPrefab?.CopyInactive(Object.Parent);
        if (SpawnDiesOnParentDeath && Character.Health is { } health)
            health.OnDeath += KillSent;
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _hasSpawned = false;
        _warningLeft = 0f;
        if (!_warning.Exists())
            return;

        _warning.Position = Position + SpawnOffset;
        _warning.Active = true;
        _warningLeft = TelegraphTime;
    }

    protected internal override void PerformAction()
    {
        _warningLeft = MathF.Max(_warningLeft - Time.Delta, 0f);
        if (_warningLeft > 0f || _hasSpawned)
            return;

        _hasSpawned = true;
        if (_warning.Exists())
            _warning.Active = false;
        RemoveFallen();
        for (var i = 0; i < SpawnCount && EnemyCount <= DontSpawnIfEnemiesInRoom; i++)
            Send(_waiting.Count > 0 ? _waiting.Dequeue() : Make());
    }

    protected override void OnDestroyed()
    {
        if (Character?.Health is { } health)
            health.OnDeath -= KillSent;
    }

    private static int EnemyCount => DrovaneLevelManager.Instance?.Enemies.Count ?? 0;

    private SceneObject Make() => EnemySpawnHelpers.InstantiateDisabledEnemy(CharacterPrefab!, Character.Object.Parent);

    private void Send(SceneObject enemy)
    {
        _sent.Add(enemy);
        EnemySpawnHelpers.ActivateEnemy(enemy, Position + SpawnOffset, addToTotal: true, addToEnemies: true);
        Audio.PlayAt(SoundEffectOnSpawn, Position);
        if (enemy.Get<DrovaneCharacter>() is not { } character)
            return;

        character.IsInfinitelySpawned = true;
        if (character.Health is not { Invulnerable: true } || !DrovaneLayerManager.InvulnerableMask.Has(enemy.Layer))
            EnemySpawnHelpers.SetSpawnedEnemyTemporarilyInvulnerable(enemy);
        character.Controller.SetForce(new(
            Rng.Range(MinimumInitialSpeed.X, MaximumInitialSpeed.X), Rng.Range(MinimumInitialSpeed.Y, MaximumInitialSpeed.Y)));
        if (SpawnInheritsDamageFromOwner && Character is DrovaneCharacter parent)
            character.SetDamageOverrideBySpawningCharacter(parent.GetBelow<DamageOnTouch>()?.DamageCaused ?? 0,
                parent.ProjectileBaseDamage);
    }

    // Those who can still be brought back stay.
    private void RemoveFallen()
    {
        for (var i = _sent.Count - 1; i >= 0; i--)
        {
            if (_sent[i].Active || _sent[i].Get<CharacterResurrectAbility>() is not null)
                continue;

            _sent[i].Destroy();
            _sent.RemoveAt(i);
        }
    }

    private void KillSent()
    {
        foreach (var enemy in _sent)
            if (enemy.Active)
                enemy.Get<Health>()?.Kill();
    }
}
