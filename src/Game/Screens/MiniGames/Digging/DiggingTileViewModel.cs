using Drovane.Model.MiniGames;
using static Drovane.Model.MiniGames.DiggingTileData;

namespace Drovane.Screens.MiniGames;

/// <summary>A tile as the player has seen it so far. What was dug shows when the spoon has reached it.</summary>
public sealed class DiggingTileViewModel : ViewModelBase
{
    private const string Tile = "DiggingMinigame_Tile_";

    private static readonly string[] Quarters = ["TopLeft", "TopRight", "BottomLeft", "BottomRight"];

    // Most of the bed is bare earth.
    private static readonly string[] Growth = ["Sprout", "", "Tulip", "", "Pebble", "", "", "Daisy", "", "Sprout", ""];

    private readonly Action<DiggingTileViewModel> _dig;
    private readonly int _growth;
    private string _found = "";

    public DiggingTileViewModel(DiggingTileData tileData, int growth, Action<DiggingTileViewModel> dig)
    {
        TileData = tileData;
        _growth = growth;
        _dig = dig;
        Reveal();
    }

    public DiggingTileData TileData { get; }

    public bool HasBeenDug { get; private set; }

    public int MineralVeinStrength { get; private set; }

    public bool ShowMineralVeinNumber => TileData.Type == TileType.MineralVein && MineralVeinStrength > 0;

    public string BgName => Tile + (HasBeenDug, TileData.Type) switch
    {
        (false, TileType.MineralVein) => "MineralVein_0",
        (false, _) => "Ground_0",
        (true, TileType.Gate) => $"ExitGate_{Quarters[TileData.GateIndex]}_0",
        _ => "Empty_0",
    };

    /// <summary>What stands on the tile, or was found in it; empty for nothing.</summary>
    public string OnTop => HasBeenDug ? _found
        : TileData.Type == TileType.MineralVein ? "Digging/Boulder"
        : Growth[_growth % Growth.Length] is { Length: > 0 } plant ? "Digging/" + plant
        : "";

    public void Dig() => _dig(this);

    /// <summary>Shows the tile as it is now.</summary>
    /// <param name="found">What lies in the hole.</param>
    internal void Reveal(string found = "")
    {
        HasBeenDug = TileData.HasBeenDigged;
        MineralVeinStrength = TileData.MineralVeinStrength;
        _found = found;
    }
}
