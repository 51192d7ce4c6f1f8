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

    /// <summary>It walks into another of its kind: two in one place look like one. Between two it goes on.</summary>
    protected bool IsTwinAhead(float direction)
    {
        if (DrovaneLevelManager.Instance is not { } room)
            return false;

        var (isAhead, isBehind, size) = (false, false, Controller.Size);
        foreach (var other in room.Enemies)
        {
            if (other == Character || !other.Exists() || other.Object.Name != Object.Name)
                continue;

            var way = other.Position - Position;
            if (MathF.Abs(way.X) >= size.X || MathF.Abs(way.Y) >= size.Y)
                continue;

            isAhead |= way.X * direction > 0f;
            isBehind |= way.X * direction < 0f;
        }
        return isAhead && !isBehind;
    }

    /// <summary>The ground ends right before its feet.</summary>
    protected bool IsEdgeAhead(float direction)
    {
        if (!Controller.State.IsGrounded)
            return false;

        var foot = direction < 0f ? Controller.BottomLeft : Controller.BottomRight;
        return !Physics.Ray(foot + new Vector2(0f, Controller.RayOffset), -Vector2.UnitY, EdgeDepth, Controller.PlatformMask, out _,
            solids: true, but: Object);
    }
}
