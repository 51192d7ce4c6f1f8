using Drovane.GameTests.Services;
using Drovane.Model;
using Drovane.Screens.Guilds;
using Drovane.Screens.MainMenu;
using Drovane.Social;

namespace Drovane.GameTests.Screens;

/// <summary>The guild's screens while other players act on the same server.</summary>
public sealed class GuildCompanyTests : IDisposable
{
    private readonly TestGame _game = new("World 8", today: "2027-03-01T12:00:00Z");

    public GuildCompanyTests()
    {
        _game.WaitFor<MainMenuView>();
        _game.Name("Mirabel");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_head_answers_requests_promotes_demotes_and_kicks()
    {
        var guild = _game.World.Await(S.GuildsService!.CreateGuildAsync("Late Risers", "", GuildType.RequestToJoin, "", "INT", 0)).Guild!;
        _game.Press("Guild");
        _game.WaitFor<GuildChatView>();
        foreach (var name in new[] { "Ada", "Bruno" })
            new OtherPlayer(_game, name).Call("join_guild", new { guildId = guild.Id, guildState = 1 });
        _game.Until(() => GuildHelpers.Own!.JoinRequests.Count == 2, "both requests");

        _game.Press("Info");
        _game.WaitFor<GuildInfoView>();
        _game.Press("Requests");
        _game.WaitFor<GuildRequestsView>();
        var accepted = guild.JoinRequests[0].Name;
        _game.Press("Accept");
        _game.Run(2);
        _game.Press("Deny");
        _game.Run(2);
        Assert.Empty(guild.JoinRequests);
        _game.Press(Key.Escape);
        _game.WaitUntilClosed<GuildRequestsView>();

        foreach (var (button, rank) in new[] { ("Promote", GuildPlayerState.Admin), ("Demote", GuildPlayerState.Member) })
        {
            Choose(accepted, button);
            Assert.Equal(rank, guild.Members.Single(member => !member.IsPlayer).PlayerState);
        }
        Choose(accepted, "Kick");
        _game.Press("Yes");
        _game.Run(2);
        Assert.Single(_game.World.Await(S.GuildsService.GetGuildUsersAsync(guild))!);
        Assert.Null(TestGame.Find(accepted));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_asks_is_let_in_promoted_and_put_out_wherever_he_is(bool isAtTheTitan)
    {
        var ada = new OtherPlayer(_game, "Ada");
        var me = new { guildId = ada.FoundClosedGuild("Late Risers"), playerTargetId = S.Nakama!.UserId };
        _game.Press("Guild");
        _game.WaitFor<GuildFindView>();
        _game.Press("Late Risers");
        _game.WaitFor<GuildInfoView>();
        _game.Press("MainButton");
        Acknowledge();
        ada.Call("accept_request", me);
        _game.Press(Key.Escape);
        Acknowledge();
        _game.WaitFor<GuildChatView>();
        Assert.NotNull(GuildHelpers.Own!.Metadata.GetPlayerCharacters(me.playerTargetId));

        ada.Call("promote_player", me);
        _game.Until(() => GuildHelpers.Own.CanLocalPlayerAcceptRequests, "the promotion");
        if (isAtTheTitan)
        {
            _game.Press("Hunt");
            _game.WaitFor<GuildActivityView>();
            _game.Press(Texts.Get("Events.Action.Titan"));
            _game.WaitFor<GuildSelectCharacterView>();
        }

        ada.Call("guild_kick_player", me);
        Acknowledge();
        _game.Until(() => MainMenuView.IsMainMenuOnTop, "the lobby");
        Assert.Null(GuildHelpers.Own);
    }

    [Fact]
    public void Who_was_put_out_while_in_the_lobby_hears_of_it_at_the_guilds_door()
    {
        var ada = new OtherPlayer(_game, "Ada");
        var me = new { guildId = ada.FoundClosedGuild("Late Risers"), playerTargetId = S.Nakama!.UserId };
        _game.World.Await(S.Nakama.CallRpc("join_guild", new Dictionary<string, object?> { ["guildId"] = me.guildId, ["guildState"] = 1 }));
        ada.Call("accept_request", me);
        _game.World.Await(S.GuildsService!.InitPlayerGuildAsync());
        ada.Call("guild_kick_player", me);

        _game.Press("Guild");

        Acknowledge();
        _game.WaitFor<GuildFindView>();
    }

    [Fact]
    public void A_gift_that_the_server_missed_is_handed_out_later()
    {
        var guild = _game.World.Await(S.GuildsService!.CreateGuildAsync("Late Risers", "", GuildType.AnyoneCanJoin, "", "INT", 0)).Guild!;
        var gifts = S.PlayerModel.GuildModel.GiftsModel;
        gifts.Note = "Enjoy!";
        S.GuildsService.PlayerGuild = GuildNakama.CreateRandomGuild();
        S.ModelCommandManager.Execute(new BuyGiftForGuildCommand());
        _game.World.Await(S.GuildsService.SendGiftsAsync());
        Assert.Equal("Enjoy!", Assert.Single(gifts.Given).Message);

        _game.Restart(TimeSpan.FromHours(1));
        _game.WaitFor<MainMenuView>();

        _game.Until(() => S.PlayerModel.GuildModel.GiftsModel.Gifts.Items.Count == 1, "the gift");
        Assert.Empty(S.PlayerModel.GuildModel.GiftsModel.Given);
        Assert.Equal(guild.Id, GuildHelpers.Own!.Id);
    }

    [Fact]
    public void The_end_of_the_week_pays_the_chest_and_the_rank_once()
    {
        _game.Press("Guild");
        _game.Press("The Early Shift (staff)");
        _game.WaitFor<GuildInfoView>();
        _game.Press("MainButton");
        _game.WaitFor<GuildChatView>();
        var end = TitanHelpers.GetRunningTitanMainEvent()!.GetEndTime();

        Assert.Equal(["GuildTitanEndedView", "TopGuildsEndedView"], PopupsAfter(TimeSpan.FromDays(7)));
        Assert.Equal(end / 1000, S.PlayerModel.TopGuildsModel.LastRewardCollectCycleEnd);
        Assert.InRange(S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.GuildCoin), 120, long.MaxValue);
        Assert.Empty(PopupsAfter(TimeSpan.FromMinutes(5)));
    }

    private SortedSet<string> PopupsAfter(TimeSpan absence)
    {
        _game.Restart(absence);
        SortedSet<string> seen = [];
        for (var looks = 0; looks < 15; looks++, _game.Run(1.5))
        {
            if (S.ViewManager.GetTopView() is (GuildTitanEndedView or TopGuildsEndedView) and var popup)
            {
                seen.Add(popup.GetType().Name);
                _game.Press("MainButton");
            }
            else if (!MainMenuView.IsMainMenuOnTop)
                _game.Press(S.ViewManager.GetTopView() is NotificationView ? Key.Enter : Key.Escape);
        }
        return seen;
    }

    private void Choose(string member, string button)
    {
        _game.Press(member);
        _game.WaitFor<GuildPlayerContextMenu>();
        _game.Press(button);
        _game.Run(2);
    }

    private void Acknowledge()
    {
        _game.WaitFor<NotificationView>();
        _game.Press(Key.Enter);
        _game.Run(1);
    }
}
