using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run;

// Who came, who fell, who left and who is on the way.
public partial class DrovaneLevelManager
{
    private readonly List<(AIActionWarp Warp, float Left)> _warps = [];
    private readonly List<SceneObject> _disableOnLevelComplete = [];

    /// <summary>The enemies that fly as a flock.</summary>
    public List<AIActionFlyFlocking> FlyingFlock { get; } = [];

    /// <summary>Brings one more enemy into the room, by the id of its template.</summary>
    public virtual DrovaneCharacter? SpawnEnemy(string id, Vector2 at)
    {
        if (Assets.Template(id) is not { } template)
        {
            Log.Error($"DrovaneLevelManager: there is no enemy '{id}'");
            return null;
        }

        var enemy = EnemySpawnHelpers.InstantiateDisabledEnemy(template, Object.Parent);
        EnemySpawnHelpers.ActivateEnemy(enemy, at, addToTotal: true, addToEnemies: true);
        return enemy.Get<DrovaneCharacter>();
    }

    /// <param name="addToTotal">The room needs one more kill.</param>
    public virtual void EnemySpawned(DrovaneCharacter enemy, bool addToTotal)
    {
        if (enemy.GetBelow<AIActionFlyFlocking>() is { } member)
            FlyingFlock.Add(member);
        Enemies.Add(enemy);
        if (addToTotal)
            TotalEnemies++;
        CountMortalEnemies();
    }

    /// <summary>Does nothing for one that was never registered.</summary>
    public virtual void EnemyKilled(DrovaneCharacter enemy)
    {
        if (enemy.GetBelow<AIActionFlyFlocking>(inactive: true) is { } member)
            FlyingFlock.Remove(member);
        if (!Enemies.Remove(enemy))
            return;

        EnemiesKilled.Add(enemy);
        TotalEnemiesKilled++;
        CountMortalEnemies();
    }

    /// <summary>It left alive, and counts neither as killed nor as somebody to kill.</summary>
    public virtual void EnemyDisappeared(DrovaneCharacter enemy)
    {
        if (!Enemies.Contains(enemy))
            return;

        TotalEnemies--;
        TotalEnemiesKilled--;
        if (S.PlayerModel?.CoreGameModel is { } run)
            run.EnemiesSpawnedInRoom--;
        EnemyKilled(enemy);
    }

    /// <summary>It goes when the room is done.</summary>
    public void AddToDespawnOnLevelCleared(SceneObject o) => _disableOnLevelComplete.Add(o);

    public void BeginWarpEnemy(AIActionWarp warp, float seconds)
    {
        warp.BeginWarp();
        _warps.Add((warp, seconds));
    }

    protected override void OnUpdate(float seconds) => HandleWarps(seconds);

    // Those who are out of sight can't count for themselves.
    private void HandleWarps(float seconds)
    {
        for (var i = 0; i < _warps.Count;)
        {
            var (warp, left) = _warps[i];
            left -= seconds;
            if (left >= 0f)
            {
                _warps[i++] = (warp, left);
                continue;
            }

            _warps.RemoveAt(i);
            if (warp.IsAlive)
                warp.EndWarp();
        }
    }

    protected void DespawnOnLevelCleared()
    {
        foreach (var o in _disableOnLevelComplete)
            o.Active = false;
        _disableOnLevelComplete.Clear();
    }

    private static bool IsMortalEnemy(DrovaneCharacter enemy) =>
        !(DrovaneLayerManager.InvulnerableMask | DrovaneLayerManager.NoCollisionMask).Has(enemy.Object.Layer)
        && enemy.Health is not { Invulnerable: true };

    private void CountMortalEnemies()
    {
        TotalMortalEnemies = 0;
        foreach (var enemy in Enemies)
            if (IsMortalEnemy(enemy))
                TotalMortalEnemies++;
    }
}
