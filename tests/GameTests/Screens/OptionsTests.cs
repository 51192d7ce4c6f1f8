/*
 * Drives the menus and popups around a run the way a player would, pressing labels and keys and
 * typing text, then checks open views, visible texts and stored player data. Each screen test
 * builds its own TestGame, moves it forward with Run, Until or WaitFor, and reads the outcome
 * through the static S and TestGame.Texts. Nothing on screen changes by itself, so a step that
 * needs time is followed by such a call before its assertion. The reminder plan is tested without
 * a game, and Desk stands in for the platform's notifications.
 */
using Drovane.Model;
using Drovane.Model.Records;
using Drovane.Model.Rewards;
using Drovane.Screens.Account;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Rewards;
using Drovane.Screens.Season;
using Drovane.Services;

namespace Drovane.GameTests.Screens;

public sealed class OptionsTests : IDisposable
{
    private const string SupportMail = "DROVANE_SUPPORT_MAIL";

    /// <summary>
    /// xUnit builds a new instance for each test case and disposes it afterwards, even after a
    /// failure, so a mail address set by one case can't change what the next one sees. Setting null
    /// removes the variable.
    /// </summary>
    public void Dispose() => Environment.SetEnvironmentVariable(SupportMail, null);

    [Fact]
    public void A_new_player_reads_the_terms_and_gets_no_further_without_agreeing()
    {
        using var game = new TestGame(isFirstStart: true);
        game.Press("Privacy");
        game.WaitFor<LegalPageView>();
        game.Press(Key.Escape);
        game.WaitUntilClosed<LegalPageView>();
        // The first Escape closed the legal page; this one meets the terms themselves, which must
        // stay. The second that follows gives a wrong close time to happen before the check.
        game.Press(Key.Escape);
        game.Run(1);
        Assert.True(S.ViewManager.IsOpen<AcceptTermsView>());

        game.Press("Check in");
        game.Until(() => S.GameStateManager.CurrentState is Drovane.Run.Flow.CoreGameState);
    }

    [Fact]
    public void Escape_pressed_while_a_popup_still_appears_closes_it()
    {
        using var game = new TestGame("World 8");
        S.ViewManager.Open<SettingsView>(new SettingsViewModel());
        // Long enough for the popup to exist, short enough that it is still appearing when Escape
        // arrives. With a longer run the test would pass without touching the case it is named
        // for.
        game.Run(0.05);
        game.Press(Key.Escape);
        game.WaitUntilClosed<SettingsView>(1);
        game.Run(0.5);
        // The main menu must be on top again: neither a leftover popup nor another view opened by
        // the same Escape may cover it.
        Assert.Equal("MainMenuView", S.ViewManager.GetTopView()?.ViewName);
    }

    [Fact]
    public void What_was_looked_at_stays_seen_in_another_language()
    {
        using var game = new TestGame("World 8");
        // Opening the tower tab is what marks it as seen; closing it at once is enough.
        game.Open<WorldSelectionView>(new WorldSelectionViewModel(WorldSelectionViewModel.TabEndlessTowerIndex)).Close();
        game.WaitUntilClosed<WorldSelectionView>();
        Assert.True(S.PlayerModel.EndlessTowerModel.HasUserSeenTowerDailyOnce());
        // Kept to recognise the reload. Changing the language replaces the player model, so the
        // wait below needs a different instance, and Maybe.PlayerModel lets it pass over the
        // moments when there is none.
        var before = S.PlayerModel;

        game.Open<SelectLanguageView>(new SelectLanguageViewModel());
        game.Press("Deutsch");
        game.Press("Yes");
        game.Until(() => Maybe.PlayerModel is { } player && player != before && S.ViewManager.IsOpen<MainMenuView>());

        Assert.True(S.PlayerModel.EndlessTowerModel.HasUserSeenTowerDailyOnce());
    }

