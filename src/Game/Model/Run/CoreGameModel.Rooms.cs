using Drovane.Model.Records;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    public enum CamoStatusRoom
    {
        Normal = 0,
        Safe = 1,

        /// <summary>The room after a safe one.</summary>
        AfterSafe = 2,
    }

    public List<string> RoomList { get; set; } = [];

    /// <summary>Place in the list of rooms, from 0.</summary>
    public int CurrentRoomNumber { get; set; }

    public string? CurrentRoomLevel { get; set; }

    /// <summary>Healing at the start is given once a room, even when the room is played again.</summary>
    public int LatestRoomStarted { get; set; }

    [JsonProperty("CEW")] public int CurrentEndlessWaveNumber { get; set; }

    /// <summary>The world whose rooms come next, in runs that change worlds.</summary>
    [JsonProperty("LFW")] public int LastForceWorldId { get; set; }

    /// <summary>Enemies drawn for this room by spawner, so that a restart meets the same ones.</summary>
    [JsonProperty("CRE")] public Dictionary<int, string> CurrentRandomSpawnedEnemy { get; set; } = [];

    /// <summary>Counters of things in this room that survive a restart.</summary>
    public BlackboardModel RoomState { get; set; } = new();

    [JsonProperty("CSR")] public CamoStatusRoom CamoStatus { get; set; }

    public bool IsHealingChestDestroyed { get; set; }

    /// <summary>0 for the normal difficulty.</summary>
    public int AlternateDifficultyLevel { get; set; }

    public int InfestedEggRoomCount { get; set; }

    public CoreGameLevelModel LevelModel { get; set; } = new();

    public ArenaLevelModel ArenaLevelModel { get; set; } = new();

    public int XpGainedInRun { get; set; }

    /// <summary>Enemies that perks have counted in this room.</summary>
    [JsonIgnore] public int EnemiesSpawnedInRoom { get; set; }

    /// <summary>Health that the room gave at its start.</summary>
    [JsonIgnore] public int StartRoomHealing { get; set; }
}
