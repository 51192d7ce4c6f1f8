using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Steers a flyer.</summary>
public abstract class AIFlyAction : AIAction
{
    private const float ThroughPlanksSeconds = 0.1f;

    protected FlyAbility Fly { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Fly = Character.Require<FlyAbility>();
    }

    /// <summary>On its way down it flies through what it sees through, or it would hang on a plank for ever.</summary>
    protected void FlyThroughPlanks(Vector2 move)
    {
        if (move.Y < 0f)
            Controller.OneWayOff(ThroughPlanksSeconds);
    }

    /// <summary>Stops before what it flies against.</summary>
    protected Vector2 TurnFromObstacles(Vector2 move)
    {
        var state = Controller.State;
        if ((move.X < 0f && state.IsCollidingLeft) || (move.X > 0f && state.IsCollidingRight))
            move.X = -move.X;
        if ((move.Y < 0f && state.IsCollidingBelow) || (move.Y > 0f && state.IsCollidingAbove))
            move.Y = -move.Y;
        return move;
    }

    /// <summary>Away from other enemies that are nearer than that; the nearer, the more.</summary>
    protected Vector2 KeepApart(float distance)
    {
        var push = Vector2.Zero;
        if (DrovaneLevelManager.Instance is not { } room)
            return push;

        foreach (var other in room.Enemies)
            if (other != Character && other.Exists() && Position - other.Position is var away && away.Length() < distance)
                push += UtilsMath.Unit(away) * (1f - away.Length() / distance);
        return push;
    }

    protected Vector2 DirectionTo(SceneObject other) => UtilsMath.Unit(other.Position - Position);
}
