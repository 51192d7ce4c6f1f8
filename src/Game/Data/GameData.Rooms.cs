namespace Drovane.Data;

public sealed partial class GameData
{
    public LevelData? GetLevelInBucket(int world, string bucket) =>
        Levels.Find(row => row.WorldId == world && row.LevelBucket == bucket);

    public List<LevelData> GetLevelsInBucket(int world, string bucket) =>
        Levels.FindAll(row => row.WorldId == world && row.LevelBucket == bucket);

    public List<LevelData> GetAllWorldLevelsInBucket(string bucket) => Levels.FindAll(row => row.LevelBucket == bucket);

    public List<LevelData> GetLevelsInTowerBucket(string towerBucket) => Levels.FindAll(row => row.TowerBucket == towerBucket);

    public List<LevelData> GetLevelsInSpeedRunBucket(int world, string bucket) =>
        Levels.FindAll(row => row.WorldId == world && row.SpeedRunBucket == bucket);

    /// <summary>How many rooms a run through this world has.</summary>
    public int GetRoomNumber(int worldId) => RoomConfigurations.Count(row => row.WorldId == worldId);

    /// <summary>A room of a world's run. In an endless run the rooms behind the last one are the same again, but for the first.</summary>
    public RoomConfigurationData? GetRoomData(int worldId, int roomNumber, bool isEndless)
    {
        if (isEndless && GetRoomNumber(worldId) is not 1 and var count && roomNumber >= count)
            roomNumber = (roomNumber - count) % (count - 1) + 1;
        return RoomConfigurations.Find(row => row.WorldId == worldId && row.RoomNumber == roomNumber);
    }

    public RandomEncounterData? GetRandomEncounter(string? id) => RandomEncounters.Find(row => row.Id == id);

    public LiveEventData? GetLiveEventForWorldId(int worldId) => LiveEvents.Find(row => row.WorldId == worldId);
}
