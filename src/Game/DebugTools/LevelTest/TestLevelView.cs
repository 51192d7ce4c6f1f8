using Drovane.Run;

namespace Drovane.DebugTools;

public sealed class TestLevelView : ViewBase<TestLevelViewModel>;

public sealed class TestLevelViewModel : ViewModelBase
{
    private readonly string[] _enemies = TestLevel.Enemies;
    private int _enemyIndex = Math.Max(Array.IndexOf(TestLevel.Enemies, TestLevel.CurrentEnemy), 0);
    private double _resetAt = Time.Now;

    public string Figures => $"Time: {TimeHelpers.FormatTime((long)((Time.Now - _resetAt) * 1000))}   Damage: {Damage}";

    public string Enemy => _enemies[_enemyIndex];

    public string Vulnerability => DrovaneLevelManager.Player?.Health is { Invulnerable: true } ? "Set Vulnerable" : "Set Invulnerable";

    private static long Damage => S.PlayerModel.CoreGameModel?.RoomToRoomState is { } state
        ? (long)state.EnemyHitDamageDealed + state.EnemyDamageBySpecialAbility + state.EnemyElementalDamageDealt
        : 0;

    public void Turn(int steps)
    {
        _enemyIndex = (_enemyIndex + steps + _enemies.Length) % _enemies.Length;
        View?.UpdateBindings();
    }

    public void Reset()
    {
        _resetAt = Time.Now;
        if (S.PlayerModel.CoreGameModel?.RoomToRoomState is { } state)
            state.EnemyHitDamageDealed = state.EnemyDamageBySpecialAbility = state.EnemyElementalDamageDealt = 0;
        View?.UpdateBindings();
    }

    public void Restart() => TestLevel.RestartLevel(Enemy);

    public void RestartWithRandomEnemies() => TestLevel.RestartLevel(TestLevel.Random);

    public void SwitchVulnerability()
    {
        if (DrovaneLevelManager.Player?.Health is { } health)
            health.Invulnerable = !health.Invulnerable;
        View?.UpdateBindings();
    }
}
