using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using static Drovane.Model.Run.EndCoreGameCommand;

namespace Drovane.Model.Run;

/// <summary>Settles the run's result before the end screen shows it: counters, scores and trophies. Once.</summary>
public sealed partial class PrepareEndCoreGameCommand(Result gameResult) : IModelCommand
{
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
            return played.RecordBestHeroesCharacterScore(hero, S.LeagueService?.GetPlayedLeague()?.GetPlayerScoreForCoreGameRun() ?? 0);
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
            rewards.AddReward(new RewardItemModel(nameof(CurrencyType.DamageChip), -1, run.DamageCountdownEventModel.DamageChips), combineSameRewards: true);
        if (ArenaPvpHelpers.IsArenaPvpEvent(row) && !IsAbandoned && run.ArenaPvpTournamentId is { } tournament)
            SettleArena(player, run, tournament, rewards);
        return false;
    }

    private static void AddTrophy(RewardListModel rewards, CurrencyType trophy, int amount, string tooltip) => rewards.AddReward(
        new RewardItemModel(trophy.ToString(), -1, amount) { TooltipTextToAppend = S.Localization?.GetText(tooltip) }, combineSameRewards: false);
}
