using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Steers somebody on foot.</summary>
public abstract class AIWalkAction : AIAction
{
    private const float EdgeDepth = 0.6f;

    protected HorizontalMovement Walk { get; private set; } = null!;

    /// <summary>Stands still when this state ends.</summary>
    protected virtual bool StopsAtEnd => true;

    protected override void Initialization() =>
        Walk = Character.FindAbility<HorizontalMovement>() ?? throw new InvalidOperationException($"{Object.Path} can't walk");

    protected internal override void OnExitState()
    {
        base.OnExitState();
        if (StopsAtEnd)
            Walk?.SetHorizontalMove(0f);
    }

    protected bool IsWallAhead(float direction) => Controller.State.IsColliding(direction < 0f ? Side.Left : Side.Right);

    /// <summary>It walks into somebody on foot: two in one place look like one. Between two it goes on.</summary>
    /// <param name="direction">Where it walks.</param>
    /// <param name="onlyTwins">Walks past all but its own kind.</param>
    protected bool IsFriendAhead(float direction, bool onlyTwins = false)
    {
        if (DrovaneLevelManager.Instance is not { } room)
            return false;

        var (isAhead, isBehind) = (false, false);
        foreach (var other in room.Enemies)
        {
            if ((onlyTwins && other.Object.Name != Object.Name) || StepAside.FindOverlap(Character, other) == 0f)
                continue;

            var way = (other.Position.X - Position.X) * direction;
            isAhead |= way > 0f;
            isBehind |= way < 0f;
        }
        return isAhead && !isBehind;
    }

    /// <summary>The ground ends right before its feet.</summary>
    protected bool IsEdgeAhead(float direction) => IsEdgeAhead(Controller, direction);

    internal static bool IsEdgeAhead(Controller body, float direction)
    {
        if (!body.State.IsGrounded)
            return false;

        var foot = direction < 0f ? body.BottomLeft : body.BottomRight;
        return !Physics.Ray(foot + new Vector2(0f, body.RayOffset), -Vector2.UnitY, EdgeDepth, body.PlatformMask, out _,
            solids: true, but: body.Object);
    }
}
