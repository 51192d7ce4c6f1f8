/*
 * Checks the dice board that a mini game and a live event both play on. BoardGameRules throws,
 * moves and pays, while the BoardGameModel held by the player keeps position, visited squares and
 * spent currency. A throw takes a die and starts a walk, and Arrive ends the walk and pays the
 * square, so a throw without Arrive is one that was cut off. Many tests skip the die and place the
 * target with Land. The random source is static, so the constructor seeds it and Dispose puts the
 * shared one back.
 */
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;

namespace Drovane.GameTests.Model;

public sealed class BoardGameTests : IDisposable
{
    private const int Size = 8;

    private readonly TestPlayer _player = new();

    public BoardGameTests()
    {
        _player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        // This is the consolation for landing on an emptied square, told apart from the Soft:100
        // of a full one by its amount.
        _player.Config("BoardGame.EmptySquare.Reward", "Soft:1");
        _player.Model.BoardGameModel = new BoardGameModel();
        Rng.Source = new Random(1);
    }

    private BoardGameModel Board => _player.Model.BoardGameModel!;

    public void Dispose()
    {
        _player.Dispose();
        Rng.Source = Random.Shared;
    }

    /// <summary>
    /// 20 + 5 on 24 squares wraps to 1. 0 + 11 on 5 squares would still be 6 after one lap, off the
    /// board, and gives -1.
    /// </summary>
    [Theory]
    [InlineData(3, 6, 24, 9)]
    [InlineData(23, 1, 24, 0)]
    [InlineData(20, 5, 24, 1)]
    [InlineData(0, 11, 5, -1)]
    public void A_walk_passes_the_start_once_at_most(int from, int count, int size, int target) =>
        Assert.Equal(target, BoardGameModel.Advance(from, count, size));

    [Fact]
    public void Only_the_first_square_of_a_board_names_it()
    {
        // A board starts at a row with square 0 and takes the rows after it. The last row says A
        // but has square 1, so it belongs to B.
        AddRows(("A", 0), ("", 1), ("", 2), ("B", 0), ("A", 1));
        Assert.Equal([0, 1], BoardGameRules.GetRewards("B").Select(static row => row.SquareId));
        Assert.Equal(3, BoardGameRules.GetRewards("A").Count);
    }

    [Fact]
    public void Spent_energy_counts_for_all_dice_and_a_new_day_keeps_only_what_was_earned()
    {
        Board.InitCurrencySpendItems(CurrencyType.Energy, BoardGameModel.DefaultCurrencySpendLimits);
        Board.AddCurrencySpendToAllItems(20);
        // The 20 counts in full for each die and is capped at that die's limit, so the first two
        // are full at 5 and 15. Die 2 has not reached its limit and cannot be bought below.
        Assert.Equal([5, 15, 20, 20], Spent());
        Assert.Equal(ModelCommandErrorType.Ok, BuyDie(0));
        Assert.Equal(ModelCommandErrorType.Error, BuyDie(0));
        Assert.Equal(ModelCommandErrorType.Error, BuyDie(2));

        Board.SoftResetOfAllSpendItems();
        // Die 1 was full but not bought, so its 15 survives the new day; bought and half-filled
        // ones start from 0.
        Assert.Equal([0, 15, 0, 0], Spent());
        Assert.Equal(ModelCommandErrorType.Ok, BuyDie(1));
        // The die of yesterday is no reason to wait until tomorrow for the next.
        Assert.Equal([0, 0, 0, 0], Spent());
        Assert.False(Board.CurrencySpendItems[1].IsCurrencySpendDisabled);
        Assert.Equal(2, Owned(CurrencyType.BoardGameDice));

        IEnumerable<int> Spent() => Board.CurrencySpendItems.Select(static item => item.CurrencySpend);
    }

    [Fact]
    public void A_throw_without_a_die_changes_nothing()
    {
        var rules = NewRules(isMiniGame: true);
        Assert.Equal(ModelCommandErrorType.Error, rules.Throw("", CurrencyType.BoardGameDice, fast: false));
        // The die has to be taken before the walk begins, or a failed throw would leave the player
        // moving. The command is held to the same rule.
        Assert.False(Board.IsPlayerMoving);
        Assert.Equal(ModelCommandErrorType.Error, new LiveEventBoardGameRollDiceCommand(CurrencyType.BoardGameDice).Execute());
        Assert.False(Board.IsPlayerMoving);
    }

    [Fact]
    public void A_gold_die_shows_the_chosen_face()
    {
        _player.Model.AddItem(nameof(CurrencyType.BoardGameGoldDice), 1, -1);
        // Called just for the reward rows it adds; the command makes its own rules.
        NewRules(isMiniGame: false);
        (Board.BoardSize, Board.DiceRollResult) = (Size, 4);
        // The face is set before the throw and a gold die keeps it, so the walk goes from 0 to 4.
        new LiveEventBoardGameRollDiceCommand(CurrencyType.BoardGameGoldDice).Execute();
        Assert.Equal(4, Board.PlayerNewBoardPositionIndex);
        Assert.Equal(0, Owned(CurrencyType.BoardGameGoldDice));
    }

    [Fact]
    public void On_the_board_of_an_event_a_visited_square_has_something_else()
    {
        var rules = NewRules(isMiniGame: false);
        Land(rules, 3);
        // With immediate respawn the first visit pays Soft:100 and at once puts the second reward,
        // Hard:3, on the square.
        Assert.Equal((100, "Hard:3"), (Owned(CurrencyType.Soft), rules.GetReward(3)));
        Land(rules, 3);
        Assert.Equal(3, Owned(CurrencyType.Hard));
    }

