using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;
using Newtonsoft.Json;
using static Drovane.Model.Run.EndCoreGameCommand;

namespace Drovane.Model.Run;

/// <summary>Settles the run's result before the end screen shows it: counters, scores and trophies. Once.</summary>
public sealed class PrepareEndCoreGameCommand(Result gameResult) : IModelCommand
{
    private const int TrophiesForSurviving = 1;
    private const int TrophiesForDefeating = 2;

    public Result GameResult { get; } = gameResult;

    private bool IsComplete => GameResult == Result.Complete;

    private bool IsAbandoned => GameResult == Result.Abandon;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { IsPrepareEndCoreGameCommandSent: false } run)
            return ModelCommandErrorType.Ok;

        run.RoomToRoomState.BankCollectables();
        var rewards = run.CoreGameRewards ??= new RewardListModel();
        if (!IsComplete)
            rewards.RemoveRewardsOfType(CurrencyType.Gambit);
        new RunCounters(player, run).Count(GameResult);

        var hasNewBest = false;
        var paysFullTime = false;
        if (player.LiveEventsModel is { PlayedEventData: { } row, PlayedLiveEventModel: { } played })
        {
            hasNewBest = !IsAbandoned && RecordHeroScore(run, row, played);
            paysFullTime = SettleEvent(player, run, row, played, rewards);
            AddTimeRewards(run, row, rewards, paysFullTime);
        }

        if (player.IsTowerModePlayed && !IsComplete && S.LeagueService?.GetLeague("EoC") is { TournamentTimeLeft: >= 0 })
            player.CharactersModel.Get(player.CurrentCharacter)?.TowerWounded();
        player.AchievementManagerModel.UpdateAchievementsActive(player);
        run.IsPrepareEndCoreGameCommandSent = true;
        if (hasNewBest)
            player.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }

    // True when other players should hear of it.
    private static bool RecordHeroScore(CoreGameModel run, LiveEventData row, LiveEventModel played)
    {
        var hero = run.CharacterId ?? "";
        if (row.BestHeroesNumber != 0)
            return played.RecordBestHeroesCharacterScore(hero, new Social.DrovaneLiveEventLeague(row.Id).GetPlayerScoreForCoreGameRun());
        if (row.ElementalTypeRequired != ElementalTypes.None)
            played.RecordCharacterScore(hero, Math.Max(0, run.CurrentRoomNumber - 1));
        return false;
    }

    // True when the run pays for its full time though it was shorter.
    private bool SettleEvent(PlayerModel player, CoreGameModel run, LiveEventData row, LiveEventModel played, RewardListModel rewards)
    {
        if (row.Category == "Titan")
            return SettleTitan(player, run, row, played, rewards);
        if (row.Category == DamageCountdownEventModel.Category && !IsAbandoned && run.DamageCountdownEventModel.DamageChips > 0)
            rewards.AddReward(new RewardItemModel(nameof(CurrencyType.DamageChip), -1, run.DamageCountdownEventModel.DamageChips),
                combineSameRewards: true);
        if (ArenaPvpHelpers.IsArenaPvpEvent(row) && !IsAbandoned && run.ArenaPvpTournamentId is { } tournament)
            SettleArena(player, run, tournament, rewards);
        return false;
    }

    private static void AddTrophy(RewardListModel rewards, CurrencyType trophy, int amount, string tooltip) => rewards.AddReward(
        new RewardItemModel(trophy.ToString(), -1, amount) { TooltipTextToAppend = Maybe.Localization?.GetText(tooltip) },
            combineSameRewards: false);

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
        S.Log.Info($"[ArenaPvP] Flawless={isFlawless} victory={IsComplete} | "
            + $"time={run.WorldTotalTime}s (limit {timeLimit}ms, ok={isFast}) | "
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

    // Some events pay for every second the hero has held out.

    private static void AddTimeRewards(CoreGameModel run, LiveEventData row, RewardListModel rewards, bool paysFullTime)
    {
        if ((GetRates(row) ?? GetRates(S.GameData.GetLiveEvent(row.Parent))) is not { } text)
            return;

        var most = S.GameData.GetConfig("RewardPerSec.MaxSeconds", 120);
        var seconds = paysFullTime ? most : (int)Math.Min(run.TimeInRun / 1000, most);
        if (ReadRate(text) is not var (playerXp, soft))
            return;

        rewards.AddReward(new RewardItemModel(nameof(CurrencyType.Soft), -1, seconds * soft), combineSameRewards: true);
        rewards.AddReward(new RewardItemModel(PlayerModel.PlayerXpId, -1, seconds * playerXp), combineSameRewards: true);
    }

    private static string? GetRates(LiveEventData? row) =>
        row?.GameRules.Contains(CoreGameRule.RewardPerSec) == true && row.GameRuleParameter != "" ? row.GameRuleParameter : null;

    // By the furthest story world: [[experience, coins], …].
    private static (int PlayerXp, int Soft)? ReadRate(string text)
    {
        try
        {
            var rates = JsonSerialization.DeserializeObject<List<List<int>>>(text) ?? [];
            if (rates.Count == 0)
                return null;

            var world = S.PlayerModel.GetLastStoryWorldUnlockedId();
            if (world > 0)
                return rates[Math.Min(world, rates.Count) - 1] is [var playerXp, var soft] ? (playerXp, soft) : null;
        }
        catch (JsonException)
        {
            // Reported below, with the same way out.
        }

        S.Log.Error("Live Event RewardPerSec has a big issue");
        return (1, 1);
    }

    // Titans belong to guilds: everybody's trophies fill one chest.

    private bool SettleTitan(PlayerModel player, CoreGameModel run, LiveEventData row, LiveEventModel played, RewardListModel rewards)
    {
        player.BlackboardModel.IncreaseCounter("PlayTitan", 1);
        player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.PlayTitan);
        var isDefeated = false;
        if (IsComplete && row.MaxTimeInRun != "")
        {
            isDefeated = run.TimeInRun < ModelTimeHelpers.GetDurationInMilliseconds(row.MaxTimeInRun) && !run.EventEnded;
            run.TitanPointsExtra = isDefeated ? TrophiesForDefeating : TrophiesForSurviving;
            AddTrophy(rewards, CurrencyType.TitanPoints, run.TitanPointsExtra,
                isDefeated ? "Titan.ExtraTrophy.Defeat" : "Titan.ExtraTrophy.Survive");
        }

        var hero = run.BorrowedCharacter is { } borrowed ? LiveEventModel.GetBorrowCharacterId(borrowed) : run.CharacterId ?? "";
        played.RecordTitanCharacterScore(hero, IsAbandoned ? 0 : run.TitanTrophies + run.TitanPointsExtra, run.CharacterSkin);
        if (!IsAbandoned)
        {
            SaveTitanScore(hero, run.CharacterSkin);
            player.BlackboardModel.SetCounterMax("MaxTitanLevel", run.EnemiesBossKilled + 1);
        }

        return isDefeated;
    }

    /// <summary>Adds the run's trophies to the event, to the one it belongs to, and to the guild's chest.</summary>
    public static void SaveTitanScore(string characterId, string? skin)
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { } run
            || player.LiveEventsModel is not { PlayedLiveEventModel: { LiveEventData: { } row } played } events)
            return;

        var score = run.TitanTrophies + run.TitanPointsExtra;
        var parent = events.Events.Get(row.Parent);
        foreach (var scored in new[] { parent, played })
        {
            if (scored is null)
                continue;

            scored.Score += score;
            scored.GuildMilestoneScore += score;
        }

        if (parent is null || S.GuildsService is not { PlayerGuild: { } guild } guilds)
            return;

        var end = parent.GetEndTime();
        parent.TitanEventScores[played.Id] = parent.TitanEventScores.GetValueOrDefault(played.Id) + score;
        var chest = guild.Metadata.GetOrCreateChest(parent.Id, parent.StartTime, end);
        chest.SetLocalPlayerScore(parent.Score);
        ReportAsync().WrapErrors();

        async Task ReportAsync()
        {
            // The lobby sends what the chest doesn't have.
            if (await guilds.SharedChestsManager.SetScoreAsync(guild, parent.Id, score, parent.StartTime, end, row.Id, characterId,
                skin) == Social.GuildSharedChestsManager.NoScore)
                chest.SetLocalPlayerScore(parent.Score - score);
        }
    }
}
