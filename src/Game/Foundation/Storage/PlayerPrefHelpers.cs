namespace Drovane.Foundation;

/// <summary>Remembers when something last happened, to tell when a stored copy is too old, and writes while the game goes on.</summary>
public static class PlayerPrefHelpers
{
    private const string EventPrefix = "PlayerPrefEvent.";

    /// <summary>Done soon, without stopping the game for the disk.</summary>
    public static void SaveSoon()
    {
        if (Maybe.PlayerPrefs is { } prefs)
            PoolWork.Run(() =>
            {
                prefs.Save();
                return true;
            }).WrapErrors();
    }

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
