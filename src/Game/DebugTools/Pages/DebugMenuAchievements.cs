using System.Globalization;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Counts what the player has not done.</summary>
public static class DebugMenuAchievements
{
    /// <param name="counter">{0} stands for the selected world, {1} for the played event.</param>
    [DebugMenu("Progression/Achievements/Kill 10 enemies", "KillEnemy", 10)]
    [DebugMenu("Progression/Achievements/Kill 10 enemies World 1", "KillEnemyWorld{0}", 10)]
    [DebugMenu("Progression/Achievements/Kill 10 enemies any event", "KillEnemyAnyEvent", 10)]
    [DebugMenu("Progression/Achievements/Kill 10 enemies event metal", "KillEnemyEvent{1}", 10)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss", "KillBoss", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss World 1", "KillBoss{0}", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss any event", "KillBossAnyEvent", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss in Boss Run Event", "KillBossEventBossDungeon", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss No Damage ", "KillBossNoDamage", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss No Damage World 1", "KillBossNoDamageWorld1", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss No Damage World 2", "KillBossNoDamageWorld2", 1)]
    [DebugMenu("Progression/Achievements/Kill 1 Boss No Damage World 3", "KillBossNoDamageWorld3", 1)]
    [DebugMenu("Progression/Achievements/Play 10 events", "PlayEvent", 10)]
    [DebugMenu("Progression/Achievements/Play 10 runs", "PlayRun", 10)]
    [DebugMenu("Progression/Achievements/Play 10 rooms no damage", "ClearRoomsNoDamage", 10)]
    [DebugMenu("Progression/Achievements/Clear any World hp above 50%", "ClearWorldHPAbove50P", 1)]
    [DebugMenu("Progression/Achievements/Clear World 1 hp above 50%", "ClearWorldHPAbove50PWorld1", 1)]
    [DebugMenu("Progression/Achievements/Clear World 2 hp above 50%", "ClearWorldHPAbove50PWorld2", 1)]
    [DebugMenu("Progression/Achievements/Clear World 3 hp above 50%", "ClearWorldHPAbove50PWorld3", 1)]
    [DebugMenu("Progression/Achievements/Clear World max hit 1", "ClearWorldMaxHits", 1)]
    [DebugMenu("Progression/Achievements/Clear World 1 max hit 1", "ClearWorldMaxHitsWorld{0}", 1)]
    public static void Increase(string counter, int amount)
    {
        var id = string.Format(CultureInfo.InvariantCulture, counter, Player.CurrentWorld, Player.LiveEventsModel.PlayedEventId);
        Player.BlackboardModel.IncreaseCounter(id, amount);
        Player.AchievementManagerModel.UpdateAchievementsActive(Player);
    }

    [DebugMenu("Progression/Achievements/Kill 3 enemies no damage", 3)]
    [DebugMenu("Progression/Achievements/Kill 5 enemies no damage", 5)]
    [DebugMenu("Progression/Achievements/Kill 50 enemies no damage", 50)]
    [DebugMenu("Progression/Achievements/Kill 100 enemies no damage", 100)]
    public static void KillEnemiesNoDamage(int amount)
    {
        Player.BlackboardModel.SetCounterMax("KillEnemyNoDamage", amount);
        Player.AchievementManagerModel.UpdateAchievementsActive(Player);
    }

    [DebugMenu("Progression/Worlds/Collect all rewards", AutoClose = true)]
    public static void MarkAllCollected()
    {
        var achievements = Player.AchievementManagerModel;
        foreach (var id in achievements.AchievementsCompleted.ToList())
        {
            achievements.AchievementsCollected.Add(id);
            achievements.AchievementsCompleted.Remove(id);
            achievements.UpdateAchievementsActive(Player);
        }
    }
}
