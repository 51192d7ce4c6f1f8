/*
 * Checks the digging game: how a board is laid out, what a stroke costs and pays, and how the
 * automatic digger picks tiles. DiggingRules.GetBoard gives the board of the current level, and
 * Dig takes a shovel, works on one tile and returns its reward, or null if nothing could be dug.
 * Opening the four tiles of the gate leads to the next level. AutoDig chooses a tile from what is
 * visible and repeats this until the shovels are gone. The constructor supplies one level and one
 * reward per tile type, so draws have a certain result.
 */
using Drovane.Data;
using Drovane.GameTests.Model.LiveOps;
using Drovane.Model;
using Drovane.Model.MiniGames;
using static Drovane.Model.MiniGames.DiggingTileData;

namespace Drovane.GameTests.Model.MiniGames;

public sealed class DiggingTests : IDisposable
{
    private readonly Calendar _calendar = new();

    public DiggingTests()
    {
        _calendar.Model.LiveOpsModel.MiniGameEventModel = new() { MiniGameEventData = new() { Currency = CurrencyType.Shovel } };
        AddLevel(5, 5, veins: 2, strength: 3);
        // This row has to stay first, as the bomb test turns it off through index 0.
        AddReward("Standard", TileType.Sand, "Soft:1", 1);
        AddReward("Premium", TileType.MineralVein, "Hard:100", 1);
        AddReward("GateCoins", TileType.Gate, "Soft:1000", 1);
    }

    private MiniGameEventModel Game => _calendar.Model.LiveOpsModel.MiniGameEventModel!;

    private int Shovels => _calendar.Model.CurrencyInventory.GetAmount(CurrencyType.Shovel);

    public void Dispose() => _calendar.Dispose();

    /// <summary>
    /// The gate takes four tiles. On 2 by 2 it leaves no room for veins, and a level asking for 1
    /// by 0 still has to become a board that can hold it.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 2, 2)]
    [InlineData(11, 6, 5, 5)]
    [InlineData(2, 2, 3, 0)]
    [InlineData(1, 0, 0, 0)]
    public void A_board_hides_one_way_down_and_its_veins(int width, int height, int veins, int expected)
    {
        // Places are random, so many boards are tried.
        for (var i = 0; i < 50; i++)
        {
            var board = DiggingRules.CreateBoard(new DigMiniGameLevelData
                { GridX = width, GridY = height, VeinMin = veins, VeinMax = veins, VeinStrength = 3 }, 0);
            Assert.Equal(board.Width * board.Height, board.Tiles.Count);
            Assert.Equal(expected, board.Tiles.Count(tile => tile is
                { Type: TileType.MineralVein, MineralVeinStrength: 3, GateIndex: -1 }));
            var corner = board.GetCoordinates(board.Tiles.FindIndex(tile => tile.GateIndex == 0));
            // Quarters run left to right and then down from the corner: 1 is to its right, 2 below
            // it and 3 diagonal.
            for (var quarter = 0; quarter < 4; quarter++)
                Assert.Equal(quarter, board.GetTile(corner.X + quarter % 2, corner.Y + quarter / 2)!.GateIndex);
        }
    }

    [Fact]
    public void A_vein_pays_with_its_last_stroke_and_nothing_is_dug_without_a_spoon()
    {
        var board = DiggingRules.GetBoard();
        var vein = board.Tiles.Find(tile => tile.Type == TileType.MineralVein)!;
        // Null without a shovel; the counts at the end show that this attempt is not counted as an
        // action.
        Assert.Null(DiggingRules.Dig(board, vein));

        _calendar.Give(CurrencyType.Shovel, 4);
        Assert.False(DiggingRules.Dig(board, vein)!.Rewards.HasRewards);
        Assert.False(DiggingRules.Dig(board, vein)!.Rewards.HasRewards);
        // The vein has strength 3, so two strokes pay nothing and the third gives Hard:100 on top
        // of the 1000 gems the player starts with.
        Assert.Equal("Premium", DiggingRules.Dig(board, vein)!.RewardId);
        Assert.Equal(1100, _calendar.Gems);

        // One shovel is left, so the refusal is due to the vein being dug out, and the shovel is
        // kept.
        Assert.Null(DiggingRules.Dig(board, vein));
        Assert.Equal((1, 3, 3), (Shovels, Game.NumberActionsDone, Game.MilestonesModel.Progress));
    }

