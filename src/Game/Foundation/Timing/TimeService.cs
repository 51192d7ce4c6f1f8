namespace Drovane.Foundation;

/// <summary>
/// The time of day for everything that isn't a game rule. Between two refreshes it follows the running time of the
/// program, so that setting the computer's clock doesn't make it jump.
/// </summary>
public sealed class TimeService : IService
{
    private DateTimeOffset _baseTime;
    private double _realSecondsAtBase;
    private long _debugOffsetSeconds;

    public TimeService() => RefreshDeviceTime();

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>Reads the computer's clock again, as after the game was paused.</summary>
    public void RefreshDeviceTime()
    {
        _baseTime = Time.Clock.UtcNow;
        _realSecondsAtBase = Time.Clock.RealSeconds;
    }

    public long GetUnixTimeMilliseconds() =>
        _baseTime.ToUnixTimeMilliseconds() + (long)((Time.Clock.RealSeconds - _realSecondsAtBase + _debugOffsetSeconds) * 1000);

    public long GetUnixTimeSeconds() => GetUnixTimeMilliseconds() / 1000;

    public DateTimeOffset GetDateTimeOffset() => DateTimeOffset.FromUnixTimeMilliseconds(GetUnixTimeMilliseconds());

    public DateTime GetUniversalDateTime() => GetDateTimeOffset().UtcDateTime;

    public DateTime GetLocalDateTime() => GetDateTimeOffset().LocalDateTime;

    /// <summary>Moves the time for testers; negative goes back.</summary>
    public void DebugAddTimeOffset(long seconds) => _debugOffsetSeconds += seconds;
}
