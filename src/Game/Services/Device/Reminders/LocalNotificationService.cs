/*
 * Hands the platform a fresh plan of reminders when the game is paused or quits, and cancels it on
 * return or when the service is destroyed. Init has to come first: it stores the platform, but
 * only while the feature is on and the game data and player are there. RequestAuthorization
 * separately asks the player for consent and remembers once it is given.
 */
using Drovane.Model.Features;

namespace Drovane.Services;

/// <summary>Plans reminders when the player leaves, and drops them when they are back.</summary>
public sealed class LocalNotificationService : SceneService
{
    private const string RequestAsked = "LocalNotificationAuthRequest";
    private const float SecondsBeforeAsking = 0.7f;

    private ILocalNotificationPlatform? _platform;
    private long _testNotificationInSeconds;

    private static bool IsOn =>
        Maybe.GameData is not null && Maybe.PlayerModel is not null && FeatureSwitch.IsEnabled("LocalNotifications");

    public void Init(ILocalNotificationPlatform platform)
    {
        if (!IsOn)
            return;

        _platform = platform;
        platform.CancelAllScheduledNotifications();
    }

    /// <summary>Asks whether the player wants reminders, unless that is settled.</summary>
    public void RequestAuthorization()
    {
        if (IsOn && _platform is not null && !S.PlayerPrefs.GetBool(RequestAsked))
            AskAsync(_platform).WrapErrors();
    }

    /// <summary>
    /// Kept until the next schedule, which plans it once and resets it. 0 means none.
    /// </summary>
    public void DebugCreateTestNotification(long seconds) => _testNotificationInSeconds = seconds;

    public void ScheduleNotifications()
    {
        if (!IsOn || _platform is null)
            return;

        var plan = new ReminderPlan(S.TimeService.GetLocalDateTime());
        plan.AddUsualOnes();
        if (_testNotificationInSeconds > 0)
        {
            plan.AddNotification("Test", "This is a test notification", _testNotificationInSeconds);
            S.Log.Info("Scheduled test notification");
            _testNotificationInSeconds = 0;
        }
        // A pause may be followed by a quit, so the earlier plan goes first, or its reminders
        // would show twice. It is cancelled even when the switch below keeps new ones from being
        // sent.
        _platform.CancelAllScheduledNotifications();
        if (FeatureSwitch.IsEnabled("LocalNotificationAndroid"))
            plan.InOrder().ForEach(_platform.SendNotification);
    }

    public override void Destroy() => _platform?.CancelAllScheduledNotifications();

    protected override void OnAppPause(bool paused)
    {
        if (paused)
            ScheduleNotifications();
        else
            _platform?.CancelAllScheduledNotifications();
    }

    protected override void OnAppQuit() => ScheduleNotifications();

    /// <summary>
    /// The request is marked as settled only when permission exists or was just given. After a no,
    /// or where nothing can show reminders, the next RequestAuthorization starts over.
    /// </summary>
    private async Task AskAsync(ILocalNotificationPlatform platform)
    {
        if (platform.Permission == NotificationPermission.Unavailable)
            return;

        if (platform.Permission == NotificationPermission.NotGiven)
        {
            if (!await WantsRemindersAsync())
                return;

            await platform.RequestAuthorizationAsync();
        }
        S.PlayerPrefs.SetBool(RequestAsked, true);
        S.PlayerPrefs.Save();
    }

    private async Task<bool> WantsRemindersAsync()
    {
        if (!AcceptLocalNotificationView.MayAsk)
            return false;

        Ui.InputOn = false;
        await Wait.Real(SecondsBeforeAsking);
        Ui.InputOn = true;
        // Input is back on by now, so leaving here doesn't keep it blocked. The service may have
        // been destroyed during the wait, and the popup may not open.
        if (!IsAlive || S.ViewManager.Open<AcceptLocalNotificationView>() is not { } question)
            return false;

        await question.WaitForPopupToCloseAsync();
        return question.EnabledClicked;
    }
}
