namespace Drovane.Foundation;

/// <summary>Remembers when something last happened, to tell when a stored copy is too old.</summary>
public static class PlayerPrefHelpers
{
    private const string EventPrefix = "PlayerPrefEvent.";

    public static void RefreshEvent(string eventId)
    {
        if (Maybe.PlayerPrefs is not { } prefs || Maybe.TimeService is not { } time)
            return;

        prefs.SetLong(EventPrefix + eventId, time.GetUnixTimeSeconds());
        prefs.Save();
    }

    /// <summary>False as well for an event that never happened.</summary>
    public static bool HasEventExpired(string eventId, TimeSpan expiryTime)
    {
        if (Maybe.PlayerPrefs is not { } prefs || Maybe.TimeService is not { } time)
            return false;

        var now = time.GetUnixTimeSeconds();
        return now > prefs.GetLong(EventPrefix + eventId, now) + (long)expiryTime.TotalSeconds;
    }
}
