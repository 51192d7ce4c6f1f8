using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.LiveOps;

namespace Drovane.GameTests.Model.LiveOps;

/// <summary>The pass from its first token to the next season.</summary>
public sealed class SeasonTests : IDisposable
{
    private readonly Calendar _calendar = new();

    public SeasonTests()
    {
        _calendar.Config("SeasonalPass.NumberDailyTasks", 2);
        _calendar.Config("SeasonalPass.NumberDailyTasksExclusive", 0);
        _calendar.Config("SeasonalPass.NumberSeasonTasks", 1);
        AddTasks("PassDaily", "Sweep", "Dust", "Cook", "Wash", "Iron", "Ring");
        AddTasks("PassSeason", "S1", "S2", "S3", "S4");
        AddSeason(1, Calendar.Midnight);
        AddSeason(2, "2026-02-01T00:00:00Z");
        Pass.UpdateSeason();
    }

    private SeasonalPassModel Pass => _calendar.Model.SeasonalPassModel;

    public void Dispose() => _calendar.Dispose();

    [Theory]
    [InlineData(0, 0, 100, 0)]
    [InlineData(150, 100, 200, 1)]
    [InlineData(200, 200, 200, 2)]
    public void Tokens_reach_tiers(int tokens, int last, int next, int waiting)
    {
        _calendar.Give(CurrencyType.SeasonalPassToken, tokens);
        Assert.Equal(((last, next), waiting), (Pass.GetNextTokenGoal(), Pass.GetPassRewardsNumberToCollect()));
    }

    [Fact]
    public void A_season_stays_until_all_is_collected()
    {
        _calendar.Give(CurrencyType.SeasonalPassToken, 100);
        _calendar.Wait(40 * 24);
        Pass.UpdateSeason();
        Assert.Equal(1, Pass.Season);

        Calendar.Succeeds(new CollectSeasonalPassRewardCommand(100, 1, SeasonalPassTrackType.Free, 0, isAutoCollectAtEndSeason: false));
        _calendar.Refuses(new CollectSeasonalPassRewardCommand(100, 1, SeasonalPassTrackType.Free, 0, isAutoCollectAtEndSeason: false));
        _calendar.Refuses(new CollectSeasonalPassRewardCommand(100, 1, SeasonalPassTrackType.Super, 0, isAutoCollectAtEndSeason: false));
        Pass.UpdateSeason();
        Assert.Equal((2, 0, 10), (Pass.Season, Pass.Tokens, _calendar.Coins));
        Assert.Empty(Pass.FreeRewardsCollected);
    }

    [Fact]
    public void Every_device_draws_the_same_tasks_and_each_day_others()
    {
        var (first, today) = (Pass.DailyTasks.ToList(), Pass.DailyTaskStartTime);
        Pass.InitDailyTasks();
        Assert.Equal(first, Pass.DailyTasks);
        Calendar.Succeeds(new SeasonalPassTaskRerollCommand(0));
        Assert.DoesNotContain(first[0], Pass.DailyTasks);
        Assert.Equal(2, Pass.DailyTasks.Distinct().Count());

        _calendar.Wait(24);
        Pass.UpdateSeason();
        Assert.Equal(today + 86_400_000, Pass.DailyTaskStartTime);
    }

    [Fact]
    public void A_finished_task_waits_for_the_player()
    {
        var task = Pass.DailyTasks[0];
        _calendar.Model.BlackboardModel.IncreaseCounter(task, 1);
        _calendar.Model.AchievementManagerModel.UpdateAchievementsActive(_calendar.Model);
        _calendar.Wait(3 * 24);
        Pass.UpdateSeason();
        Assert.Equal(task, Pass.DailyTasks[0]);

        Calendar.Succeeds(new CollectAchievementCommand(task, storeInLastGachaResult: false));
        Assert.Equal(30, Pass.Tokens);
        var yesterday = Pass.DailyTaskStartTime;
        Pass.UpdateSeason();
        Assert.Equal(yesterday + 3 * 86_400_000L, Pass.DailyTaskStartTime);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(8, 2)]
    [InlineData(15, 3)]
    [InlineData(29, 4)]
    public void Season_tasks_open_week_by_week(int days, int open)
    {
        _calendar.Wait(days * 24);
        _calendar.Restart();
        Pass.UpdateSeason();
        Assert.Equal(["S1", "S2", "S3", "S4"], Pass.SeasonTasks.Concat(Pass.SeasonTasksLocked));
        Assert.Equal(open, Pass.SeasonTasks.Count);
    }

