namespace Drovane.Model.Run;

public sealed partial class EndCoreGameCommand
{
    private void AdvanceMode(PlayerModel player, CoreGameModel run)
    {
        if (player.IsTowerModePlayed)
            AdvanceTower(player);
        if (player.IsArenaPvPModePlayed && GameResult != Result.Abandon && IsLeagueOpen("ArenaPvP"))
            player.ArenaPvPModel.CountDailyRun();
        if (player.IsElementalTower)
            AdvanceCastle(player, run);
        if (run.TrialCoreGameModel is { } trial && GameResult == Result.Complete
            && player.TrialsModel.GetTrialDifficultyState(trial.WorldId, trial.TrialDifficulty) == TrialDifficultyState.Unlocked)
            player.TrialsModel.SetCompletedAndAllowClaimRewards(trial.WorldId, trial.TrialDifficulty);
    }

    private void AdvanceTower(PlayerModel player)
    {
        S.PlayerPrefs?.DeleteKey(RoomListGenerator.TestTowerWorldLevels);
        if (!IsLeagueOpen("EoC"))
            return;

        var tower = player.EndlessTowerModel;
        if (GameResult == Result.Complete)
        {
            tower.IsLastTowerFloorCompleted |= tower.TowerFloor == tower.MaxTowerFloor
                && player.GetWorldCompletedLevels(PlayerModel.TowerModeWorldId) >= S.GameData.GetRoomNumber(PlayerModel.TowerModeWorldId);
            S.Log.Info($"Tower floor {tower.TowerFloor + 1} has been completed with {tower.NumberOfTriesInCurrentFloor} attempts, "
                + $"and CumulativeTimeInRun={TimeSpan.FromMilliseconds(tower.TimeInRun):g}");
            tower.IncrementTowerFloor();
        }
        else
            tower.NumberOfTriesInCurrentFloor++;

        if (GameResult != Result.Abandon)
            tower.CountDailyRun();
    }

    private void AdvanceCastle(PlayerModel player, CoreGameModel run)
    {
        var tower = player.ElementalTowersModel.GetOrCreateTowerModel(player.PlayedWorld);
        tower.RingsReceivedInInstance += run.CoreGameRewards?.GetAmountForItemId(nameof(CurrencyType.Ring)) ?? 0;
        if (GameResult != Result.Complete)
        {
            RunLogs.CastleFloor($"CR1-{GameResult}-{tower.CurrentTeamMemberIndex}/{player.TeamSelectiomModel.GetCurrentTeam()?.Count}");
            tower.ResetCurrentRun();
            return;
        }

        if (run.ETowerFloorRewards is { } rewards)
        {
            player.AddRewards(rewards, canOverflowSoftLimit: false, "etower_end_floor", $"{tower.CurrentFloor}");
            rewards.Reset();
        }

        tower.FloorCompleted(ElementalTowersModel.GetCurrentTowerData());
    }

    private static bool IsLeagueOpen(string league) => S.LeagueService?.GetLeague(league) is { TournamentTimeLeft: >= 0 };
}
