/*
 * Builds the list of reminders for one moment of leaving. AddUsualOnes gathers them from the
 * config, the shop and the leagues, and passes them through AddNotification, which drops what is
 * too soon or lacks a text and moves the rest out of the night. InOrder then sorts and numbers
 * them for delivery.
 */
using Drovane.Model;

namespace Drovane.Services;

/// <summary>What a player who leaves now is to be reminded of.</summary>
/// <param name="now">By the clock on their wall.</param>
public sealed class ReminderPlan(DateTime now)
{
    public const int NoNotificationsAfterHour = 22;
    public const int NoNotificationsBeforeHour = 8;

    private const int MinimumSecondsToSendNotification = 5;
    private const int MostWelcomeBackGifts = 2;

    // So that not everybody asks the server for the results at once.
    private const int LeagueSpreadSeconds = 1200;

    private readonly List<LocalNotification> _reminders = [];

    public void AddUsualOnes()
    {
        var data = S.GameData;
        var times = data.GetConfig("Inactivity.NotificationTimes", "1d;3d");
        // With "1d;3d" the first entry looks up LocalNotification.Inactivity.1d.Time; without such
        // a setting "1d" itself is read as the duration.
        foreach (var time in times.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            Add("Inactivity." + time, Seconds(Config($"LocalNotification.Inactivity.{time}.Time") ?? time));

        if (S.PlayerModel.BlackboardModel.GetCounter("WelcomeBack") <= MostWelcomeBackGifts
            && (Config("LocalNotification.WelcomeBackGift.Time") ?? Config("WelcomeBackGift.Time")) is { } absence)
            Add("WelcomeBackGift", Seconds(absence));

        // These timers count in milliseconds. One with under five seconds left yields no reminder.
        foreach (var item in S.PlayerModel.ShopModel.ShopItemModels.Items)
            if (item is { ShopItemData: { RecurrentSaleTime: not 0, RecurrentSaleCurrency: CurrencyType.Ad } row,
                SalePriceTimerModel: { } timer })
                Add(row.Id, timer.TimeLeft / 1000);

        foreach (var (id, league) in S.LeagueService?.Leagues ?? [])
            if (league is { CurrentTournamentId: not null, ShowLocalNotificationWhenEnded: true })
                Add("League." + id, league.EnrolledTournamentTimeLeft / 1000 + Rng.Range(0, LeagueSpreadSeconds));
    }

    public void AddNotification(string? title, string? text, long secondsToTrigger, bool showBadgeNumber = true)
    {
        var (hasTitle, hasText) = (!string.IsNullOrWhiteSpace(title), !string.IsNullOrWhiteSpace(text));
        // With neither text there is nothing to say, and that is no error; one without the other
        // is a missing translation and is logged below.
        if (secondsToTrigger < MinimumSecondsToSendNotification || (!hasTitle && !hasText))
            return;

        if (hasTitle && hasText)
            _reminders.Add(new(title!, text!, AfterTheNight(secondsToTrigger), showBadgeNumber));
        else
            S.Log.Error($"Local notification is missing a translation and was skipped. Title: '{title}', text: '{text}'");
    }

    public List<LocalNotification> InOrder()
    {
        // Counted in order of delivery, so each badge includes the reminders before it: if the
        // second of three shows none, the numbers are 1, 1, 2.
        var badges = 0;
        return [.. _reminders.OrderBy(reminder => reminder.SecondsToTrigger)
            .Select((reminder, place) => reminder with { Id = place, BadgeNumber = badges += reminder.ShowBadgeNumber ? 1 : 0 })];
    }

    private static string? Config(string key) => S.GameData.GetConfig(key, "") is { Length: > 0 } value ? value : null;

    private static long Seconds(string duration) => ModelTimeHelpers.GetDurationInMilliseconds(duration) / 1000;

    private void Add(string id, long seconds) =>
        AddNotification(Texts.Find($"LocalNotification.{id}.Title"), Texts.Find($"LocalNotification.{id}.Text"), seconds);

    private long AfterTheNight(long seconds)
    {
        // Leaving at 20:00 with 3 hours to wait gives 23:00, so the reminder moves to 8:00 the
        // next day, 43200 seconds away. One due at 3:00 moves to 8:00 the same day.
        var due = now.AddSeconds(seconds);
        if (due.Hour is >= NoNotificationsBeforeHour and < NoNotificationsAfterHour)
            return seconds;

        var morning = due.Date.AddDays(due.Hour < NoNotificationsBeforeHour ? 0 : 1).AddHours(NoNotificationsBeforeHour);
        // Rounded up, because cutting off a fraction would land just before 8:00.
        return (long)Math.Ceiling((morning - now).TotalSeconds);
    }
}
