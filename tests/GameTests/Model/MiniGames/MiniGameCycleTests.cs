/*
 * Checks the life of a mini game event over its cycle: start, tasks, milestones, shop, and the
 * change to the next event. Tests move the clock with Calendar.Wait and then call UpdateMiniGames,
 * which is what starts, keeps or replaces an event and counts the day. Progress is made on the
 * models directly, while collecting and buying go through commands that either succeed or are
 * refused. The game and the stall are separate events with their own progress, though their rows
 * name the same tasks, milestones and shop. Restart reloads the player, so models have to be
 * fetched again after it.
 */
using Drovane.Data;
using Drovane.GameTests.Model.LiveOps;
using Drovane.Model;
using Drovane.Model.MiniGames;

namespace Drovane.GameTests.Model.MiniGames;

/// <summary>Two weeks with a game each, paid with dice and then with spoons, and a stall beside the first.</summary>
public sealed class MiniGameCycleTests : IDisposable
{
    /// <summary>
    /// In hours, the unit that Calendar.Wait takes here.
    /// </summary>
    private const double Week = 7 * 24;

    private readonly Calendar _calendar = new();

    public MiniGameCycleTests()
    {
        Add(1, CurrencyType.BoardGameDice, MiniGameType.Board, "2026-01-01T00:00:00Z");
        Add(2, CurrencyType.Shovel, MiniGameType.Digging, "2026-01-08T00:00:00Z");
        Add(3, CurrencyType.CarnivalKey, MiniGameType.KeepsakeCarnival, "2026-01-01T00:00:00Z");
        AddTask(MiniGameEventTaskTypes.DailyLogin, [9], [1]);
        // Three tiers: targets 5, 10 and 20 pay 1, 2 and 3 tickets.
        AddTask(MiniGameEventTaskTypes.SpendEnergy, [5, 10, 20], [1, 2, 3]);
        _calendar.Data.MiniGameEventMilestoneRewards.AddRange([new() { Id = "M", Target = 3, Reward = "Soft:100" },
            new() { Id = "M", Target = 5, Reward = "Soft:200" }]);
        _calendar.Data.MiniGameEventShopItems.Add(new() { Id = "S", Index = 1, Offer = ["BoardGameDice:2", "Soft:10"], MaxBuy = 2,
            PriceHard = 400 });
        // Has to come after the rows above, as it starts the events that the tests expect to find
        // running.
        Offers.UpdateMiniGames();
    }

    private Drovane.Model.LiveOps.LiveOpsModel Offers => _calendar.Model.LiveOpsModel;

    /// <summary>
    /// Looked up on each use, so it stays right after a restart; a local copy would not.
    /// </summary>
    private MiniGameEventModel Game => Offers.MiniGameEventModel!;

    public void Dispose() => _calendar.Dispose();

    [Theory]
    [InlineData("nothing", 2, false)]
    [InlineData("a ticket", 1, false)]
    [InlineData("a task", 1, true)]
    [InlineData("a milestone", 1, false)]
    [InlineData("a prize of the wheel", 1, false)]
    [InlineData("a throw", 1, false)]
    [InlineData("a full row", 1, false)]
    [InlineData("a milestone of the stall", 2, true)]
    public void A_game_stays_until_all_is_collected(string left, int next, bool stallStays)
    {
        // Given in all cases to show that a leftover key does not hold the stall, unlike a
        // leftover die, which holds the game.
        _calendar.Give(CurrencyType.CarnivalKey, 1);
        // Recorded without payment. The count tells the cycles apart afterwards: 1 if the old one
        // is still there, 0 if a new one began.
        Game.ShopModel.Buy(_calendar.Data.MiniGameEventShopItems[0]);
        if (left == "a ticket")
            _calendar.Give(CurrencyType.BoardGameDice, 1);
        else if (left == "a task")
            Offers.AddTaskProgress(MiniGameEventTaskTypes.SpendEnergy, 5);
        else if (left == "a milestone")
            Game.MilestonesModel.AddProgress(3);
        else if (left == "a milestone of the stall")
            Offers.GamifiedGachaEventModel!.MilestonesModel.AddProgress(3);
        else if (left == "a prize of the wheel")
            Game.WheelModel.LastLuckyWheelReward = "Soft:1";
        else if (left == "a full row")
            Game.BingoModel.ArmedLineIndices.Add(0);
        else if (left == "a throw")
            _calendar.Model.BoardGameModel!.IsPlayerMoving = true;

        _calendar.Wait(Week);
        Offers.UpdateMiniGames();
        // A game that is held back keeps id 1 and reports its cycle as finished; event 2 has just
        // begun and does not.
        Assert.Equal((next, next == 1), (Game.Id, Game.IsCycleFinished()));
        Assert.Equal(next == 1 ? 1 : 0, Game.ShopModel.BoughtTimes.Count);
        Assert.Equal(stallStays, Offers.GamifiedGachaEventModel!.IsActive);
    }

