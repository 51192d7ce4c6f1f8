using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

public sealed partial class PrepareEndCoreGameCommand
{
    // A trophy for fighting, one for winning, and one for winning fast or nearly unhurt.
    private void SettleArena(PlayerModel player, CoreGameModel run, string tournamentId, RewardListModel rewards)
    {
        if (tournamentId == "")
            return;

        var gameData = S.GameData;
        var timeLimit = gameData.GetConfig("Core.ArenaPvP.FlawlessPoint.MaxTimeInArena", 6000);
        var healthLimit = gameData.GetConfig("Core.ArenaPvP.FlawlessPoint.MaxRemainingHP", 9000);
        var health = run.RoomToRoomState.Health;
        var isHealthy = run.MaxHealth >= 1 && (long)health * 10000 >= (long)run.MaxHealth * healthLimit;
        var isFast = timeLimit >= run.WorldTotalTime * 1000;
        var isFlawless = IsComplete && (isFast || isHealthy);
        S.Log.Info($"[ArenaPvP] Flawless={isFlawless} victory={IsComplete} | time={run.WorldTotalTime}s (limit {timeLimit}ms, ok={isFast}) | "
            + $"hp={health}/{run.MaxHealth} (min {healthLimit / 100}%, ok={isHealthy})");

        var arena = player.ArenaPvPModel;
        arena.InitiatedMatches++;
        AddTrophy(rewards, CurrencyType.ArenaPoints, 1, "ArenaPvP.ExtraTrophy.Participation");
        if (IsComplete)
        {
            arena.Victories++;
            AddTrophy(rewards, CurrencyType.ArenaPoints, 1, "ArenaPvP.ExtraTrophy.Victory");
        }

        if (isFlawless)
        {
            arena.FlawlessVictories++;
            AddTrophy(rewards, CurrencyType.ArenaPoints, 1, "ArenaPvP.ExtraTrophy.Flawless");
        }

        S.ArenaPvPMatchmakingService?.SubmitResultAsync(tournamentId, IsComplete, isFlawless,
            run.EnemyPlayerCharacter?.PlayerId, run.EnemyPlayerCharacter?.CharacterId).WrapErrors();
    }
}
