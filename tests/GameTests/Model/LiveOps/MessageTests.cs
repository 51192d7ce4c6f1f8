using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.GameTests.Model.LiveOps;

/// <summary>News that open by themselves, and the inbox.</summary>
public sealed class MessageTests : IDisposable
{
    private readonly Calendar _calendar = new();

    private InboxModel Inbox => _calendar.Model.InboxModel;

    public void Dispose() => _calendar.Dispose();

    // The event begins at midnight after the second day and lasts three days. It is noon of the first.
    [Theory]
    [InlineData("1d", false, "", 11, null, false)]
    [InlineData("1d", false, "", 13, null, true)]
    [InlineData("1d", false, "", 14, 13, false)]
    [InlineData("1d", true, "", 40, 13, true)]
    [InlineData("", true, "", 41, 40, false)]
    [InlineData("", false, "1d", 64, 40, false)]
    [InlineData("", false, "1d", 65, 40, true)]
    [InlineData("1d", true, "1h", 36 + 72, null, false)]
    public void News_open_when_it_is_time(string before, bool firstTime, string again, int hours, int? openedAt, bool opens)
    {
        var news = new EventPromotionData
        {
            Id = "News", Start = "2026-01-03T00:00:00Z", Duration = "3d", OpenBeforeStart = before, OpenAutoFirstTime = firstTime,
                OpenAuto = again,
        };
        _calendar.Data.EventPromotions.Add(news);
        if (openedAt is { } opened)
        {
            _calendar.Wait(opened);
            Calendar.Succeeds(new OpenEventPromotionCommand("News"));
        }

        _calendar.Wait(hours - (openedAt ?? 0));
        Assert.Equal(opens, _calendar.Model.EventPromotionModel.ShouldOpenAuto(news, _calendar.Model.GetTimeNowMilli()));
    }

    [Fact]
    public void A_guild_is_asked_for_energy_every_five_minutes()
    {
        Calendar.Succeeds(new GuildAskEnergyCommand());
        _calendar.Wait(4.9 / 60);
        _calendar.Refuses(new GuildAskEnergyCommand());
        _calendar.Wait(0.2 / 60);
        Calendar.Succeeds(new GuildAskEnergyCommand());
    }

    [Theory]
    [InlineData("welcome", true)]
    [InlineData("promo-_", true)]
    [InlineData("promo-_v=2.5.0,", true)]
    [InlineData("promo-_v=2.5", false)]
    [InlineData("promo-_vc=2.5", true)]
    [InlineData("promo-_playerLevelBigger=10,playerLevelSmaller=20", true)]
    [InlineData("promo-_playerLevelBigger=13", false)]
    [InlineData("promo-_playerLevelBigger", false)]
    [InlineData("promo-_from=1767268800,to=1767268801", true)]
    [InlineData("promo-_to=1767268800", false)]
    [InlineData("promo-_updated=on", false)]
    [InlineData("promo-_foo=bar", true)]
    public void Messages_choose_their_readers(string id, bool isShown)
    {
        _calendar.Model.ModelVersion = "2.5.0";
        _calendar.Model.PlayerLevelModel.Level = 12;
        Assert.Equal(isShown, InboxDataStorage.CanShowMessage(id));
    }

    [Fact]
    public void A_message_gives_its_rewards_once_and_never_comes_back()
    {
        _calendar.Box("Basket", "Soft", 50);
        var message = new ClientSideInboxItem("Left", "Subject", "Message");
        message.AddReward("Hard:5");
        message.AddReward("Basket", 1);
        Inbox.AddClientSideInboxItem(message);
        Assert.Equal((1, true), (Inbox.GetUnreadNumber(), Inbox.HasUnreadOrUnclaimedRewardMessage()));

        Calendar.Succeeds(new InboxSingleMessageReadCommand("Left"));
        Assert.Equal(0, Inbox.GetUnreadNumber());
        Calendar.Succeeds(Close());
        _calendar.Refuses(Close());
        Inbox.AddClientSideInboxItem(message);
        Assert.Empty(Inbox.ClientSideInboxItems);
        Assert.Equal((1005, 50), (_calendar.Gems, _calendar.Coins));

        CloseInboxMessageCommand Close() =>
            new("Left", null, message.RewardId, message.RewardAmount, message.RewardId2, message.RewardAmount2, null, 0,
                message.DeleteOnClose);
    }

    // What was won as the wanted reward of an event is out of reach for a week.
    [Theory]
    [InlineData(6 * 24 + 23, "Scarf")]
    [InlineData(7 * 24, "Belt")]
    public void Farmed_gear_rests_for_a_week(int hours, string target)
    {
        _calendar.Data.Equipments.AddRange([new() { Id = "Belt", Type = Drovane.Model.Progression.EquipmentType.Gear },
            new() { Id = "Scarf", Type = Drovane.Model.Progression.EquipmentType.Gear }]);
        _calendar.Data.LiveEvents.Add(new() { Id = "Hunt", TargetRewardType = "Gear" });
        var hunt = new LiveEventModel { Id = "Hunt", StartTime = ModelTimeHelpers.GetTimeNow() };
        LiveEventHelpers.AddEquipmentToLockedList("Belt", hunt);
        _calendar.Wait(hours);
        Assert.Equal(target, LiveEventTargetRewardModel.GetUnlockedTargetReward("Gear"));
    }
}
