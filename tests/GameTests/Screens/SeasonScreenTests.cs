using Drovane.Model;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Progress;
using Drovane.Screens.Rewards;
using Drovane.Screens.Season;

namespace Drovane.GameTests.Screens;

public sealed class SeasonScreenTests
{
    private const string FirstDayOfSeason6 = "2027-04-01";

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 20)]
    public void Who_must_choose_is_offered_only_what_the_first_choice_allows(bool mustChoose, int atLeast)
    {
        using var game = InAlbum();
        Pass.ChosenHeroCurrencyType = CurrencyType.MagicItemGymPass;
        var choice = new SeasonalPassChooseHeroViewModel(1000, SeasonalPassTrackType.Paid, mustChoose, isPreview: false);
        Assert.Equal(CurrencyType.MagicItemGymPass, choice.Selected.CurrencyType);
        Assert.Equal(mustChoose, choice.ItemViewModels.All(static card => !card.IsLocked));
        Assert.InRange(choice.ItemViewModels.Count, atLeast, mustChoose ? 1 : 99);
    }

    [Fact]
    public void A_whole_season_is_lived_through_to_the_start_of_the_next()
    {
        using var game = InAlbum();
        Buy(game, "Super/Buy");
        game.Press("TasksTag");
        for (var day = 0; day < 91; day++)
        {
            Assert.Equal(6, Pass.Season);
            DoAllTasks();
            for (var left = Pass.GetTasksNumberToCollect(); left > 0; left--)
                game.Press("MainButton");
            Assert.True(Pass.HasCollectedAllTasks());
            game.World.Clock.UtcNow += TimeSpan.FromDays(1);
            game.Run(1.2);
        }

        Assert.True(Pass.IsSeasonFinished() && Pass.BonusRewardCanCollect);
        var before = Owned(CurrencyType.ShardCrowlord);
        SeeSeasonOut(game);
        Assert.Equal((7, 0, false), (Pass.Season, Pass.Tokens, Pass.Paid));
        Assert.Equal(before + 30, Owned(CurrencyType.ShardCrowlord));
        Assert.Equal(30000, Pass.PastSeasons[6].BonusRewardPaid);
        Assert.Equal(31, Pass.PastSeasons[6].PaidSuperRewardsCollected.Count);
        Assert.DoesNotContain(S.PlayerModel.BoostsModel.Items, boost => boost.Owner == SeasonalPassModel.BoostOwner);
    }

    [Fact]
    public void A_season_that_ended_while_the_game_was_shut_pays_once()
    {
        using var game = InAlbum();
        GiveTokens(2000);
        var before = Owned(CurrencyType.ShardCrowlord);
        for (var start = 0; start < 2; start++)
        {
            game.Restart(TimeSpan.FromDays(start == 0 ? 120 : 0));
            SeeSeasonOut(game);
            Assert.Equal((7, before + 10), (Pass.Season, Owned(CurrencyType.ShardCrowlord)));
        }
    }

    [Fact]
    public void An_album_with_nothing_left_gives_way_to_the_next_while_it_is_open()
    {
        using var game = InAlbum();
        game.Press("MainButton");
        CloseRewards(game);
        game.World.Clock.UtcNow += TimeSpan.FromDays(91);
        game.Until(() => TestGame.Texts.Contains("Bathing season"), "the next season");
        game.Press("MainButton");
        Assert.Equal([0], Pass.FreeRewardsCollected);
    }

    [Fact]
    public void A_boost_that_has_ended_with_its_season_is_not_shown_as_won()
    {
        using var game = InAlbum();
        Pass.Paid = true;
        game.World.Clock.UtcNow += TimeSpan.FromDays(91);
        game.Run(1);
        game.Press("Paid");
        game.Run(1);
        Assert.Equal((6, 0, false), (Pass.Season, Pass.PaidRewardsCollected.Single(), S.ViewManager.IsOpen<OpenRewardsView>()));
    }

    [Fact]
    public void The_question_about_a_pass_leaves_with_its_season()
    {
        using var game = new TestGame("World 8", today: "2027-06-30 23:58");
        S.ViewManager.Open<SeasonalPassView>(new SeasonalPassViewModel());
        game.WaitFor<SeasonalPassView>();
        if (!S.ViewManager.IsOpen<SeasonPassConfirmPurchaseView>())
            SeasonPassConfirmPurchaseView.Open();
        game.WaitFor<SeasonPassConfirmPurchaseView>();
        game.Press("Paid/Buy");
        var question = game.WaitFor<ConfirmPurchaseView>();
        var gems = Owned(CurrencyType.Hard);

        game.World.Clock.UtcNow = new DateTime(2027, 6, 30, 23, 59, 59, DateTimeKind.Utc);
        game.Run(3);
        if (question.IsOpen)
            question.OnButtonBuyClick();
        game.Run(1);
        Assert.Equal((gems, false), (Owned(CurrencyType.Hard), Pass.Paid));
    }

    [Fact]
    public void The_question_about_a_step_leaves_with_its_season()
    {
        using var game = InAlbum("2027-06-30 23:59:30");
        game.Press("Skip");
        var question = game.WaitFor<ConfirmPurchaseView>();
        game.Run(40);
        Assert.False(question.IsOpen);
    }

    [Fact]
    public void The_pass_costs_gems_and_the_upgrade_only_the_difference()
    {
        using var game = InAlbum();
        var gems = Owned(CurrencyType.Hard);
        Buy(game, "Paid/Buy");
        Assert.Equal((gems - 400, 100, false), (Owned(CurrencyType.Hard), Pass.Tokens, Pass.PaidSuper));
        Buy(game, "Super/Buy");
        Assert.Equal((gems - 1000, 400, true), (Owned(CurrencyType.Hard), Pass.Tokens, Pass.PaidSuper));
    }

    [Fact]
    public void Only_a_full_album_with_all_rows_fills_the_boosts()
    {
        using var game = InAlbum();
        Buy(game, "Super/Buy");
        Assert.All(new SeasonalPassPerksViewModel().ItemViewModels, static boost => Assert.InRange(boost.Share, 0f, 0.99f));
        GiveTokens(3000);
        foreach (var stamp in new SeasonalPassTrackViewModel().Waiting.Where(static stamp => !stamp.NeedsChoice).ToList())
            stamp.CollectReward(isSeasonEnd: true);
        Assert.All(new SeasonalPassPerksViewModel().ItemViewModels, static boost => Assert.Equal(1f, boost.Share));
    }

    [Theory]
    [InlineData(false, 2000, CurrencyType.None, false)]
    [InlineData(true, 1000, CurrencyType.None, false)]
    [InlineData(true, 2000, CurrencyType.ShardGorgon, false)]
    [InlineData(true, 2000, CurrencyType.ShardCoal, true)]
    public void A_hero_is_given_only_when_earned_and_as_first_chosen(bool paid, int tokens, CurrencyType chosen, bool given)
    {
        using var game = InAlbum();
        (Pass.Paid, Pass.ChosenHeroCurrencyType) = (paid, chosen);
        GiveTokens(tokens);
        var command = new CollectSeasonalPassHeroCommand(2000, 6, SeasonalPassTrackType.Paid, CurrencyType.ShardCoal, 15, false);
        Assert.Equal(given, S.ModelCommandManager.Execute(command) == ModelCommandErrorType.Ok);
        game.TakeErrors();
    }

    [Fact]
    public void The_purse_shows_the_stamps_of_a_task_and_of_a_skipped_tier()
    {
        using var game = InAlbum();
        GiveTokens(7);
        DoAllTasks();
        game.Press("TasksTag");
        game.Press("MainButton");
        game.Run(3);
        Assert.Contains("17", TestGame.Texts);

        game.Press("Skip");
        Confirm(game, () => Pass.Tokens == 117);
        game.Run(2);
        Assert.Contains("117", TestGame.Texts);
    }

    [Fact]
    public void A_tea_break_swaps_one_task()
    {
        using var game = InAlbum();
        game.Press("TasksTag");
        List<string> before = [.. Pass.DailyTasks];
        game.Press("Swap");
        game.Until(() => TestGame.Find("Drink up") is Button { Can: true }, "the end of the break", seconds: 60);
        game.Press("Drink up");
        game.Until(() => Pass.DailyTasks[0] != before[0], "another task", seconds: 60);
        Assert.Equal(before[1..], Pass.DailyTasks[1..]);
        game.Run(1);
        Assert.Contains(S.PlayerModel.AchievementManagerModel.GetAchievementData(Pass.DailyTasks[0])!.NameWithExtraData(), TestGame.Texts);
    }

    [Fact]
    public void Completed_tasks_are_announced_one_after_the_other()
    {
        using var game = InAlbum();
        DoAllTasks();
        var achievements = S.PlayerModel.AchievementManagerModel;
        var paidByItself = achievements.AchievementsJustCompleted.Count(achievements.IsAchievementCollected);
        var shown = new HashSet<object?>();
        var banners = SeasonalPassHelpers.ShowCompletedTasksAndAchievementHandling();
        game.Until(() => shown.Add(S.ViewManager.Get<TaskCompletedHudView>()?.Context) is var _ && banners.IsCompleted, seconds: 40);
        Assert.Equal(Pass.DailyTasks.Count + Pass.SeasonTasks.Count + paidByItself, shown.Count);
        Assert.Empty(achievements.AchievementsJustCompleted);
    }

    [Fact]
    public void Seasons_follow_each_other_without_a_gap_until_2036()
    {
        using var game = new TestGame();
        var end = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds("2026-01-01T00:00:00Z");
        foreach (var season in S.GameData.SeasonalPass)
        {
            Assert.Equal(end, ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(season.StartTime));
            Assert.True(SeasonalPassModel.GetMainRewards(season.Season) is (not null, not null));
            end += ModelTimeHelpers.GetDurationInMilliseconds(season.Duration);
        }
        Assert.True(DateTimeOffset.FromUnixTimeMilliseconds(end).Year > 2036);
    }

    [Fact]
    public void Three_levels_at_once_are_three_popups_and_going_back_pays_too()
    {
        using var game = InAlbum();
        var gems = Owned(CurrencyType.Hard);
        S.PlayerModel.PlayerLevelModel.CanCollectRewardForLevels = [7, 8, 9];
        game.Press(Key.Escape);
        foreach (var level in (int[])[7, 8, 9])
        {
            game.Until(() => S.ViewManager.Get<PlayerLevelUpView>() is { IsOpen: true, IsOpening: false } view
                && view.Context!.Level == level);
            game.Press(level == 8 ? Key.Escape : Key.Enter);
        }
        game.WaitUntilClosed<PlayerLevelUpView>();
        Assert.Equal(gems + 30, Owned(CurrencyType.Hard));
    }

    [Fact]
    public void Both_tracks_open_at_what_comes_next()
    {
        using var game = new TestGame("World 8");
        S.PlayerModel.AddItem(nameof(CurrencyType.SeasonalPassToken), 1500, -1);
        foreach (var stamp in new SeasonalPassTrackViewModel().Waiting.ToList())
            stamp.CollectReward(isSeasonEnd: true);
        foreach (var row in S.GameData.ProgressionLevelRewards.Where(row => row.PlayerLevel < 19))
            S.ModelCommandManager.Execute(new CollectPlayerProgressionLevelRewardCommand(0, row.PlayerLevel));
        S.PlayerModel.NewItemsModel.Remove(SeasonalPassModel.NewItemsType, SeasonalPassModel.NewSeasonNewItemId);

        var gifts = game.Open<PlayerProgressionLevelRewardsView>(new PlayerProgressionLevelRewardsViewModel());
        game.Run(0.5);
        AssertInSight(gifts.Levels!, gifts.Context!.Next);
        gifts.Close();

        var track = game.Open<SeasonalPassView>(new SeasonalPassViewModel()).GetBelow<SeasonalPassTrackView>()!;
        game.Run(0.5);
        AssertInSight(track.Tiers!, track.Context!.CenterOnViewModel);

        static void AssertInSight(ItemList list, object? item)
        {
            Assert.True(list.IndexOf(item) > 6);
            Assert.InRange(list.Cell(list.IndexOf(item))?.Get<Widget>()!.Area.Center.X ?? float.NaN, list.Area.Min.X, list.Area.Max.X);
        }
    }

    [Fact]
    public void A_row_of_level_rewards_is_bought_for_one_group_only()
    {
        using var game = new TestGame("Maxed Out", start: "PlayerProgressionLevelRewards");
        game.WaitFor<PlayerProgressionLevelRewardsView>();
        var track = S.PlayerModel.PlayerProgressionLevelRewardsModel;
        game.Press("Group", 1);
        game.Run(0.5);
        game.Press("Buy");
        Confirm(game, () => track.HasPaid(1, 1));
        game.Press("Tier1/Stamp");
        Assert.Equal((true, false), (track.HasCollected(1, 22), track.HasPaid(0, 1)));
    }

    [Fact]
    public void A_pass_that_support_has_promised_opens_by_itself_once()
    {
        using var game = InAlbum();
        S.PlayerModel.FeatureSwitchModel.AddFeature("AutoActivateBattlePassForSupport", true);
        Pass.AutoActivationLeft = 1;
        game.Press(Key.Escape);
        game.WaitFor<NotificationView>();
        game.Press("MainButton");
        game.Until(() => Pass.Paid, "the pass");
        Assert.Equal((0, false), (Pass.AutoActivationLeft, Pass.PaidSuper));
    }

    [Fact]
    public void The_wanderer_finds_no_fault_in_a_full_album()
    {
        using var game = InAlbum();
        GiveTokens(2600);
        DoAllTasks();
        game.Wander(240, aim: () => S.ViewManager.OpenIfNotOpen<SeasonalPassView>(new SeasonalPassViewModel()));
    }

    private static TestGame InAlbum(string day = FirstDayOfSeason6)
    {
        var game = new TestGame("World 8", today: day);
        game.WaitFor<MainMenuView>();
        game.Run(2);
        S.ViewManager.OpenedViews.Where(view => view.ViewType == ViewType.Popup).ToList().ForEach(view => view.ForceClose());
        S.ModelCommandManager.Execute(new MarkItemsViewedCommand("SeasonalPass"));
        game.Open<SeasonalPassView>(new SeasonalPassViewModel());
        game.Run(0.5);
        return game;
    }

    private static int Owned(CurrencyType currency) => S.PlayerModel.CurrencyInventory.GetAmount(currency);

    private static void GiveTokens(int amount)
    {
        S.PlayerModel.AddReward(new RewardItemModel($"SeasonalPassToken:{amount}"), canOverflowSoftLimit: true, "test");
        S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand());
    }

    private static void DoAllTasks()
    {
        var counters = S.PlayerModel.BlackboardModel;
        foreach (var row in Pass.DailyTasks.Concat(Pass.SeasonTasks).Select(S.PlayerModel.AchievementManagerModel.GetAchievementData))
            counters.SetCounterMax(row!.BlackBoard, counters.GetCounter(row.BlackBoard) + row.Value);
        S.ModelCommandManager.Execute(new UpdateActiveAchievementsCommand());
    }

    private static void Buy(TestGame game, string button)
    {
        game.Press("SuperRow/Buy");
        game.WaitFor<SeasonPassConfirmPurchaseView>();
        game.Run(0.5);
        game.Press(button);
        Confirm(game, () => !S.ViewManager.IsOpen<SeasonPassConfirmPurchaseView>());
        CloseRewards(game);
    }

    private static void Confirm(TestGame game, Func<bool> isDone)
    {
        game.Run(1);
        if (!isDone())
            game.Press("MainButton");
        game.Until(isDone, "the purchase");
        game.Run(0.5);
    }

    private static void CloseRewards(TestGame game)
    {
        game.WaitFor<OpenRewardsView>();
        for (var i = 0; i < 10 && S.ViewManager.IsOpen<OpenRewardsView>(); i++)
        {
            game.Press(Key.Enter);
            game.Run(1);
        }
    }

    // Takes whatever is offered, and leaves all else, until the lobby is at rest.
    private static void SeeSeasonOut(TestGame game)
    {
        for (var i = 0; i < 120 && (Pass.Season == 6 || S.ViewManager.GetTopView() is not MainMenuView); i++)
        {
            game.Run(1);
            if (S.ViewManager.GetTopView() is SeasonalPassChooseHeroView or SeasonalPassChooseRewardView or ConfirmationView)
                game.Press("MainButton");
            else if (S.ViewManager.GetTopView() is not MainMenuView)
                game.Press(Key.Escape);
        }
    }
}
