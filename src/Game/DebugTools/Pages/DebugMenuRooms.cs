using Drovane.Model.Run;
using Drovane.Run.Flow;
using Drovane.Screens.Run;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Moves a run to another room.</summary>
public static class DebugMenuRooms
{
    private const int BeyondTheLastRoom = 999;

    private static ILevelLoader Loader =>
        ServiceLocator.Get<ILevelLoader>() ?? throw new InvalidOperationException("No run is in progress.");

    private static int RoomCount => S.GameData.GetRoomNumber(Player.PlayedWorld);

    [DebugMenu("Core Game/Next Level", AutoClose = true)]
    public static Task NextLevel()
    {
        Loader.LevelCompleted();
        return GoOn();
    }

    [DebugMenu("Core Game/Complete World", AutoClose = true)]
    public static Task CompleteWorld() => GoTo(BeyondTheLastRoom);

    [DebugMenu("Core Game/Skip to Almost Last Level", AutoClose = true)]
    public static Task SkipLastBoss() => GoTo(Math.Max(RoomCount - 2, 0));

    [DebugMenu("Core Game/Complete World with Rewards", true, AutoClose = true)]
    [DebugMenu("Core Game/Complete World with Rewards (fast)", false, AutoClose = true)]
    public static async Task CompleteWorldWithRewards(bool showsEachRoom)
    {
        Execute(new CompleteRoomCommand());
        for (var left = RoomCount - CurrentRun.CurrentRoomNumber; left > 0; left--)
        {
            if (showsEachRoom)
                await GoOn();
            else
                Execute(new StartRoomCommand());
            Loader.LevelCompleted();
            SuppressPerkSelection();
        }

        CurrentRun.CurrentRoomRewards?.Reset();
        await GoOn();
    }

    [DebugMenu("Core Game/Endless/Skip 10 rooms", 10, AutoClose = true)]
    [DebugMenu("Core Game/Endless/Skip 20 rooms", 20, AutoClose = true)]
    [DebugMenu("Core Game/Endless/Skip 50 rooms", 50, AutoClose = true)]
    [DebugMenu("Core Game/Endless/Skip 100 rooms", 100, AutoClose = true)]
    [DebugMenu("Core Game/Endless/Skip 150 rooms", 150, AutoClose = true)]
    [DebugMenu("Core Game/Endless/Skip 200 rooms", 200, AutoClose = true)]
    public static Task SkipRooms(int amount) =>
        JumpToRoom(CurrentRun.CurrentRoomNumber is > 0 and var room ? room + amount : (amount + 1) / 2);

    [DebugMenu("Core Game/Endless/Jump to room", AutoClose = true)]
    [DebugMenu("Core Game/Skip to Room 11", 11, AutoClose = true)]
    public static async Task JumpToRoom(int roomNumber)
    {
        if (Player.CoreGameModel is not { } run || roomNumber < 1)
        {
            S.Log.Error(roomNumber < 1 ? $"JumpToRoom: invalid room number {roomNumber}." : "JumpToRoom: no run in progress.");
            return;
        }

        run.CurrentRoomNumber = Math.Min(run.CurrentRoomNumber, roomNumber - 1);
        Execute(new CompleteRoomCommand());
        for (var left = roomNumber - run.CurrentRoomNumber; left > 0 && HasAnotherRoom(run); left--)
        {
            Execute(new StartRoomCommand());
            Execute(new CompleteRoomCommand());
        }

        await GoOn();
    }

    [DebugMenu("Core Game/Select Level", AutoClose = true)]
    public static IEnumerable<DebugChoice> LevelList() => S.GameData.Levels.Select(row => new DebugChoice($"{row.WorldId}/{row.Id}", () =>
    {
        if (ServiceLocator.Get<ILevelLoader>() is { } loader)
            loader.ForceLoadLevel(row.Id).WrapErrors();
        else
            S.Log.Info("You must be in core game to use this feature");
    }));

    [DebugMenu("Test/Core Game/World Levels", "TestWorldLevels", AutoClose = true)]
    [DebugMenu("Test/Core Game/Tower World Levels", RoomListGenerator.TestTowerWorldLevels, AutoClose = true)]
    public static void TestWorldLevels(string preference, int worldId) => S.PlayerPrefs.SetInt(preference, worldId);

    [DebugMenu("Test/Core Game/Test Level", AutoClose = true)]
    public static void StartTestLevel() => TestLevel.Enter();

    private static Task GoOn() => Loader.GoToNextLevel(firstLevel: false);

    private static Task GoTo(int roomNumber)
    {
        CurrentRun.CurrentRoomNumber = roomNumber;
        return GoOn();
    }

    private static bool HasAnotherRoom(CoreGameModel run)
    {
        if (Player.LiveEventsModel.PlayedEventData is { Endless: true } endless && run.CurrentRoomNumber >= run.RoomList.Count)
            run.GenerateRoomList(null, endless, resetRoomList: false);
        return run.CurrentRoomNumber < run.RoomList.Count;
    }

    private static void SuppressPerkSelection()
    {
        CurrentRun.LevelModel.CanCollectRewardForLevels.Clear();
        CurrentRun.CanCollectStartPerk = false;
        IViewBase?[] choices =
        [
            S.ViewManager.Get<CoreGameLevelUpView>(), S.ViewManager.Get<CoreSelectStartPerkView>(),
            S.ViewManager.Get<CoreGameSelectEventStartingPerksView>(), S.ViewManager.Get<GambitSelectPerkView>(),
        ];
        foreach (var view in choices.Where(view => view is { IsOpen: true }))
            view!.Close();
    }
}
