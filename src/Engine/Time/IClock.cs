namespace Drovane.Engine;

/// <summary>Where real time and the date come from. Headless runs bring their own.</summary>
public interface IClock
{
    /// <summary>Seconds since the program started.</summary>
    double RealSeconds { get; }

    DateTime UtcNow { get; }
}

/// <summary>The machine's own clock.</summary>
public sealed class SystemClock : IClock
{
    private readonly long _start = System.Diagnostics.Stopwatch.GetTimestamp();

    public double RealSeconds => System.Diagnostics.Stopwatch.GetElapsedTime(_start).TotalSeconds;

#pragma warning disable RS0030 // the one place that reads it
    public DateTime UtcNow => DateTime.UtcNow;
#pragma warning restore RS0030
}

/// <summary>Goes as the machine's clock does, from another moment on.</summary>
public sealed class ShiftedClock(DateTime start) : IClock
{
    private readonly SystemClock _machine = new();

    public double RealSeconds => _machine.RealSeconds;

    public DateTime UtcNow => start.AddSeconds(RealSeconds);
}

/// <summary>A clock that only moves when told to: for tests and headless runs.</summary>
public sealed class ManualClock(DateTime start) : IClock
{
    public ManualClock() : this(new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc)) { }

    public double RealSeconds { get; private set; }

    public DateTime UtcNow { get; set; } = start;

    public void Advance(double seconds)
    {
        RealSeconds += seconds;
        UtcNow = UtcNow.AddTicks((long)(seconds * TimeSpan.TicksPerSecond));
    }
}
