/*
 * Runs the inbox, badge, ad chest and start chest screens inside a TestGame, pressing buttons by
 * path and then checking the player model or the view model of the screen. A test builds its own
 * TestGame, sets up letters or flags, opens a screen and asserts on state reached through the
 * static S. Letters come in two ways: game.Store puts them in the "inbox" storage, while
 * AddClientSideInboxItem adds them straight to the player's inbox model. Views open and close over
 * time, so a step that depends on one waits for it first. The inbox tests share OpenInbox, which
 * returns once the list has loaded.
 */
using Drovane.GameTests.Services;
using Drovane.Model.LiveOps;
using Drovane.Screens.Inbox;
using Drovane.Screens.Progress;
using Drovane.Screens.Rewards;

namespace Drovane.GameTests.Screens;

public sealed class InboxScreenTests
{
    [Fact]
    public void The_welcome_letter_pays_once_and_its_badge_can_be_worn()
    {
        // The starting balance is kept as a number, so the later check measures what this letter
        // added and does not depend on what a new player owns.
        using var game = new TestGame("World 8");
        var gems = S.PlayerModel.CurrencyInventory.HardAmount;
        var inbox = OpenInbox(game);

        game.Press("MainButton");
        game.WaitFor<InboxMessageView>();
        game.Press("Buttons/MainButton");
        game.WaitFor<OpenRewardsView>().Close();
        game.WaitUntilClosed<OpenRewardsView>();
        inbox.Close();
        // The restart comes before the checks, so the 30 gems and the spent reward must both have
        // outlasted the session, not just the open screen.
        game.Restart();

        Assert.Equal(gems + 30, S.PlayerModel.CurrencyInventory.HardAmount);
        Assert.False(OpenInbox(game).Context!.Messages.Single(letter => letter.Id == "welcome").HasReward);

        S.PlayerModel.AddItem("BadgeTipJar", 1, 0);
        game.Open<BadgesView>(new BadgesViewModel()).Context!.BadgeViewModels.Single(badge => badge.Id == "BadgeGuest").OnClick();
        // Another badge is put on between choosing BadgeGuest and pressing the button. The final
        // check can then pass only if the press itself changes what is displayed.
        S.PlayerModel.BadgeInventory.Displayed = "BadgeTipJar";
        Scope.RefreshAll();
        game.Press("Buttons/MainButton");
        Assert.Equal("BadgeGuest", S.PlayerModel.BadgeInventory.Displayed);
    }

    [Fact]
    public void A_gift_for_everybody_that_comes_while_one_plays_is_paid_once()
    {
        using var game = new TestGame("World 8");
        // A null userId addresses the letter to no single player. It is stored after the game has
        // started, so it arrives during play.
        game.Store("inbox", "gift",
            new { Subject = "For all", Text = "Thank you", RewardId = "Hard", RewardAmount = 7, DeleteOnClose = true }, userId: null);
        var gems = S.PlayerModel.CurrencyInventory.HardAmount;
        // Three visits give a deleted letter the chance to come back. A visit that does not find
        // it simply closes the list, and a second payment would show as 14 gems instead of 7.
        for (var visit = 0; visit < 3; visit++)
        {
            var inbox = OpenInbox(game);
            if (inbox.Context!.Messages.Find(letter => letter.Id == "gift") is { } gift)
            {
                gift.OnClick();
                game.WaitFor<InboxMessageView>();
                game.Press("Buttons/MainButton");
                game.WaitFor<OpenRewardsView>().Close();
                game.WaitUntilClosed<OpenRewardsView>();
            }
            inbox.Close();
            game.WaitUntilClosed<InboxView>();
        }
        Assert.Equal(gems + 7, S.PlayerModel.CurrencyInventory.HardAmount);
    }

    [Fact]
    public void The_next_letter_comes_after_one_that_led_to_the_web()
    {
        using var game = new TestGame("World 8");
        game.Store("inbox", "web", new { Subject = "News", OpenUrl = "https://example.com", Date = ModelTimeHelpers.GetTimeNow() },
            userId: null);
        OpenInbox(game);

        // The same button is pressed twice: the first press is used up by the letter with the
        // link, which opens no message view, and the second has to reach a letter that does.
        game.Press("MainButton");
        game.Press("MainButton");

        game.WaitFor<InboxMessageView>();
    }

