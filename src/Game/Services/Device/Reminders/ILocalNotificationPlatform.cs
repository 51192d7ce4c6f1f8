namespace Drovane.Services;

public enum NotificationPermission
{
    NotGiven,
    Allowed,

    /// <summary>Nothing on this machine could show a reminder, so nobody is asked.</summary>
    Unavailable,
}

/// <summary>Shows reminders outside the game.</summary>
public interface ILocalNotificationPlatform
{
    NotificationPermission Permission { get; }

    /// <summary>The player has said yes to the game's own question.</summary>
    Task RequestAuthorizationAsync();

    void SendNotification(LocalNotification notification);

    void CancelAllScheduledNotifications();
}

/// <summary>One reminder, with ready texts.</summary>
public sealed record LocalNotification(string Title, string Body, long SecondsToTrigger, bool ShowBadgeNumber = true)
{
    /// <summary>Its place in the order of delivery.</summary>
    public int Id { get; init; }

    public string Identifier => "local_notification_" + Id;

    /// <summary>How many wait unread once it is shown.</summary>
    public int BadgeNumber { get; init; }

    public string Group { get; init; } = "MainChannel";
}
