/*
 * Sets one timer for each reminder and, when it fires, starts the desktop's notification command
 * with the reminder's texts. The timers live in this process, so reminders end with it. Sending
 * needs both the command on the PATH and the player's stored consent.
 */
using System.Diagnostics;

namespace Drovane.Services;

/// <summary>Hands reminders to the desktop's own command when they are due. That works only while the game runs, minimised.</summary>
public sealed class DesktopNotifications : ILocalNotificationPlatform
{
    public const string AllowedPreference = "SettingsReminders";

    private const string Command = "notify-send";

    /// <summary>
    /// A Timer throws on waits beyond about 49.7 days, 2^32 milliseconds; this limit stays below
    /// that.
    /// </summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromDays(45);

    private readonly List<Timer> _timers = [];

    public static bool IsAvailable => !Machine.IsUnattended && (Environment.GetEnvironmentVariable("PATH") ?? "")
        .Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, Command)));

    public NotificationPermission Permission => !IsAvailable ? NotificationPermission.Unavailable
        : S.PlayerPrefs.GetBool(AllowedPreference) ? NotificationPermission.Allowed
        : NotificationPermission.NotGiven;

    public Task RequestAuthorizationAsync()
    {
        S.PlayerPrefs.SetBool(AllowedPreference, true);
        return Task.CompletedTask;
    }

    public void SendNotification(LocalNotification notification)
    {
        var wait = TimeSpan.FromSeconds(notification.SecondsToTrigger);
        // A reminder that is too far off or not permitted is dropped silently. The list keeps the
        // timer from being collected before it fires.
        if (Permission == NotificationPermission.Allowed && wait < LongestWait)
            _timers.Add(new Timer(_ => Show(notification), null, wait, Timeout.InfiniteTimeSpan));
    }

    public void CancelAllScheduledNotifications()
    {
        _timers.ForEach(timer => timer.Dispose());
        _timers.Clear();
    }

    // The texts are arguments after "--", never part of a command line: they may come from downloaded data.
    private static void Show(LocalNotification reminder)
    {
        // Runs on a pool thread, where an uncaught exception would end the game. Process.Start
        // throws a Win32Exception when the command can't be started.
        try
        {
            using var shown = Process.Start(Command, ["--app-name", Machine.Product, "--category", reminder.Group, "--", reminder.Title,
                reminder.Body]);
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning($"DesktopNotifications: {reminder.Identifier} can't be shown: {error.Message}");
        }
    }
}
