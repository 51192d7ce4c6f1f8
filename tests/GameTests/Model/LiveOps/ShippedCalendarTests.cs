using Drovane.GameTests.Model.Run;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.LiveOps;

/// <summary>The calendar that the game ships with, day by day.</summary>
public sealed class ShippedCalendarTests : IDisposable
{
    private readonly PlayedRun _game = new();

    private PlayerModel Model => _game.Player.Model;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Four_months_pass_without_a_complaint_or_an_empty_day()
    {
        Model.PlayerLevelModel.Level = 20;
        var seasons = new HashSet<int>();
        var gifts = 0;
        for (var day = 0; day < 120; day++)
        {
            Model.StartSessionLate(0);
            PlayedRun.Do(new InitLiveOpsCommand());
            if (Model.LiveOpsModel.LiveOpsDailyGiftModel is { CanCollectNextReward: true } gift)
                gifts += PlayedRun.Do(new CollectLiveOpsDailyGiftCommand(gift.NextRewardStep)) == ModelCommandErrorType.Ok ? 1 : 0;
            foreach (var card in Model.ShopModel.DailyCardModels.Items.Where(card => card.CanClaim).ToList())
                Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ClaimDailyCardCommand(card.Id)));
            CollectSeason();
            seasons.Add(Model.SeasonalPassModel.Season);
            Assert.True(Model.LiveEventsModel.Events.Items.Count > 0, $"day {day} has no event");
            Assert.Equal(5, Model.SeasonalPassModel.DailyTasks.Count);
            _game.Player.Clock.Advance(86400);
        }

        Assert.Equal((28, 2), (gifts, seasons.Count));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Everything_in_the_shop_can_be_bought()
    {
        Model.StartSessionLate(0);
        foreach (var item in Model.ShopModel.ShopItemModels.Items.Where(item => item.DailyCardModel is null).ToList())
        {
            if (item.Price > 0)
                Model.CurrencyInventory.AddItem(item.PriceCurrencyType.ToString(), (int)item.Price, canOverflowSoftLimit: true);
            Assert.True(item.CanShow(), $"{item.Id} is hidden");
            Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ShopBuyCommand(item.Id)));
            Assert.True(item.DailyCardModel is not null || Model.GachaModel.LastGachaResult!.HasRewards, $"{item.Id} is empty");
        }

        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_staff_meeting_can_be_played_and_pays_for_the_tombola()
    {
        _game.Player.Clock.Advance(5 * 86400);
        Model.StartSessionLate(0);
        var meeting = Model.LiveEventsModel.Events.Items.Find(played => played.LiveEventData is { TabId: "Weekly" })!;
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new StartCoreGameCommand(0) { LiveEventId = meeting.Id }));
        for (var room = _game.Run.RoomList.Count; room > 0; room--)
        {
            PlayedRun.Do(new StartRoomCommand());
            PlayedRun.Do(new CompleteRoomCommand { TimeSpent = 20 });
            PlayedRun.Do(new GoToNextLevelCommand());
        }

        _game.End(EndCoreGameCommand.Result.Complete);
        PlayedRun.Do(new CollectCoreGameRewards());
        PlayedRun.Do(new UpdateActiveLiveEventCommand(resetPlayedEventId: true));
        Assert.Equal(3, Model.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel));
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new LiveEventSpinWheelInitCommand("Tombola")));
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new LiveEventSpinWheelCollectCommand()));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Clean_rooms_count_today_however_many_there_were_in_a_run_before()
    {
        Model.StartSessionLate(0);
        ClearRooms(6);
        Model.AchievementManagerModel.ResetAchievementOfType("PassDaily");
        Model.AchievementManagerModel.StartManualAchievement("DailyClean");
        ClearRooms(1);
        Assert.False(Model.AchievementManagerModel.IsAchievementCompleted("DailyClean"));
        ClearRooms(3);
        Assert.True(Model.AchievementManagerModel.IsAchievementCompleted("DailyClean"));

        void ClearRooms(int count)
        {
            _game.Start(1);
            for (var room = 0; room < count; room++)
                _game.ClearRoom();
            _game.End(EndCoreGameCommand.Result.Fail);
            PlayedRun.Do(new CollectCoreGameRewards());
        }
    }

    private void CollectSeason()
    {
        var pass = Model.SeasonalPassModel;
        foreach (var tier in _game.Player.GameData.SeasonalPassRewards.Where(row => row.Season == pass.Season && row.Tokens <= pass.Tokens))
            if (!pass.HasCollectedPassReward(tier.Tokens, SeasonalPassTrackType.Free))
                PlayedRun.Do(new CollectSeasonalPassRewardCommand(tier.Tokens, tier.Season, SeasonalPassTrackType.Free, 0,
                    isAutoCollectAtEndSeason: false));
    }
}
