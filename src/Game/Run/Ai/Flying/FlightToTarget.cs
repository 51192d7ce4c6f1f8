/*
 * Sets Fly.Move towards the target in PerformAction, by a FlyOn that the second class replaces
 * with a straight line. Without a target the last move stays; leaving the state clears it.
 */
namespace Drovane.Run.Ai;

/// <summary>Flies to its target: level with it first on one axis, then on the other.</summary>
public class AIActionFlyToTarget : AIFlyAction
{
    [Authored("Near enough.")] public float MinimumDistance { get; init; } = 1f;

    protected internal override void PerformAction() => FlyOn();

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    protected virtual void FlyOn()
    {
        if (Target is not { } target)
            return;

        var way = target.Position - Position;
        Fly.Move = new(Steer(way.X), Steer(way.Y));
    }

    /// <summary>
    /// With a distance of 1, a target 6 across and 2 up gives (1, 1), then (1, 0) once the height
    /// differs by less than 1.
    /// </summary>
    private float Steer(float way) => MathF.Abs(way) < MinimumDistance ? 0f : MathF.Sign(way);
}

/// <summary>Takes the straight line.</summary>
public sealed class AIActionFlyDirectlyTowardsTarget : AIActionFlyToTarget
{
    protected override void FlyOn()
    {
        if (Target is { } target)
            Fly.Move = Vector2.Distance(target.Position, Position) < MinimumDistance ? default : DirectionTo(target);
    }
}
