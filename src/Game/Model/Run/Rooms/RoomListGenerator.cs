using Drovane.Data;

namespace Drovane.Model.Run;

/// <summary>Draws the rooms of a run. The same seed draws the same rooms.</summary>
/// <param name="liveEvent">The event being played.</param>
/// <param name="currentRoomNumber">How far the run has come, which changes the rooms of the dark castle.</param>
/// <param name="seed">Decides everything that is drawn.</param>
internal sealed class RoomListGenerator(LiveEventData? liveEvent, int currentRoomNumber, int seed)
{
    public const string TestTowerWorldLevels = "TestTowerWorldLevels";

    private const int TowerModeChangeWorldAfterEachNumberOfRooms = 11;
    private const int LastFixedRoomOfDarkCastle = 10;

    private readonly SeededRandom _random = new(unchecked((uint)seed));
    private readonly LevelBuckets _buckets = new();
    private readonly int _world = S.PlayerModel.PlayedWorld;
    private int _overrideWorld = LevelBuckets.AnyWorld;

    /// <summary>The world whose layouts come next, in runs that change worlds.</summary>
    public int ForcedWorld { get; set; } = liveEvent is { WorldId: PlayerModel.SpeedRunWorldId }
        ? liveEvent.SpeedRunWorldId
        : LevelBuckets.AnyWorld;

    /// <summary>Adds the layouts of all rooms from the given one on.</summary>
    public void AddRooms(List<string> rooms, int firstRoom)
    {
        _overrideWorld = FindOverrideWorld();
        FillBuckets();
        var count = S.GameData.GetRoomNumber(_world);
        for (var number = firstRoom; number < count; number++)
        {
            if (GetRoom(number) is not { } room)
            {
                S.Log.Error($"GenerateRoomList: cannot find roomData for worldId {_world} and room {number}");
                continue;
            }

            var worlds = _buckets.GetWorlds(room.LevelBucket);
            if (ForcedWorld != LevelBuckets.AnyWorld && worlds.Count > 0 && !worlds.Contains(ForcedWorld))
                ForcedWorld = worlds[_random.Next(worlds.Count)];

            if (_buckets.GetLevelFromBucket(room.LevelBucket, ForcedWorld) is not { } level)
            {
                S.Log.Error($"Missing LevelData for level bucket {room.LevelBucket} in WorldId={room.WorldId}");
                continue;
            }

            rooms.Add(level.Id);
            ChangeWorld(number, level, room);
        }
    }

    /// <summary>Changes places front to back.</summary>
    public static void Shuffle<T>(List<T> ts, SeededRandom random)
    {
        for (var i = 0; i < ts.Count - 1; i++)
        {
            var other = random.Next(i, ts.Count);
            (ts[i], ts[other]) = (ts[other], ts[i]);
        }
    }

    // A castle has a set of rooms for each floor; the dark castle begins them anew once its own are played.
    private int FindOverrideWorld()
    {
        if (!S.PlayerModel.IsElementalTower)
            return LevelBuckets.AnyWorld;
        if (_world == ElementalTowersModel.DarkCastleWorldId && currentRoomNumber > LastFixedRoomOfDarkCastle)
            return _world + currentRoomNumber - 1;
        return S.PlayerModel.ElementalTowersModel.GetCurrentTowerFloor() is not 0 and var floor ? _world + floor : LevelBuckets.AnyWorld;
    }

    private RoomConfigurationData? GetRoom(int number) => S.GameData.GetRoomData(_overrideWorld, _world, number);

    private void FillBuckets()
    {
        foreach (var row in S.GameData.RoomConfigurations)
        {
            if (row.WorldId != _world || GetRoom(row.RoomNumber)?.LevelBucket is not { Length: > 0 } bucket || _buckets.Contains(bucket))
                continue;

            var levels = GetLevels(bucket);
            Shuffle(levels, _random);
            _buckets.Add(bucket, levels);
        }
    }

    private List<LevelData> GetLevels(string bucket)
    {
        var player = S.PlayerModel;
        var levels = player.IsSpeedRunModePlayed
            && liveEvent is not null ? S.GameData.GetLevelsInSpeedRunBucket(liveEvent.SpeedRunWorldId, bucket)
            : player.IsTowerModePlayed || liveEvent is { TowerRoomBuckets: true } ? S.GameData.GetLevelsInTowerBucket(bucket)
            : S.GameData.GetLevelsInBucket(_world, bucket);
        if (GetTestedWorld(TestTowerWorldLevels) is { } tested)
            levels.RemoveAll(level => !level.Id.StartsWith($"World_{tested}", StringComparison.Ordinal)
                && !level.Id.StartsWith($"World_Tower_{tested}", StringComparison.Ordinal));
        return levels;
    }

    // A few rooms in one world, then another: in the tower and in endless events.
    private void ChangeWorld(int number, LevelData level, RoomConfigurationData room)
    {
        var isEndless = liveEvent is { Endless: true };
        if (!S.PlayerModel.IsTowerModePlayed && !isEndless)
            return;

        ForcedWorld = level.WorldId;
        var period = isEndless && liveEvent!.EndlessChangeWorld > 0
            ? liveEvent.EndlessChangeWorld
            : TowerModeChangeWorldAfterEachNumberOfRooms;
        var worlds = _buckets.GetWorlds((GetRoom(number + 1) ?? room).LevelBucket);
        if (number % period != period - 1 || worlds.Count == 0)
            return;

        var drawn = _random.Next(worlds.Count);
        ForcedWorld = worlds[drawn] == ForcedWorld ? worlds[(drawn + 1) % worlds.Count] : worlds[drawn];
    }

    /// <summary>The world whose layouts a tester wants to see.</summary>
    public static int? GetTestedWorld(string preference) =>
        Maybe.EnvironmentConfigurationManager is { ActiveConfiguration.DebugMenu: true }
            && Maybe.PlayerPrefs?.GetInt(preference, 0) is >= 1 and var world
            ? world
            : null;
}
