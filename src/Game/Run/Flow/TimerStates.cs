namespace Drovane.Run.Flow;

internal enum TimerState
{
    Green = 0,
    Yellow = 1,
    Red = 2,
}

/// <summary>How urgent the time on the screen is.</summary>
internal static class TimerStates
{
    public static TimerState Of(long millisecondsLeft, long warning) =>
        millisecondsLeft < 1 ? TimerState.Red : millisecondsLeft <= warning ? TimerState.Yellow : TimerState.Green;

    public static Color ColorOf(TimerState state) => state switch
    {
        TimerState.Yellow => new(1f, 235f / 255f, 4f / 255f),
        TimerState.Red => new(1f, 0f, 0f),
        _ => Color.White,
    };
}

/// <summary>Ticks while the best time is still to be beaten.</summary>
internal sealed class TimerAlarm
{
    private const double Pause = 2d;

    private double _next = double.PositiveInfinity;
    private TimerState _state;

    public void Follow(TimerState state)
    {
        if (state != _state)
            (_state, _next) = (state, state == TimerState.Yellow ? Time.Now : double.PositiveInfinity);
        if (Time.Now < _next)
            return;

        _next += Pause;
        Audio.Play("SpeedrunTimer");
    }

    public void Stop() => (_state, _next) = (TimerState.Green, double.PositiveInfinity);
}
