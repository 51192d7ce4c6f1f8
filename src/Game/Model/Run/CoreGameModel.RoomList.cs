using Drovane.Data;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    private const string TestWorldLevels = "TestWorldLevels";
    private const string DrawnLastTime = "Drawn_";
    private const int FreshDraws = 100;

    /// <summary>Draws the rooms to come.</summary>
    /// <param name="leagueData">The cycle of the league that the run counts for.</param>
    /// <param name="liveEventData">The event being played.</param>
    /// <param name="resetRoomList">False adds more rooms to an endless run, without another first room.</param>
    public void GenerateRoomList(LeagueCycleData? leagueData, LiveEventData? liveEventData, bool resetRoomList)
    {
        if (RoomListGenerator.GetTestedWorld(TestWorldLevels) is { } tested
            && GenerateRoomListWithAllWorldLevels(tested) is { Count: > 0 } all)
        {
            S.PlayerPrefs.DeleteKey(TestWorldLevels);
            RoomList = all;
            return;
        }

        var seed = GetRoomGenerationSeed(leagueData, liveEventData, CurrentRoomNumber);
        if (GauntletHelpers.IsGauntletEvent(liveEventData))
        {
            RoomList = GauntletHelpers.GenerateRoomList(liveEventData!, seed);
            return;
        }

        var generator = new RoomListGenerator(liveEventData, CurrentRoomNumber, seed);
        if (resetRoomList)
            RoomList = [];
        else if (liveEventData is { Endless: true, WorldId: not PlayerModel.SpeedRunWorldId })
            generator.ForcedWorld = LastForceWorldId;
        generator.AddRooms(RoomList, resetRoomList ? 0 : 1);
        LastForceWorldId = generator.ForcedWorld;
        if (resetRoomList && liveEventData is null && S.PlayerModel.IsStoryModePlayed)
            PreferFreshRooms(leagueData);
    }

    /// <summary>The rooms that a run would have, for one that is only reckoned.</summary>
    public static List<string> GetGeneratedRoomList(LeagueCycleData? leagueData, LiveEventData? liveEventData, bool resetRoomList,
        int currentRoomNumber)
    {
        var seed = GetRoomGenerationSeed(leagueData, liveEventData, currentRoomNumber);
        if (GauntletHelpers.IsGauntletEvent(liveEventData))
            return GauntletHelpers.GenerateRoomList(liveEventData!, seed);

        List<string> rooms = [];
        new RoomListGenerator(liveEventData, currentRoomNumber, seed).AddRooms(rooms, resetRoomList ? 0 : 1);
        return rooms;
    }

    /// <summary>Every layout of a world, one after the other.</summary>
    public static List<string> GenerateRoomListWithAllWorldLevels(int worldId) =>
        S.GameData.Levels.Where(level => level.WorldId == worldId).Select(level => level.Id).ToList();

    // Of many draws a wing takes the one that has the fewest layouts of the player's last run there.
    private void PreferFreshRooms(LeagueCycleData? leagueData)
    {
        var memory = S.PlayerModel.BlackboardModel;
        int CountKnown(List<string> rooms) => rooms.Distinct().Count(room => memory.IsToggleOn(DrawnLastTime + room));
        var known = CountKnown(RoomList);
        for (var draw = 0; draw < FreshDraws && known > 0; draw++)
        {
            var rooms = GetGeneratedRoomList(leagueData, null, resetRoomList: true, CurrentRoomNumber);
            if (CountKnown(rooms) is var count && count < known)
                (RoomList, known) = (rooms, count);
        }

        foreach (var layout in S.GameData.Levels.Where(layout => layout.WorldId == S.PlayerModel.PlayedWorld))
            memory.RemoveToggle(DrawnLastTime + layout.Id);
        foreach (var room in RoomList)
            memory.SetToggle(DrawnLastTime + room, true);
    }

    /// <summary>All who try the same floor or event alike meet the same rooms; elsewhere every run is different.</summary>
    public static int GetRoomGenerationSeed(LeagueCycleData? leagueData, LiveEventData? liveEventData, int currentRoomNumber)
    {
        var any = Rng.Seed();
        if (liveEventData is { Leaderboard: not "" })
        {
            if (S.PlayerModel.LiveEventsModel.Events.Get(liveEventData.Id) is not { } played)
                return any;

            return unchecked(liveEventData.WorldId == ElementalTowersModel.DarkCastleWorldId
                ? (int)played.StartTime + (int)new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeMilliseconds()
                : (int)played.StartTime + currentRoomNumber * 1234 + played.AttemptsLeftNumber * 65432 + played.RechargesLeft * 123456);
        }

        if (leagueData is not { Start: not "" })
            return any;

        var tower = S.PlayerModel.EndlessTowerModel;
        return unchecked(tower.NumberOfTriesInCurrentFloor * 123456 + tower.TowerFloor * 65432 + (int)StableHash.Of(leagueData.Start));
    }
}
