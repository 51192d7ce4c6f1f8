namespace Drovane.Run.Combat;

/// <summary>With its death the fight is over: everybody else falls too.</summary>
public sealed class KillAllEnemiesOnDeath : Component
{
    private const int MostPasses = 100;

    [Authored("Seconds until they do.")] public float DelayTime { get; init; }

    protected override void OnCreated() => Require<Health>().OnDeath += () => After(DelayTime, KillAllEnemies);

    // The dead may leave others behind.
    private static void KillAllEnemies()
    {
        for (var pass = 0; pass < MostPasses; pass++)
            if (!KillThoseAlive())
                return;

        S.Log.Error($"Safety Iterator in KillAllEnemies reached. Iteration={MostPasses}. "
            + "Not all enemies killed with killallEnemies script");
    }

    private static bool KillThoseAlive()
    {
        var isAnybodyKilled = false;
        using var enemies = FighterList.OfEnemies();
        foreach (var enemy in enemies)
        {
            if (!enemy.Exists() || enemy.Health is not { CurrentHealth: > 0 } health)
                continue;

            health.Kill();
            isAnybodyKilled = true;
        }
        return isAnybodyKilled;
    }
}