    [Fact]
    public void Tickets_are_for_one_cycle_only()
    {
        // Shovels belong to the second game but are given during the first, and must be gone when
        // theirs starts.
        _calendar.Give(CurrencyType.Shovel, 4);
        _calendar.Wait(Week);
        Offers.UpdateMiniGames();
        Assert.Equal(0, Game.GetNumberTimesCanPlayMiniGame());
    }

    [Fact]
    public void Each_day_of_the_cycle_counts_once()
    {
        var login = Game.TasksModel.GetTask(MiniGameEventTaskTypes.DailyLogin)!;
        // Each pair is hours to wait and days counted. 60 hours cross at least two midnights yet
        // add one, because a day counts when the game is updated on it, not when it passes.
        foreach (var (hours, days) in new[] { (0, 1), (6, 1), (24, 2), (60, 3), (2, 3) })
        {
            _calendar.Wait(hours);
            Offers.UpdateMiniGames();
            Assert.Equal(days, login.Progress);
        }
    }

    [Fact]
    public void Days_count_again_after_a_clock_that_was_ahead()
    {
        var login = Game.TasksModel.GetTask(MiniGameEventTaskTypes.DailyLogin)!;
        // Four days ahead counts as the second day, and going back adds nothing. The day after
        // must count again although it lies before the latest day seen.
        foreach (var (hours, days) in new[] { (96, 2), (-96, 2), (24, 3) })
        {
            _calendar.Wait(hours);
            Offers.UpdateMiniGames();
            Assert.Equal(days, login.Progress);
        }
    }

    [Theory]
    [InlineData(MiniGameEventModelType.MiniGame, 1)]
    [InlineData(MiniGameEventModelType.GamifiedGacha, 1)]
    [InlineData(MiniGameEventModelType.MiniGame, 9)]
    public void A_clock_that_is_set_back_finds_a_game_as_it_was_left(MiniGameEventModelType kind, int weeks)
    {
        var game = Offers.GetMiniGameEvent(kind)!;
        var (id, offer) = (game.Id, _calendar.Data.MiniGameEventShopItems[0]);
        for (var play = 0; play < 4; play++)
            game.CountPlay();
        game.ShopModel.Buy(offer);
        game.DiggingModel.CurrentLevel = 2;
        // Four plays reach the milestone at 3 but not the one at 5, which is left for the end.
        Calendar.Succeeds(new CollectMiniGameMilestoneCommand(kind, 3));

        _calendar.Wait(weeks * Week);
        Offers.UpdateMiniGames();
        // Makes sure the event really was replaced; otherwise the return below would prove
        // nothing.
        Assert.NotEqual(id, game.Id);
        // Restarting while the later event is current means that the state of the earlier one has
        // to be part of the save.
        _calendar.Restart();
        _calendar.Wait(-weeks * Week);
        Offers.UpdateMiniGames();

        game = Offers.GetMiniGameEvent(kind)!;
        Assert.Equal((id, 4, 4, 1),
            (game.Id, game.NumberActionsDone, game.MilestonesModel.Progress, game.ShopModel.GetNumberBought(offer)));
        Assert.Equal((1, 2), (game.TasksModel.GetTask(MiniGameEventTaskTypes.DailyLogin)!.Progress, game.DiggingModel.CurrentLevel));
        // What was collected must be remembered too, or setting the clock back would pay the
        // milestone twice. The fifth play then reaches the next one.
        _calendar.Refuses(new CollectMiniGameMilestoneCommand(kind, 3));
        game.CountPlay();
        Calendar.Succeeds(new CollectMiniGameMilestoneCommand(kind, 5));
    }

    [Fact]
    public void Progress_beyond_a_tier_counts_for_the_next()
    {
        Offers.AddTaskProgress(MiniGameEventTaskTypes.SpendEnergy, 13);
        // The events have no such task, so this must be ignored and not create one.
        Offers.AddTaskProgress(MiniGameEventTaskTypes.SpendGems, 99);
        _calendar.Restart();
        Offers.UpdateMiniGames();
        var task = Game.TasksModel.GetTask(MiniGameEventTaskTypes.SpendEnergy)!;
        // Progress stops at the first target, 5, and the other 8 wait. Collecting releases them:
        // 13 passes the second target of 10 but not the third of 20, so two claims succeed and pay
        // 1 + 2 tickets.
        Assert.Equal((5, 8), (task.Progress, task.ExcessProgress));
        Calendar.Succeeds(new CollectMiniGameEventTaskCommand(task));
        Calendar.Succeeds(new CollectMiniGameEventTaskCommand(task));
        _calendar.Refuses(new CollectMiniGameEventTaskCommand(task));
        Assert.Equal((13, 2, 3), (task.Progress, task.CurrentTier, Game.GetNumberTimesCanPlayMiniGame()));

        // 13 + 13 passes 20, so the last tier can be claimed and nothing remains after it.
        Offers.AddTaskProgress(MiniGameEventTaskTypes.SpendEnergy, 13);
        Calendar.Succeeds(new CollectMiniGameEventTaskCommand(task));
        Assert.True(task is { IsAtMaxTier: true, CanClaimReward: false });
        Assert.Null(Game.TasksModel.GetTask(MiniGameEventTaskTypes.SpendGems));
    }