    [Fact]
    public void Skips_get_dearer()
    {
        _calendar.Config("BattlePass.AdvanceTier.Price", "100;300");
        _calendar.Give(CurrencyType.SeasonalPassToken, 50);
        Calendar.Succeeds(new SeasonalPassAdvanceTierCommand());
        Calendar.Succeeds(new SeasonalPassAdvanceTierCommand());
        Assert.Equal((250, 600), (Pass.Tokens, _calendar.Gems));
    }

    [Theory]
    [InlineData(false, false, 250, 0)]
    [InlineData(true, false, 250, 0)]
    [InlineData(true, false, 400, 20)]
    [InlineData(true, true, 900, 30)]
    public void Surplus_tokens_are_worth_something(bool isPaid, bool isSuper, int tokens, int bonus)
    {
        if (isPaid)
            Calendar.Succeeds(new BuySeasonalPassCommand(isSuper));
        _calendar.Give(CurrencyType.SeasonalPassToken, tokens);
        if (bonus == 0)
            _calendar.Refuses(new SeasonalPassCollectBonusRewardCommand());
        else
            Calendar.Succeeds(new SeasonalPassCollectBonusRewardCommand());
        Assert.Equal(bonus, _calendar.Model.CurrencyInventory.GetAmount(CurrencyType.KeyWood));
    }

    [Theory]
    [InlineData(new[] { false }, 5, 10)]
    [InlineData(new[] { true }, 12, 25)]
    [InlineData(new[] { false, true }, 12, 22)]
    public void Lines_can_be_bought_one_after_the_other(bool[] purchases, int tokens, int spent)
    {
        foreach (var isSuper in purchases)
            Calendar.Succeeds(new BuySeasonalPassCommand(isSuper));
        Assert.Equal((tokens, spent), (Pass.Tokens, (int)_calendar.Model.Spent));
        Assert.Equal(purchases[^1] ? SeasonalPassPaidState.PaidSuper : SeasonalPassPaidState.PaidNormal, Pass.GetSeasonalPassPaidState());
    }

    private void AddTasks(string type, params string[] ids) => _calendar.Data.Achievements.AddRange(ids.Select(id => new AchievementData
    {
        Id = id, Type = type, BlackBoard = id, Comparison = ">=", Value = 1, LockedBy = "Manual", RecordStartValue = true,
            GachaBox = "SeasonalPassToken:30",
    }));

    private void AddSeason(int season, string start)
    {
        _calendar.Data.SeasonalPass.Add(new()
        {
            Season = season, StartTime = start, Duration = "31d", DailyTasks = ["Sweep", "Dust", "Cook", "Wash", "Iron", "Ring"],
            SeasonTasks1 = ["S1"], SeasonTasks2 = ["S2"], SeasonTasks3 = ["S3"], SeasonTasks4 = ["S4"],
            SeasonTasksToUnlock = 1, SeasonTasksDurationBeforeNextBatch = "7d", Price = 10, SuperPrice = 25, SuperPriceDiscounted = 12,
            PaidPointsBonus = 5, SuperPointsBonus = 7, BonusRewardStep = 100, BonusRewardAmount = 10, BonusRewardMax = 30,
            BonusRewardCurrency = CurrencyType.KeyWood, BonusRewardSuperCurrency = CurrencyType.KeyWood,
        });
        _calendar.Data.SeasonalPassRewards.AddRange([new() { Season = season, Tokens = 100, FreeReward = "Soft:10" },
            new() { Season = season, Tokens = 200, FreeReward = "Soft:20" }]);
    }
}
