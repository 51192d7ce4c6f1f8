using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>The way of a leap: up to its peak and down to where it ends, as fast as falling may become.</summary>
/// <param name="Way">From the feet at its start to those at its end.</param>
/// <param name="Rise">How high it goes above its start.</param>
internal readonly record struct LeapArc(Vector2 Way, float Rise)
{
    public float Seconds(ControllerParameters parameters)
    {
        var (up, down, fastest) = (-parameters.Gravity, -parameters.Gravity * parameters.FallMultiplier, parameters.MaxSpeed.Y);
        var gaining = fastest * fastest / (2f * down);
        var fall = Rise - Way.Y;
        return MathF.Sqrt(2f * Rise / up) + (gaining >= fall ? MathF.Sqrt(2f * fall / down) : fastest / down + (fall - gaining) / fastest);
    }

    public Vector2 StartSpeed(ControllerParameters parameters) =>
        new(Way.X / Seconds(parameters), MathF.Sqrt(2f * Rise * -parameters.Gravity));
}
