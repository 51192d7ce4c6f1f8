using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Pawns;

namespace Drovane.Run.Abilities;

/// <summary>When it dies, other enemies come out where it fell.</summary>
public class CharacterSpawnOnDeath : CharacterAbility, IBringsOthers
{
    private readonly List<SceneObject> _instances = [];

    [Authored("The others.", Required = true)] public List<SceneObject> CharacterPrefabs { get; init; } = [];

    [Authored("They must be beaten too.")] public bool DeathRequired { get; init; } = true;

    [Authored("They come to its left and right by turns.")] public bool SpawnHorizontalOffsetEnabled { get; init; } = true;

    public void AddTemplates(List<SceneObject> templates) => templates.AddRange(CharacterPrefabs);

    // Not when created: enemies that leave their own kind behind would never come to an end.
    protected override void Initialization()
    {
        foreach (var template in CharacterPrefabs)
            _instances.Add(EnemySpawnHelpers.InstantiateDisabledEnemy(template, Character.Object.Parent));
    }

    protected internal override void OnDeath()
    {
        var manager = (Character as DrovanePawnCharacter)?.PawnManager;
        for (var i = 0; i < _instances.Count; i++)
        {
            var isLeft = i % 2 == 0;
            if (manager.Exists())
                _instances[i].SetParent(manager.Object.Parent);
            SendIn(_instances[i], SpawnHorizontalOffsetEnabled ? Rng.Range(0.3f, 0.5f) * (isLeft ? -1f : 1f) : 0f);
            if (isLeft)
                _instances[i].Get<Character>()?.Flip();
        }
        _instances.Clear();
    }

    protected virtual Vector2 GetSpawnPosition() => Position;

    private void SendIn(SceneObject enemy, float aside)
    {
        EnemySpawnHelpers.ActivateEnemy(enemy, GetSpawnPosition() + new Vector2(aside, 0f), addToTotal: true, addToEnemies: DeathRequired);
        if (enemy.Get<Health>() is not { Invulnerable: true } || !DrovaneLayerManager.InvulnerableMask.Has(enemy.Layer))
            EnemySpawnHelpers.SetSpawnedEnemyTemporarilyInvulnerable(enemy);
    }
}

/// <summary>The same where the last part of a boss fell.</summary>
public sealed class CharacterSpawnOnLastPawnDeath : CharacterSpawnOnDeath
{
    public Vector2 PawnDeathPosition { get; set; }

    protected override Vector2 GetSpawnPosition() => PawnDeathPosition;
}