    [Fact]
    public void What_is_enclosed_comes_before_the_link_of_a_letter()
    {
        using var game = new TestGame("World 8");
        game.Store("inbox", "web", new { Subject = "News", OpenUrl = "https://example.com", RewardId = "Hard", RewardAmount = 7 },
            userId: null);
        var gems = S.PlayerModel.CurrencyInventory.HardAmount;
        var letter = OpenInbox(game).Context!.Messages.Single(letter => letter.Id == "web");

        letter.OnClick();
        game.WaitFor<InboxMessageView>();
        game.Press("Buttons/MainButton");
        game.WaitFor<OpenRewardsView>().Close();
        game.WaitUntilClosed<OpenRewardsView>();
        // The same view model is clicked again after its reward was taken. With nothing left
        // enclosed, the click must go to the link, so no message view may be open afterwards.
        letter.OnClick();

        Assert.False(S.ViewManager.IsOpen<InboxMessageView>());
        Assert.Equal(gems + 7, S.PlayerModel.CurrencyInventory.HardAmount);
    }

    [Fact]
    public void A_letter_that_was_seen_and_has_expired_leaves_no_mark_behind()
    {
        using var game = new TestGame("World 8");
        var letter = new ClientSideInboxItem("late", "Inbox.SkinRework.Subject", "Inbox.SkinRework.Message");
        letter.AddReward("Soft:5");
        letter.SetExpiration("7d");
        S.PlayerModel.InboxModel.AddClientSideInboxItem(letter);
        OpenInbox(game).Close();
        game.WaitUntilClosed<InboxView>();
        // Proves that the visit did leave a mark; without this the check after the restart could
        // pass on a letter that was never recorded.
        Assert.Contains("late", S.PlayerModel.InboxModel.NeedToClaim);

        // Eight days is one more than the letter's validity of seven, so it has expired by the
        // time the game is back.
        game.Restart(after: TimeSpan.FromDays(8));

        Assert.DoesNotContain("late", S.PlayerModel.InboxModel.NeedToClaim);
    }

    [Fact]
    public void Letters_are_listed_newest_first_without_expired_ones_and_are_read_on_leaving()
    {
        using var game = new TestGame("World 8");
        var now = ModelTimeHelpers.GetTimeNow();
        var model = S.PlayerModel.InboxModel;
        // Ages and validities are in milliseconds. "expired" is 9000 old but valid for 1000, so it
        // ran out 8000 ago; "old" is about 104 days old and still listed, as a validity of 0 sets
        // no limit.
        foreach (var (id, age, validity) in new[] { ("old", 9_000_000_000, 0), ("expired", 9000L, 1000), ("new", 5000L, 0) })
        {
            model.AddClientSideInboxItem(new ClientSideInboxItem(id, "Inbox.SkinRework.Subject", "Inbox.SkinRework.Message")
            {
                CreationTimeMS = now - age,
                ValidityDurationInMilliseconds = validity,
            });
        }

        var inbox = OpenInbox(game);
        // The list also holds letters this test did not add, so it is narrowed to the three ids
        // before the order is compared.
        Assert.Equal(["new", "old"], inbox.Context!.Messages.Select(letter => letter.Id).Where(id => id is "old" or "expired" or "new"));

        game.Press(Key.Escape);
        game.WaitUntilClosed<InboxView>();
        Assert.Equal(0, model.GetUnreadNumber());
    }

    [Fact]
    public void A_letter_that_is_to_come_later_is_new_when_it_comes()
    {
        using var game = new TestGame("World 8");
        // The id itself carries the start time, in seconds: the clock's milliseconds are divided
        // by 1000 and 3600 is added, one hour ahead. The restart two hours later is past it.
        var id = $"party-_from={ModelTimeHelpers.GetTimeNow() / 1000 + 3600}";
        game.Store("inbox", id, new { Subject = "The party begins" }, userId: null);
        // This visit happens before the letter is due and must not mark it as read. It also clears
        // the other letters, which lets the count below be exactly 1.
        OpenInbox(game).Close();
        game.WaitUntilClosed<InboxView>();

        game.Restart(after: TimeSpan.FromHours(2));

        Assert.Equal(1, S.PlayerModel.InboxModel.GetUnreadNumber());
        Assert.True(OpenInbox(game).Context!.Messages.Single(letter => letter.Id == id).Unread);
    }