    [Fact]
    public void Milestones_pay_once()
    {
        for (var play = 0; play < 4; play++)
            Game.CountPlay();
        Calendar.Succeeds(new CollectMiniGameMilestoneCommand(MiniGameEventModelType.MiniGame, 3));
        // Refused as already paid; the next is refused because 4 plays fall short of 5, and the
        // last because plays of the game do not count for the stall.
        _calendar.Refuses(new CollectMiniGameMilestoneCommand(MiniGameEventModelType.MiniGame, 3));
        _calendar.Refuses(new CollectMiniGameMilestoneCommand(MiniGameEventModelType.MiniGame, 5));
        _calendar.Refuses(new CollectMiniGameMilestoneCommand(MiniGameEventModelType.GamifiedGacha, 3));
        Assert.Equal(100, _calendar.Coins);
    }

    [Fact]
    public void An_offer_is_sold_as_often_as_it_says_and_not_on_credit()
    {
        var buy = new BuyMiniGameEventOfferCommand("S", 1, MiniGameEventModelType.MiniGame);
        Calendar.Succeeds(buy);
        Calendar.Succeeds(buy);
        // Two purchases give 2 × 2 dice and 2 × 10 coins, and take 800 of the 1000 gems.
        Assert.Equal((4, 20, 200), (Game.GetNumberTimesCanPlayMiniGame(), _calendar.Coins, _calendar.Gems));
        _calendar.Refuses(buy);
        // Clears the purchase limit, so the refusal after it is due to the 200 gems left against a
        // price of 400.
        Game.ShopModel.Reset();
        _calendar.Refuses(buy);
    }

    [Fact]
    public void An_offer_of_last_week_takes_no_gems_for_tickets_that_nobody_needs()
    {
        // The player has more than 60 gems and has bought none, so what refuses it is the bingo
        // ticket in a week that is played with dice.
        _calendar.Data.MiniGameEventShopItems.Add(new() { Id = "Last", Index = 1, Offer = ["BingoTicket:5"], MaxBuy = 1, PriceHard = 60 });
        _calendar.Refuses(new BuyMiniGameEventOfferCommand("Last", 1, MiniGameEventModelType.MiniGame));
    }

    [Fact]
    public void It_opens_by_itself_when_it_is_new_and_later_when_something_waits()
    {
        Assert.True(Game.ShouldOpenAuto());
        Calendar.Succeeds(new OpenMiniGameEventCommand());
        _calendar.Wait(5);
        Assert.False(Game.ShouldOpenAuto());
        Game.MilestonesModel.AddProgress(3);
        Assert.True(Game.ShouldOpenAuto());
        Calendar.Succeeds(new OpenMiniGameEventCommand());
        _calendar.Wait(3.9);
        // The milestone still waits, but 3.9 hours after the last opening are too few; the 5 hours
        // above were enough.
        Assert.False(Game.ShouldOpenAuto());
    }

    [Fact]
    public void An_ad_calls_the_player_only_as_long_as_its_task_pays()
    {
        _calendar.Data.Mediation.Add(new() { Placement = "MiniGameEventTask", Cap = 3, Pace = 60 });
        // Index 0 is the dice game, so the order of the Add calls in the constructor matters here.
        _calendar.Data.MiniGameEvents[0].TaskTypes.Add(MiniGameEventTaskTypes.Ad);
        AddTask(MiniGameEventTaskTypes.Ad, [1], [1]);
        var task = Game.TasksModel.GetTask(MiniGameEventTaskTypes.Ad)!;
        // The notifier counts the ad before any progress, since an ad can be watched right away.
        // With one tier the task is finished after a single claim, and the notifier falls to 0
        // though the placement allows 3.
        Assert.Equal(1, Game.TasksModel.GetNotifierCount());

        task.AddProgress(1);
        Calendar.Succeeds(new CollectMiniGameEventTaskCommand(task));
        Assert.Equal(0, Game.TasksModel.GetNotifierCount());
    }

    /// <summary>
    /// The stall is marked as gacha by its game type, which lets it run in the same week as the
    /// dice game.
    /// </summary>
    private void Add(int id, CurrencyType ticket, MiniGameType game, string start) => _calendar.Data.MiniGameEvents.Add(new()
    {
        Id = id,
        StartDate = start,
        Duration = "7d",
        Currency = ticket,
        MiniGame = game,
        GamifiedGacha = game == MiniGameType.KeepsakeCarnival,
        TaskTypes = [MiniGameEventTaskTypes.DailyLogin, MiniGameEventTaskTypes.SpendEnergy],
        TaskId = "T",
        MilestonesId = "M",
        ShopId = "S",
    });

    /// <summary>
    /// A task is made of two rows with the same id and type, one for targets and one for rewards;
    /// position n in both lists is tier n, so they need the same length.
    /// </summary>
    private void AddTask(MiniGameEventTaskTypes type, List<int> targets, List<int> rewards) => _calendar.Data.MiniGameEventTasks.AddRange(
    [
        new() { Id = "T", Type = type, DataType = DataTypes.Target, Data = targets },
        new() { Id = "T", Type = type, DataType = DataTypes.Reward, Data = rewards },
    ]);
}
