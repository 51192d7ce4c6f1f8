using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The board the player digs in.</summary>
public sealed class MiniGameEventDiggingModel
{
    /// <summary>From 0.</summary>
    [JsonProperty("CL")] public int CurrentLevel { get; set; }

    [JsonProperty("CB")] public DiggingBoard? CurrentBoard { get; set; }
}

/// <summary>Tiles row by row, the top row first.</summary>
public sealed class DiggingBoard
{
    public List<DiggingTileData> Tiles { get; set; } = [];

    public int Width { get; set; }

    public int Height { get; set; }

    /// <summary>The level the board was made for.</summary>
    public int Level { get; set; }
}

/// <summary>One tile and what lies under it.</summary>
public sealed class DiggingTileData
{
    public enum TileType
    {
        Sand = 0,
        MineralVein = 1,
        Gate = 2,
        BombExplosion = 3,
        BombAdjacent = 4,
    }

    [JsonProperty("X")] public bool HasBeenDigged { get; set; }

    [JsonProperty("T")] public TileType Type { get; set; }

    /// <summary>Digs a vein still takes; -1 for everything else.</summary>
    [JsonProperty("V")] public int MineralVeinStrength { get; set; }

    /// <summary>Which quarter of the gate this is; -1 for everything else.</summary>
    [JsonProperty("G")] public int GateIndex { get; set; }
}
