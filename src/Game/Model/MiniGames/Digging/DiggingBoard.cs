using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>Tiles row by row, the top row first.</summary>
public sealed class DiggingBoard
{
    private const int GateTiles = 4;

    public List<DiggingTileData> Tiles { get; set; } = [];

    public int Width { get; set; }

    public int Height { get; set; }

    /// <summary>The level the board was made for.</summary>
    public int Level { get; set; }

    /// <summary>All four quarters of the way down lie open.</summary>
    [JsonIgnore] public bool IsWholeGateRevealed =>
        Tiles.Count(static tile => tile is { Type: DiggingTileData.TileType.Gate, HasBeenDigged: true }) == GateTiles;

    public int GetIndex(int x, int y) => x + y * Width;

    public int GetIndex(DiggingTileData tile) => Tiles.IndexOf(tile);

    public (int X, int Y) GetCoordinates(int index) => (index % Width, index / Width);

    /// <summary>Null beyond the edges.</summary>
    public DiggingTileData? GetTile(int x, int y) => x >= 0 && x < Width && y >= 0 && y < Height ? Tiles[GetIndex(x, y)] : null;
}

/// <summary>One tile and what lies under it.</summary>
public sealed class DiggingTileData
{
    private const int None = -1;

    public enum TileType
    {
        Sand = 0,
        MineralVein = 1,
        Gate = 2,

        /// <summary>Never saved: sand that a bomb has blown open.</summary>
        BombExplosion = 3,

        /// <summary>Never saved: a neighbour of a bomb.</summary>
        BombAdjacent = 4,
    }

    [JsonProperty("X")] public bool HasBeenDigged { get; set; }

    [JsonProperty("T")] public TileType Type { get; set; }

    /// <summary>Digs a vein still takes; -1 for everything else.</summary>
    [JsonProperty("V")] public int MineralVeinStrength { get; set; }

    /// <summary>Which quarter of the gate this is, row by row from 0; -1 for everything else.</summary>
    [JsonProperty("G")] public int GateIndex { get; set; }

    public static DiggingTileData Create(TileType type, int mineralVeinValue = None, int gateIndex = None) => new()
    {
        Type = type,
        MineralVeinStrength = type == TileType.MineralVein ? mineralVeinValue : None,
        GateIndex = type == TileType.Gate ? gateIndex : None,
    };

    /// <summary>A vein takes several strokes, everything else one.</summary>
    public void Dig()
    {
        if (Type == TileType.MineralVein && --MineralVeinStrength > 0)
            return;

        HasBeenDigged = true;
    }
}