    /// <summary>
    /// An empty second value means refused. Markup is stripped and a long name is cut, 17 letters
    /// to 15, while too few letters, symbols, emoji, web addresses, staff claims and disguised
    /// swearing are turned down. Scunthorpe guards against refusing a harmless name for the letters
    /// inside it.
    /// </summary>
    [Theory]
    [InlineData("Mirabel", "Mirabel")]
    [InlineData("Scunthorpe", "Scunthorpe")]
    [InlineData("<b>Ann</b>", "Ann")]
    [InlineData("Abcdefghijklmnopq", "Abcdefghijklmno")]
    [InlineData("Al", "")]
    [InlineData("[[[", "")]
    [InlineData("Ann😀", "")]
    [InlineData("Sh1t Ann", "")]
    [InlineData("sh/it", "")]
    [InlineData("buy.com", "")]
    [InlineData("Ann (Staff)", "")]
    public void A_name_is_cleaned_or_refused(string typed, string stored)
    {
        using var game = new TestGame();
        game.Open<EnterNameView>(new EnterNameViewModel());
        game.Type(typed + "\r");
        game.Run(0.5);

        Assert.Equal(stored, S.PlayerModel.PlayerName ?? "");
        // A refused name keeps the view open for another try and an accepted one closes it, so the
        // view's state must agree with what was stored.
        Assert.Equal(stored == "", S.ViewManager.IsOpen<EnterNameView>());
    }

    [Fact]
    public void An_invented_name_is_not_blamed_for_the_one_before()
    {
        using var game = new TestGame();
        game.Open<EnterNameView>(new EnterNameViewModel());
        game.Type("Al\r");
        game.Run(0.5);
        Assert.Contains("Three letters or more, please", TestGame.Texts);
        game.Press("Random");
        // Checked straight after the press, with no time run in between: the complaint about "Al"
        // has to go together with the name it was about.
        Assert.DoesNotContain("Three letters or more, please", TestGame.Texts);
    }

    [Fact]
    public void Chat_keeps_all_but_the_rude_words()
    {
        using var game = new TestGame();
        S.ProfanityFilter!.Init();
        // Each rude word becomes as many asterisks as it has letters, 4 and 6 here, and the flag
        // reports that something was censored. "class" must survive although it contains a shorter
        // rude word.
        Assert.Equal((true, "****, a ****** class of 455"), ProfanityFilterHelpers.HandleProfanityAndCensor("shit, a shitty class of 455"));
    }

