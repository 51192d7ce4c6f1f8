using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The player's progress in the current cycle of a mini-game event.</summary>
public sealed class MiniGameEventModel
{
    /// <summary>-1 between cycles.</summary>
    [JsonProperty("I"), AlwaysWrite] public int Id { get; set; } = -1;

    /// <summary>How often the mini-game was played in this cycle.</summary>
    [JsonProperty("A")] public int NumberActionsDone { get; set; }

    [JsonProperty("T")] public MiniGameEventTasksModel TasksModel { get; set; } = new();

    [JsonProperty("M")] public MiniGameEventMilestonesModel MilestonesModel { get; set; } = new();

    [JsonProperty("S")] public MiniGameEventShopModel ShopModel { get; set; } = new();

    [JsonProperty("W")] public MiniGameEventWheelModel WheelModel { get; set; } = new();

    [JsonProperty("DD")] public MiniGameEventDiggingModel DiggingModel { get; set; } = new();

    [JsonProperty("BG")] public MiniGameEventBingoModel BingoModel { get; set; } = new();

    [JsonProperty("O")] public long LastTimeOpened { get; set; }

    /// <summary>The last day of the cycle that counted as a login.</summary>
    [JsonProperty("L")] public int LastLoginIntervalIndex { get; set; }

    /// <summary>The running cycle; null between cycles, and until it is looked up after loading.</summary>
    [JsonIgnore] public MiniGameEventData? MiniGameEventData { get; set; }
}