    // In the corner: the bomb, a vein of two strokes beside it, sand below it.
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_bomb_digs_what_lies_beside_it(bool isSeen, int coins)
    {
        _calendar.Data.DiggingMiniGameRewardDatas[0].Weight = 0;
        AddReward("Bomb", TileType.Sand, "", 1);
        AddReward("Lucky", TileType.Sand, "Soft:1", 0);
        // Nine tiles row by row: 0 is the corner, 1 is right of it, 3 below it, and 4 touches it
        // only diagonally and must stay shut.
        var board = new DiggingBoard { Width = 3, Height = 3, Tiles = [.. Enumerable.Range(0, 9).Select(_ => Create(TileType.Sand))] };
        board.Tiles[1] = Create(TileType.MineralVein, mineralVeinValue: 2);
        _calendar.Give(CurrencyType.Shovel, 1);
        // The draw for the bomb finds only it; the draws of the blast leave it out.
        _calendar.Data.DiggingMiniGameRewardDatas.Add(new() { Id = "Blast", Type = nameof(TileType.Sand), Reward = "Soft:1", Weight = 1 });
        // Against a weight of 1 the bomb is missed about once in a billion draws, and the sum of
        // the weights still fits an int.
        _calendar.Data.DiggingMiniGameRewardDatas.Find(row => row.Id == "Bomb")!.Weight = 1_000_000_000;
        var before = _calendar.Coins;

        var result = DiggingRules.Dig(board, board.Tiles[0], isSeen)!;

        Assert.Equal([board.Tiles[0], board.Tiles[1], board.Tiles[3]], result.Blast);
        // The vein at 1 is hit but not opened: its strength falls from 2 to 1. Sand at 3 is opened
        // and pays one coin; a bomb that is seen brings one coin more.
        Assert.Equal([0, 3], board.Tiles.Index().Where(tile => tile.Item.HasBeenDigged).Select(tile => tile.Index));
        Assert.Equal(1, board.Tiles[1].MineralVeinStrength);
        Assert.Equal(before + coins, _calendar.Coins);
    }

    [Fact]
    public void Digs_survive_closing_the_game_and_a_whole_gate_leads_on()
    {
        AddLevel(6, 5, veins: 0, strength: 0);
        _calendar.Give(CurrencyType.Shovel, 5);
        for (var quarter = 3; quarter >= 0; quarter--)
        {
            // Fetched anew each time, because the restart replaces the model, and the board must
            // come back with the quarters already dug.
            var board = DiggingRules.GetBoard();
            Assert.NotNull(DiggingRules.Dig(board, board.Tiles.Find(tile => tile.GateIndex == quarter)!));
            _calendar.Restart();
            Game.MiniGameEventData = new() { Currency = CurrencyType.Shovel };
        }

        // Four quarters cost four of five shovels and pay 1000 each. The board that follows is the
        // second level, known by its width of 6.
        Assert.Equal((1, 4000), (Shovels, _calendar.Coins));
        Assert.Equal((1, 6), (DiggingRules.GetBoard().Level, DiggingRules.GetBoard().Width));
        Assert.Equal(1, Game.DiggingModel.CurrentLevel);
    }

    /// <summary>
    /// The picture is a 4 by 4 board with bars between the rows, so index 5 is row 1, column 1.
    /// Null means that nothing is left to dig.
    /// </summary>
    [Theory]
    [InlineData("....|....|....|....", 5, 10)]     // the middle first, away from what is open
    [InlineData("..v.|....|....|...v", 2, 2)]      // each vein until it breaks
    [InlineData("....|.#G.|.GG.|....", 6, 9)]      // the rest of a gate
    [InlineData("####|####|###.|####", 11, null)]
    [InlineData("####|####|####|####", null, null)]
    public void The_house_digs_where_something_is_to_be_found(string tiles, int? first, int? second)
    {
        var board = new DiggingBoard { Width = 4, Height = 4 };
        foreach (var tile in tiles.Replace("|", "", StringComparison.Ordinal))
            board.Tiles.Add(tile switch
            {
                'v' => Create(TileType.MineralVein, mineralVeinValue: 2),
                'G' => Create(TileType.Gate, gateIndex: 1),
                _ => Create(TileType.Sand),
            });
        // Dug tiles are put in by a second pass, since # stands for a piece of the gate if the
        // picture has a G and for sand otherwise.
        foreach (var (index, tile) in tiles.Replace("|", "", StringComparison.Ordinal).Index())
            if (tile == '#')
                board.Tiles[index] = new() { Type = tiles.Contains('G') ? TileType.Gate : TileType.Sand, HasBeenDigged = true };

        foreach (var expected in new[] { first, second })
        {
            var next = AutoDig.GetNextTileToDig(board);
            Assert.Equal(expected, next is null ? null : board.GetIndex(next));
            // Digs the tile itself, without shovel or reward, so the next choice sees the change.
            // A vein of strength 2 is still there after one stroke, which is why it is expected
            // twice.
            next?.Dig();
        }
    }

    [Fact]
    public void All_that_is_left_is_dug_through_as_many_levels_as_it_takes()
    {
        _calendar.Give(CurrencyType.Shovel, 60);
        var before = _calendar.Coins;
        var found = AutoDig.DigAutomatically(60);
        Assert.Equal((0, 60), (Shovels, Game.NumberActionsDone));
        // A full 5 by 5 board takes at most 29 strokes: 4 for the gate, 2 × 3 for the veins and 19
        // for sand. 60 must therefore lead on, past the one level that has a row.
        Assert.True(Game.DiggingModel.CurrentLevel > 0);
        Assert.Equal(_calendar.Coins - before, found.GetAmountForItemId("Soft"));
    }

    private void AddLevel(int width, int height, int veins, int strength) => _calendar.Data.DiggingMiniGameLevels.Add(
        new() { GridX = width, GridY = height, VeinMin = veins, VeinMax = veins, VeinStrength = strength });

    private void AddReward(string id, TileType type, string reward, int weight) =>
        _calendar.Data.DiggingMiniGameRewardDatas.Add(new() { Id = id, Type = type.ToString(), Reward = reward, Weight = weight });
}
