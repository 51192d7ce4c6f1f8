using Drovane.Model.Rewards;
using static Drovane.Model.MiniGames.DiggingTileData;

namespace Drovane.Model.MiniGames;

/// <summary>Digs for the player, without a screen when a cycle is over.</summary>
public static class AutoDig
{
    /// <summary>
    /// Breaks every vein, finishes a way down of which a part lies open, and else digs away from what is open, the middle before the rim.
    /// Null when all lies open.
    /// </summary>
    public static DiggingTileData? GetNextTileToDig(DiggingBoard board)
    {
        var isGateFound = board.Tiles.Exists(static tile => tile is { Type: TileType.Gate, HasBeenDigged: true });
        return board.Tiles.Find(static tile => tile is { Type: TileType.MineralVein, HasBeenDigged: false })
            ?? (isGateFound ? board.Tiles.Find(static tile => tile is { Type: TileType.Gate, HasBeenDigged: false }) : null)
            ?? FindLoneliest(board, onRim: false)
            ?? FindLoneliest(board, onRim: true);
    }

    /// <summary>Digs so many times, through as many levels as that takes. The caller saves and shows that by a plain command.</summary>
    /// <returns>All that was found, which the player already has.</returns>
    public static RewardListModel DigAutomatically(int numberOfShovels)
    {
        var found = new RewardListModel();
        for (; numberOfShovels > 0; numberOfShovels--)
        {
            var board = DiggingRules.GetBoard();
            if (GetNextTileToDig(board) is not { } tile || DiggingRules.Dig(board, tile, isSeen: false) is not { } result)
                break;

            found.AddRewards(result.Rewards, combineSameRewards: true);
        }

        return found;
    }

    private static DiggingTileData? FindLoneliest(DiggingBoard board, bool onRim)
    {
        DiggingTileData? best = null;
        var fewest = int.MaxValue;
        for (var i = 0; i < board.Tiles.Count; i++)
        {
            var (x, y) = board.GetCoordinates(i);
            var isOnRim = x == 0 || y == 0 || x == board.Width - 1 || y == board.Height - 1;
            if (isOnRim == onRim && !board.Tiles[i].HasBeenDigged && CountAdjacentDugTiles(board, x, y) is var open && open < fewest)
                (best, fewest) = (board.Tiles[i], open);
        }

        return best;
    }

    private static int CountAdjacentDugTiles(DiggingBoard board, int x, int y) =>
        Open(board, x - 1, y) + Open(board, x + 1, y) + Open(board, x, y - 1) + Open(board, x, y + 1);

    private static int Open(DiggingBoard board, int x, int y) => board.GetTile(x, y) is { HasBeenDigged: true } ? 1 : 0;
}