    [Fact]
    public void A_letter_that_comes_while_the_list_is_open_is_still_new()
    {
        using var game = new TestGame("World 8");
        var inbox = OpenInbox(game);
        // Added after the list has loaded, so closing may mark as read what was loaded but not
        // this one.
        S.PlayerModel.InboxModel.AddClientSideInboxItem(new ClientSideInboxItem("late", "Inbox.SkinRework.Subject",
            "Inbox.SkinRework.Message"));

        inbox.Close();
        game.WaitUntilClosed<InboxView>();

        Assert.Equal(1, S.PlayerModel.InboxModel.GetUnreadNumber());
    }

    [Fact]
    public void Letters_that_the_list_has_no_room_for_leave_no_mark_behind()
    {
        using var game = new TestGame("World 8");
        for (var i = 0; i < 40; i++)
            game.Store("inbox", $"news{i}", new { Subject = "News" }, userId: null);
        game.Restart();
        // A range, since letters other than these 40 may be unread too. The lower bound makes sure
        // all 40 arrived before the list is opened.
        Assert.InRange(S.PlayerModel.InboxModel.GetUnreadNumber(), 40, 99);

        OpenInbox(game).Close();
        game.WaitUntilClosed<InboxView>();

        Assert.Equal(0, S.PlayerModel.InboxModel.GetUnreadNumber());
    }

    [Fact]
    public void What_pops_up_over_the_letters_leaves_them_unread()
    {
        using var game = new TestGame("World 8");
        var letters = OpenInbox(game).Context!.Messages;
        // Guards the last check: there must be an unread letter before the popup opens for it to
        // mean anything.
        Assert.Contains(letters, static letter => letter.Unread);

        NotificationViewHelpers.OpenGeneric("Generic.Info", "Button.Ok");
        game.Run(1);

        Assert.Contains(letters, static letter => letter.Unread);
    }

    [Fact]
    public void A_tea_break_takes_the_next_small_reward_and_fills_the_chest()
    {
        using var game = new TestGame("World 8");
        var screen = game.Open<AdMegaboxView>(new AdMegaboxViewModel()).Context!;

        game.Press("Watch");
        game.Run(40);
        game.Press("Drink up");
        game.Until(() => screen.Items[0].Collected);

        // After one break the first tier is spent and the second alone is on offer; the third
        // stays locked until its turn.
        Assert.Equal([false, true, false], screen.Items.Select(tier => tier.CanWatchAd));
        Assert.Equal("1/10", screen.MegaboxProgressString);
    }

    [Fact]
    public void Who_takes_a_tea_break_on_a_screen_open_since_yesterday_has_the_rest_of_today_too()
    {
        using var game = new TestGame("World 8", today: "2027-03-01 08:50");
        var screen = game.Open<AdMegaboxView>(new AdMegaboxViewModel()).Context!;
        foreach (var tier in screen.Items)
        {
            // Moves the clock from 08:50 to 09:00 in the middle of the round, with the screen
            // still open, so the new day begins between two breaks.
            if (tier.Tier == 2)
                game.World.Clock.UtcNow += TimeSpan.FromMinutes(10);
            game.Press("Watch");
            game.Run(9);
            game.Press("Drink up");
            game.WaitFor<OpenRewardsView>().Close();
            game.WaitUntilClosed<OpenRewardsView>();
        }

        // Three breaks were taken, yet the flags equal those after a single break on a fresh day,
        // so the earlier ones must not count towards today.
        Assert.Equal([false, true, false], screen.Items.Select(tier => tier.CanWatchAd));
    }

    [Fact]
    public void A_start_chest_that_is_turned_down_is_gone()
    {
        using var game = new TestGame("World 8");
        // Set to true first, so that the false at the end has to come from pressing "No".
        S.PlayerModel.StartChestAdAvailable = true;
        game.Open<StartChestView>(new StartChestViewModel());

        game.Press("No");

        Assert.False(S.PlayerModel.StartChestAdAvailable);
    }

    private static InboxView OpenInbox(TestGame game)
    {
        var view = game.Open<InboxView>(new InboxViewModel());
        // Messages are read right after this returns, so the wait keeps callers from seeing a list
        // that is still loading.
        game.Until(() => !view.Context!.Loading);
        return view;
    }
}
