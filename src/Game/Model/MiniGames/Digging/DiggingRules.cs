using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;
using static Drovane.Model.MiniGames.DiggingTileData;

namespace Drovane.Model.MiniGames;

/// <summary>How boards are made and what a dig does. The player's digs and those without a screen follow the same rules.</summary>
public static class DiggingRules
{
    // Where a blast reaches, from the bomb itself.
    private static readonly (int X, int Y)[] BlastArea = [(0, 0), (0, -1), (-1, 0), (1, 0), (0, 1)];

    /// <summary>
    /// The board of the player's level. Where the way down lies open, that is the next one: past the end of the table the last level
    /// comes again and again.
    /// </summary>
    public static DiggingBoard GetBoard()
    {
        var digging = S.PlayerModel.LiveOpsModel.MiniGameEventModel!.DiggingModel;
        if (digging.CurrentBoard is { IsWholeGateRevealed: true } done && done.Level == digging.CurrentLevel)
            Succeeds(new MiniGameEventDiggingAdvanceLevelCommand(digging.CurrentLevel + 1));
        if (digging.CurrentBoard is { Tiles.Count: > 0 } board && board.Level == digging.CurrentLevel)
            return board;

        board = CreateBoard(S.GameData.GetDigMiniGameLevelData(digging.CurrentLevel) ?? new(), digging.CurrentLevel);
        S.ModelCommandManager.Execute(new MiniGameEventDiggingUpdateBoardCommand(board));
        return board;
    }

    /// <summary>Hides the way down and the veins. Veins that find no place are left out.</summary>
    public static DiggingBoard CreateBoard(DigMiniGameLevelData row, int level)
    {
        var board = new DiggingBoard { Level = level, Width = Math.Max(2, row.GridX), Height = Math.Max(2, row.GridY) };
        for (var i = 0; i < board.Width * board.Height; i++)
            board.Tiles.Add(DiggingTileData.Create(TileType.Sand));

        var free = Enumerable.Range(0, board.Tiles.Count).ToList();
        var (left, top) = (Rng.Range(0, board.Width - 1), Rng.Range(0, board.Height - 1));
        for (var quarter = 0; quarter < 4; quarter++)
        {
            var place = board.GetIndex(left + quarter % 2, top + quarter / 2);
            board.Tiles[place] = DiggingTileData.Create(TileType.Gate, gateIndex: quarter);
            free.Remove(place);
        }

        for (var veins = Math.Min(Rng.Range(row.VeinMin, row.VeinMax + 1), free.Count); veins > 0; veins--)
        {
            var place = Rng.Pick(free);
            board.Tiles[place] = DiggingTileData.Create(TileType.MineralVein, row.VeinStrength);
            free.Remove(place);
        }

        return board;
    }

    /// <summary>
    /// Digs for a shovel. Price, rewards and board are saved together, so that closing the game at any time neither loses nor doubles them.
    /// </summary>
    /// <param name="isSeen">Without a screen a bomb's own tile draws no reward, and the caller saves in the end.</param>
    /// <returns>Null without a shovel, and for a tile that is open.</returns>
    public static DiggingResult? Dig(DiggingBoard board, DiggingTileData tile, bool isSeen = true)
    {
        if (tile.HasBeenDigged || !Succeeds(new MiniGameEventDiggingUseShovelCommand()))
            return null;

        var reward = GetDiggingRewards(tile.Type, tile.MineralVeinStrength, isExplosion: false);
        List<DiggingTileData> blast = [];
        var rewards = new RewardListModel();
        if (reward.IsBomb)
            Detonate(board, tile, bombPays: isSeen, blast, rewards);
        else
        {
            tile.Dig();
            rewards.AddRewards(reward.RewardList, combineSameRewards: false);
        }

        if (rewards.HasRewards)
            Succeeds(new MiniGameEventDiggingGetRewardsCommand(rewards));
        S.ModelCommandManager.Execute(new MiniGameEventDiggingUpdateBoardCommand(board), updateUiBinders: isSeen, fastExecute: !isSeen);
        return new DiggingResult(tile, reward.RewardData?.Id, blast, rewards);
    }

    /// <summary>A vein pays with its last stroke only, and a blast finds no second bomb in the sand.</summary>
    public static DiggingReward GetDiggingRewards(TileType tileType, int mineralVeinStrength, bool isExplosion) => tileType switch
    {
        TileType.MineralVein when mineralVeinStrength != 1 => new(null, null, isExplosion),
        TileType.BombAdjacent => new(null, null, isExplosion),
        TileType.BombExplosion => GetWeightedRandomDiggingReward(TileType.Sand, isExplosion, DiggingReward.Bomb),
        _ => GetWeightedRandomDiggingReward(tileType, isExplosion),
    };

    private static void Detonate(DiggingBoard board, DiggingTileData bomb, bool bombPays, List<DiggingTileData> blast,
        RewardListModel rewards)
    {
        var (x, y) = board.GetCoordinates(board.GetIndex(bomb));
        foreach (var (right, down) in BlastArea)
        {
            if (board.GetTile(x + right, y + down) is not { HasBeenDigged: false } tile)
                continue;

            blast.Add(tile);
            if (tile != bomb || bombPays)
            {
                var type = tile.Type == TileType.Sand ? TileType.BombExplosion : tile.Type;
                rewards.AddRewards(GetDiggingRewards(type, tile.MineralVeinStrength, isExplosion: true).RewardList,
                    combineSameRewards: true);
            }

            tile.Dig();
        }
    }

    private static DiggingReward GetWeightedRandomDiggingReward(TileType type, bool isExplosion, string? excludeId = null)
    {
        var row = GetRandomReward(type.ToString(), excludeId);
        return new(row, S.PlayerModel.GachaModel.GetGachaRewards(row?.Reward), isExplosion);
    }

    private static DiggingMiniGameRewardData? GetRandomReward(string type, string? excludeId)
    {
        var rows = S.GameData.DiggingMiniGameRewardDatas.FindAll(row => row.Type == type && row.Id != excludeId);
        var roll = Rng.Range(0, rows.Sum(static row => row.Weight));
        foreach (var row in rows)
        {
            if (roll < row.Weight)
                return row;
            roll -= row.Weight;
        }

        return null;
    }

    // The board is updated after it, which saves and shows all of it together.
    private static bool Succeeds(IModelCommand command) =>
        S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) == ModelCommandErrorType.Ok;
}