    [Fact]
    public void A_code_is_asked_for_until_it_fits_and_pays_once()
    {
        using var game = new TestGame();
        var keys = Keys();
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("GuestBook");
        game.Press("Code");
        var popup = game.WaitFor<EnterTextView>();
        game.Type("teapot\r");
        // The wrong code leaves the popup open, so the field is emptied before the next try is
        // typed.
        popup.SetText("");
        // Spaces and capitals are there on purpose: this has to count as the same code as the
        // plain "kettle" entered later.
        game.Type(" KETTLE \r");
        game.WaitFor<OpenRewardsView>().ForceClose();
        game.WaitFor<NotificationView>();
        Assert.Contains(TestGame.Texts, static text => text.Contains("The + beside your coins leads there."));
        game.Press(Key.Enter);
        game.Press("Code");
        game.WaitFor<EnterTextView>();
        game.Type("kettle\r");

        // Two accepted spellings but one payment: the balance is 3 above the start, not 6.
        Assert.Equal(keys + 3, Keys());
        Assert.Contains("You have used this code already", TestGame.Texts);

        static long Keys() => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.KeyWood);
    }

    /// <summary>
    /// Two reasons why an event can't be played yet: a new player lacks the guest level, while the
    /// advanced one only has to wait for the start. The date is fixed because the remaining time in
    /// the text depends on it.
    /// </summary>
    [Theory]
    [InlineData("new", "2027-01-05", "Events begin at guest level 6.")]
    [InlineData("World 8", "2027-01-09", "It begins in 8d 20h.")]
    public void A_code_for_an_event_tells_when_it_can_be_played(string preset, string today, string when)
    {
        using var game = new TestGame(preset, today);
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("GuestBook");
        game.Press("Code");
        game.WaitFor<EnterTextView>();
        game.Type("backstairs\r");
        game.WaitFor<NotificationView>();

        Assert.Contains(TestGame.Texts, text => text.Contains(when));
    }

    [Fact]
    public void Switches_outlast_a_restart_and_nothing_in_the_settings_is_a_dead_end()
    {
        using var game = new TestGame();
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("Music");
        game.Press("Advanced");
        game.Press("Option");
        // The switches are read back only after the restart, so they must come from saved settings
        // and not from memory.
        game.Restart();
        Assert.False(S.AudioManager.MusicOn);
        Assert.False(S.PlayerPrefs.GetBool("SettingsShowCoreGameUi", true));

        // Presses around for 180 seconds, with aim leading back to the settings, to find a place
        // that can't be left.
        game.Wander(seconds: 180, aim: () => S.ViewManager.Open<SettingsView>(new SettingsViewModel()));
        // This is static and would outlive the game, so a fullscreen switch hit while wandering
        // must not carry over into other tests.
        Screen.Fullscreen = false;
    }

    [Fact]
    public void Settings_for_touch_are_offered_to_who_touches_the_screen()
    {
        using var game = new TestGame();
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("Advanced");
        Assert.DoesNotContain("Left-handed", TestGame.Texts);
        game.Press(Key.Escape);
        game.WaitUntilClosed<SettingsView>();

        // One short touch is enough. The finger is lifted before the settings open again, so the
        // option depends on a touch having been seen, not on one being held.
        game.World.Input.Fingers.Add(new(1, Vector2.Zero));
        game.Run(0.1);
        game.World.Input.Fingers.Clear();
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("Advanced");
        Assert.Contains("Left-handed", TestGame.Texts);
    }

    [Fact]
    public void The_help_always_shows_an_answer()
    {
        using var game = new TestGame();
        game.Open<SettingsView>(new SettingsViewModel());
        game.Press("Help");
        game.WaitFor<FaqView>();
        Assert.Contains(Texts.Get("Faq.Playing.Text"), TestGame.Texts);
        game.Press("Trouble");
        Assert.Contains(Texts.Get("Faq.LoadingError.Text"), TestGame.Texts);
        game.Press("All topics");
        // Going back to the topics must bring the first answer back instead of leaving the text
        // empty.
        Assert.Contains(Texts.Get("Faq.Playing.Text"), TestGame.Texts);
    }

    [Fact]
    public void Who_has_said_no_cannot_say_yes_while_the_question_leaves()
    {
        using var game = new TestGame();
        var question = game.Open<ConfirmationView>(new ConfirmationViewModel());
        // Looked up before "No" is pressed, so that its place is known for the click during the
        // closing animation.
        var yes = TestGame.Find("MainButton")!;
        game.Press("No");
        Assert.True(question.IsClosing);
        // Clicks the spot through the raw input while the view is still leaving; the late click
        // must not overwrite the answer.
        game.World.Input.Click(yes.Area.Center);
        game.WaitUntilClosed<ConfirmationView>();
        Assert.Equal(ConfirmationChoice.Negative, question.Choice);
    }

    [Theory]
    [InlineData("Cocoa", "Cocoa")]
    [InlineData("CloseButton", null)]
    public void A_list_tells_what_was_picked(string pressed, string? picked)
    {
        using var game = new TestGame();
        // The second argument is split at the comma into two entries. Closing without picking
        // leaves Selected null, which tells it apart from any entry.
        var list = game.Open<SelectFromListView>(new SelectFromListViewModel("Generic.Info", "Tea,Cocoa", ','));
        game.Press(pressed);
        game.WaitUntilClosed<SelectFromListView>();
        Assert.Equal(picked, list.Selected);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("help@example.org")]
    public void A_review_is_asked_for_once_a_day_until_it_was_given(string? mail)
    {
        using var game = new TestGame();
        Environment.SetEnvironmentVariable(SupportMail, mail);
        Assert.True(Asks());
        game.Press("Not really");
        // The offer to write is pressed only in the case with a support address; without one the
        // view has to close after "Not really" alone.
        if (mail is not null)
            game.Press("Write to us");
        game.WaitUntilClosed<ReviewGameView>();
        Assert.False(Asks());

        // 25 hours take the clock past the daily limit, and the restart shows that the earlier
        // question was remembered in saved data.
        game.Restart(after: TimeSpan.FromHours(25));
        Assert.True(Asks());
        game.Press("Very much");
        game.Press("Open the page");
        Assert.True(S.PlayerModel.BlackboardModel.IsToggleOn(BlackboardModel.ReviewGameId));
        Assert.False(Asks());

        // Asking has a side effect: if the question is due, the view opens and the task stays
        // pending until it is answered. A task that is already complete means nothing was asked.
        static bool Asks() => !ReviewGameView.OpenIfNotReviewedYetAsync("https://example.org").IsCompleted;
    }

    /// <summary>
    /// Times that fall in the night move to 08:00. From 14:50, 26100 seconds are 7 h 15 min, giving
    /// 22:05, which is already too late; 07:30 a day later is still too early. A reminder only 4
    /// seconds away is dropped, hence null.
    /// </summary>
    [Theory]
    [InlineData("14:20", 3600, "15:20")]
    [InlineData("23:10", 86400, "08:00")]
    [InlineData("07:30", 86400, "08:00")]
    [InlineData("14:50", 26100, "08:00")]
    [InlineData("14:20", 4, null)]
    public void Reminders_keep_the_night_quiet(string leaves, long seconds, string? rings)
    {
        var now = new DateTime(2027, 3, 1) + TimeSpan.Parse(leaves);
        var plan = new ReminderPlan(now);
        plan.AddNotification("Title", "Text", seconds);

        Assert.Equal(rings, plan.InOrder().Select(reminder => $"{now.AddSeconds(reminder.SecondsToTrigger):HH:mm}").SingleOrDefault());
    }

    [Theory]
    [InlineData("Allow", NotificationPermission.Allowed)]
    [InlineData("Later", NotificationPermission.NotGiven)]
    public void Reminders_are_asked_for_once_and_planned_in_order(string answer, NotificationPermission permission)
    {
        using var game = new TestGame();
        var desk = new Desk();
        var service = S.LocalNotificationService!;
        service.Init(desk);
        service.RequestAuthorization();
        game.WaitFor<AcceptLocalNotificationView>();
        game.Press(answer);
        game.WaitUntilClosed<AcceptLocalNotificationView>();
        // Asking again after either answer must not bring the popup back; the two seconds that
        // follow give it the chance to appear.
        service.RequestAuthorization();
        game.Run(2);
        service.ScheduleNotifications();

        Assert.False(S.ViewManager.IsOpen<AcceptLocalNotificationView>());
        Assert.Equal(permission, desk.Permission);
        Assert.Equal(["Your room is made up", "The boilers are waiting", "A parcel at the desk"],
            desk.Sent.Select(sent => sent.Title).TakeLast(3));
        // Badges count up from 1 in sending order without gaps. The reminders are planned even
        // when the answer was "Later".
        Assert.Equal(Enumerable.Range(1, desk.Sent.Count), desk.Sent.Select(sent => sent.BadgeNumber));
    }

    [Fact]
    public void The_own_profile_comes_from_the_server()
    {
        using var game = new TestGame("World 8");
        S.PlayerModel.SavePlayerProfile();
        // Gives the saved profile time to reach the server before it is requested from there.
        game.Run(1);
        // Not awaited, because WaitFor below has to keep the game running while the profile loads.
        // WrapErrors takes charge of the task.
        PlayerProfileViewHelpers.OpenPlayerProfileViewAsync(S.Nakama!.UserId).WrapErrors();
        var profile = game.WaitFor<PlayerProfileView>().Context!;

        Assert.Equal(S.PlayerModel.CurrentCharacter, profile.Hero!.Id);
        Assert.Equal(S.PlayerModel.CharactersModel.Items.Count, profile.Heroes.Count);
        Assert.NotNull(profile.Slots[0].Item);
        Assert.False(profile.ReportPlayerAvailable);
    }

    /// <summary>
    /// An empty item, an unknown id, a rarity of 99 and null badges are tolerated. A missing or
    /// non-numeric level, a null item or a malformed character makes Read return null.
    /// </summary>
    [Theory]
    [InlineData("\"level\":3,\"equipment\":[{},{\"id\":\"Unheard\",\"rarity\":99}],\"badges\":null", true)]
    [InlineData("\"equipment\":[]", false)]
    [InlineData("\"level\":\"high\",\"equipment\":[]", false)]
    [InlineData("\"level\":3,\"equipment\":[null]", false)]
    [InlineData("\"level\":3,\"equipment\":[],\"characters\":[{\"S\":1}]", false)]
    public void A_stranger_s_profile_is_shown_or_refused_but_breaks_nothing(string fields, bool isShown)
    {
        using var game = new TestGame();
        // With three dollar signs, three braces mark the inserted value. Of the five closing
        // braces, the last two therefore belong to the JSON.
        var profile = PublishedProfile.Read($$$"""
            {"playerProfile":{"attack":1,"hp":1,"currentCharacter":"Nobody","upgradesNumber":0,"upgrades":[],{{{fields}}}}}
            """);

        Assert.Equal(isShown, profile is not null);
        if (profile is null)
            return;

        game.Open<PlayerProfileView>(new PlayerProfileViewModel("stranger", profile));
        game.Press("Report");
        game.WaitFor<Drovane.Screens.Leagues.ReportPlayerView>();
    }

    [Fact]
    public void Boosts_of_a_pass_add_up_without_harm_to_their_names()
    {
        using var game = new TestGame();
        // The percentage is the last part of the id, so 15 and 10 must merge into one boost whose
        // id ends in 25 with every other part unchanged.
        List<RewardItemViewModel> boosts = [Boost(15), Boost(10)];

        var combined = Assert.Single(SeasonalPassConfirmationMoreInfoViewModel.CombineBoosts(boosts));
        Assert.Equal("Boost/Pass10/CoreGameReward/Soft/25", combined.RewardItemModel.Id);
        game.Open<SeasonalPassConfirmationMoreInfoView>(new SeasonalPassConfirmationMoreInfoViewModel());

        static RewardBoostViewModel Boost(int percent) => new(new RewardItemModel($"Boost/Pass10/CoreGameReward/Soft/{percent}", -1, 1));
    }

    /// <summary>
    /// Records what the service sends. Permission keeps the enum's default until authorization is
    /// requested, and the "Later" case expects that default to be NotGiven.
    /// </summary>
    private sealed class Desk : ILocalNotificationPlatform
    {
        public List<LocalNotification> Sent { get; } = [];

        public NotificationPermission Permission { get; private set; }

        public Task RequestAuthorizationAsync() => Task.FromResult(Permission = NotificationPermission.Allowed);

        public void SendNotification(LocalNotification notification) => Sent.Add(notification);

        /// <summary>
        /// Emptying the list leaves in Sent only what was sent since the last cancel, so badge
        /// numbers can be compared with its count.
        /// </summary>
        public void CancelAllScheduledNotifications() => Sent.Clear();
    }
}