    [Fact]
    public void In_the_corridor_squares_stay_empty_until_all_are_and_then_hold_better_things()
    {
        var rules = NewRules(isMiniGame: true);
        // Square 0 is the start and holds nothing, so seven visits empty the board. The second
        // landing on square 1 comes while others are still full and gets the consolation: 7 × 100
        // + 1 = 701.
        for (var square = 1; square < Size; square++)
        {
            Land(rules, square);
            if (square == 1)
                Land(rules, square);
        }

        // Seven squares and one consolation for the second visit.
        Assert.Equal(701, Owned(CurrencyType.Soft));
        Assert.Equal(["", "Hard:1", "Hard:2"], Enumerable.Range(0, 3).Select(rules.GetReward));
        Assert.Equal(1, Board.AllRewardsRespawnedCount);
    }

    [Fact]
    public void A_lap_brings_a_free_walk_to_the_next_full_square()
    {
        var rules = NewRules(isMiniGame: true);
        Land(rules, 2);
        Land(rules, 3);
        Board.PlayerBoardPositionIndex = Size - 1;
        // From 7, three steps pass the start and end on 2, which is already empty, as is 3. The
        // free walk therefore leads to 4, and is used up there.
        Board.BeginWalk(3);
        rules.Arrive(fast: true);

        Assert.True(rules.BeginBooster());
        Assert.Equal(4, Board.PlayerNewBoardPositionIndex);
        rules.Arrive(fast: true);
        Assert.False(rules.BeginBooster());
        Assert.True(Board.HasCollectedReward(4));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void All_dice_at_once_play_as_many_throws_and_finish_the_one_that_was_cut_off(bool eventHasTakenTheTable)
    {
        _player.Model.AddItem(nameof(CurrencyType.BoardGameDice), 20, -1);
        _player.Config("BoardGame.ConstantBoardSize", Size);
        var miniGame = _player.Model.LiveOpsModel.MiniGameEventModel!;
        miniGame.MiniGameEventData = new MiniGameEventData
            { Currency = CurrencyType.BoardGameDice, MiniGame = MiniGameType.Board, MiniGameRewardsId = "Board" };
        // Throw is not followed by Arrive, so one die is gone and its walk is left open.
        NewRules(isMiniGame: true).Throw("", CurrencyType.BoardGameDice, fast: true);
        Assert.True(miniGame.HasUnfinishedThrow);
        if (eventHasTakenTheTable)
            _player.Model.BoardGameModel = BoardGameModel.CreateForEvent(0);
        // Taken after the event may have replaced the board, so that the check below proves
        // PlayAll leaves the player's current board in place.
        var table = Board;

        // 25 is more than there is: the open throw and the 19 dice left make the 20 actions.
        var gains = BoardGameRules.PlayAll(miniGame, 25);

        Assert.Equal((0, 20), (Owned(CurrencyType.BoardGameDice), miniGame.NumberActionsDone));
        // The player started without Soft, so the reported gains must also contain what the
        // finished open throw paid.
        Assert.Equal(Owned(CurrencyType.Soft), gains.Rewards.Where(static reward => reward.Id == "Soft")
            .Sum(static reward => reward.Amount));
        Assert.Same(table, Board);
        Assert.False(miniGame.HasUnfinishedThrow);
    }

    [Fact]
    public void An_event_that_takes_the_table_pays_the_throw_that_it_cuts_off()
    {
        _player.Model.AddItem(nameof(CurrencyType.BoardGameDice), 1, -1);
        _player.Config("BoardGame.ConstantBoardSize", Size);
        _player.Model.LiveOpsModel.MiniGameEventModel!.MiniGameEventData = new()
            { MiniGame = MiniGameType.Board, MiniGameRewardsId = "Board" };
        _player.GameData.LiveEvents.Add(new() { Id = "Tour", Category = LiveEventModel.CategoryBoardGame });
        NewRules(isMiniGame: true).Throw("", CurrencyType.BoardGameDice, fast: true);

        new LiveEventModel { Id = "Tour" }.Init(0);

        // Squares 1 to 7 each pay Soft:100 on a first visit, so the amount does not depend on the
        // roll.
        Assert.Equal(100, Owned(CurrencyType.Soft));
        Assert.NotNull(Board.TimerModel);
    }

    private int Owned(CurrencyType currency) => _player.Model.CurrencyInventory.GetAmount(currency);

    private static ModelCommandErrorType BuyDie(int id) => new LiveEventBoardGameBuyDiceCommand(id, 1).Execute();

    /// <summary>
    /// Sets the target square without a throw and lets Arrive finish the move, so no die is needed.
    /// </summary>
    private void Land(BoardGameRules rules, int square)
    {
        (Board.BoardSize, Board.PlayerNewBoardPositionIndex) = (Size, square);
        rules.Arrive(fast: true);
    }

    /// <summary>
    /// Names just square 0, as the lookup of a board expects. For the mini game, squares refill
    /// once all are empty and passing the start gives a free walk; for an event, squares refill at
    /// once.
    /// </summary>
    private BoardGameRules NewRules(bool isMiniGame)
    {
        AddRows([.. Enumerable.Range(0, Size).Select(static square => (square == 0 ? "Board" : "", square))]);
        return new BoardGameRules(new BoardGameConfig("Event", "Board", "")
        {
            BoosterOnStartSquare = isMiniGame,
            RespawnClaimRewardImmediately = !isMiniGame,
        }, Size);
    }

    /// <summary>
    /// The second reward carries the square number as its amount, which shows in a test which
    /// square paid.
    /// </summary>
    private void AddRows(params (string Board, int Square)[] rows) => _player.GameData.BoardGameRewards.AddRange(rows.Select(static row =>
        new BoardGameRewardData { RewardsId = row.Board, SquareId = row.Square, RewardItem = "Soft:100",
            RewardItemCollected = $"Hard:{row.Square}" }));
}
