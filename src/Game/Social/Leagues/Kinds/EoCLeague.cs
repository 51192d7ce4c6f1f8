using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.Social;

/// <summary>The endless tower's league. A score packs floor, room and time; with each cycle the climb begins anew.</summary>
public sealed class EoCLeague(string id) : League(id)
{
    public const string LeagueId = "EoC";
    public const long TimeBucket = 1_000_000_000;

    private const int Floor = 1000;
    private const int World = PlayerModel.TowerModeWorldId;

    public override bool IsUnlocked => FeatureSwitch.IsUnlocked("EoC");

    public override string LeagueName => Texts.Get("Worlds.1000.Name");

    public override int NumberCyclesInactiveBeforeReset => 8;

    public override string IconName => "WorldIcon1000";

    public override int WorldId => World;

    public override bool IsCurrentlyPlayed => S.PlayerModel.IsTowerModePlayed;

    private static EndlessTowerModel Tower => S.PlayerModel.EndlessTowerModel;

    private static int NumberRoomsPerFloor => Math.Max(1, S.GameData.GetRoomNumber(World));

    private static int CompletedRooms
    {
        get => S.PlayerModel.GetWorldCompletedLevels(World);
        set => S.PlayerModel.BlackboardModel.SetCounter(PlayerModel.GetBlackboardCompletedLevelCounterName(World), value);
    }

    private static int Progress => GetTowerScore(Tower.TowerFloor, CompletedRooms);

    public static int GetStartingFloor() => 1;

    public static long ComputeCompositeScore(int floorRoomScore, long timeInRun) =>
        floorRoomScore == 0 ? 0 : floorRoomScore * TimeBucket + (TimeBucket - 1) - Math.Min(timeInRun, TimeBucket - 1);

    /// <summary>Floors count from 0 here.</summary>
    public static int GetTowerScore(int floor, int roomNumber) => floor * Floor + roomNumber;

    /// <summary>On the floor where the player is.</summary>
    public static int GetTowerScore(int roomNumber) => Tower.TowerFloor < Tower.MaxTowerFloor
        ? GetTowerScore(Tower.TowerFloor, roomNumber)
        : GetTowerScore(Tower.MaxTowerFloor, Math.Min(roomNumber, NumberRoomsPerFloor - 1));

    public static long GetTimeInRun(long score, long floor, long roomNumber) =>
        score < TimeBucket ? 0 : (floor * Floor + roomNumber) * TimeBucket - score + (TimeBucket - 1);

    /// <summary>As players read it: floors count from 1.</summary>
    public static (long Floor, long Room) GetFloorAndRoom(long score) => (
        Math.Min(WithoutTime(score) / Floor, Math.Max(0, Tower.MaxTowerFloor)) + 1,
        Math.Min(WithoutTime(score) % Floor, NumberRoomsPerFloor - 1));

    public static void ResetLeague()
    {
        Tower.TowerFloor = 0;
        Tower.IsLastTowerFloorCompleted = false;
        Tower.NumberOfTriesInCurrentFloor = 0;
        CompletedRooms = 0;
        S.PlayerModel.CharactersModel.ResetAllTowerWounded();
    }

    public override string GetFormattedScore(long score, bool totalScore)
    {
        var (floor, room) = GetFloorAndRoom(score);
        return Texts.Get("Popup.League.Eoc.Tower{Floor}{Room}", floor, room);
    }

    public override int GetPlayerPower() => S.PlayerModel.Power;

    public override long GetPlayerScoreForCoreGameRun() => S.PlayerModel.CoreGameModel is { } run
        ? ComputeCompositeScore(GetTowerScore(Math.Clamp(run.CurrentRoomNumber - 1, 0, NumberRoomsPerFloor - 1)), Tower.TimeInRun)
        : 0;

    public override int GetScoreForPastScore() => Tower.TowerFloor + 1;

    public override IEnumerable<long> GetResidentLadder() => ResidentLadders.OfTower();

    public override void OnCycleResolved()
    {
        base.OnCycleResolved();
        ResetLeague();
    }

    public override void NewCycleStarted()
    {
        base.NewCycleStarted();
        ResetLeague();
    }

    public override async Task ShowPopupWhenCycleEndedAsync()
    {
        if (!IsUnlocked || S.PlayerModel.IsTowerLocked() || (CurrentCycleData ?? NextCycleData) is not { } cycle
            || Screens is not { } screens)
            return;

        if (cycle.Divisions > 1)
            await screens.ShowDivisionAsync(this, PreviousDivision, cycle);
        if (cycle.ModifierType != "")
            await screens.ShowTowerModifiersAsync(cycle);
    }

    public override void ReactWhenLeagueLocked()
    {
        if (!IsUnlocked && S.PlayerModel.PlayedWorld == World)
            S.ModelCommandManager.Execute(new SelectWorldCommand(S.PlayerModel.GetLastStoryWorldUnlockedId()));
    }

    /// <summary>A player who is in the tournament and yet at the tower's foot gets back what his score proves.</summary>
    public override async Task FixResetBugIfNeededAsync()
    {
        if (Progress != 0 || !HasStartedLeagueMode)
            return;

        ReportError("Tower Reset Bug");
        if (await RetryAsync(LoadTournamentRankingAsync) != BackendResult.Success || Progress != 0)
            return;

        var (floor, room) = Math.DivRem((int)WithoutTime(CurrentPlayerScore), Floor);
        var isFloorDone = room == NumberRoomsPerFloor;
        Tower.TowerFloor = isFloorDone ? floor + 1 : floor;
        CompletedRooms = isFloorDone || room == 0 ? 0 : room + 1;
    }

    public override void CheckPlayerShouldBeInTournamentError()
    {
        if (!HasStartedLeagueMode && Progress > (GetLeagueModel is null ? 0 : CompletedRooms))
            ReportError("Player Should Be In Tournament Error");
    }

    public override bool CanOpenEndOfCyclePopups(string viewName, string? currentTab) =>
        (viewName, currentTab) is (ModesView, "EndlessTower");

    private static long WithoutTime(long score) => score < TimeBucket ? score : score / TimeBucket;
}
