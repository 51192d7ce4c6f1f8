/*
 * Keeps a controller's findings as flags: BeginFrame saves the last ground contact and lowers the
 * contact flags, then the ray casts raise those that apply, so casting before it would lose their
 * results.
 */
namespace Drovane.Kit;

public enum Side
{
    Left,
    Right,
}

/// <summary>What a controller found out in its last frame.</summary>
public sealed class ControllerState
{
    public bool IsGrounded { get; internal set; }

    public bool WasGroundedLastFrame { get; internal set; }

    public bool JustGotGrounded => IsGrounded && !WasGroundedLastFrame;

    public bool IsFalling { get; internal set; }

    /// <summary>Off the ground and on the way up.</summary>
    public bool IsJumping { get; internal set; }

    public bool IsCollidingLeft { get; internal set; }

    public bool IsCollidingRight { get; internal set; }

    public bool IsCollidingAbove { get; internal set; }

    public bool IsCollidingBelow { get; internal set; }

    public bool HasCollisions => IsCollidingLeft || IsCollidingRight || IsCollidingAbove || IsCollidingBelow;

    /// <summary>Something that moves presses it against something solid.</summary>
    public bool IsCrushed { get; internal set; }

    public bool IsColliding(Side side) => side == Side.Left ? IsCollidingLeft : IsCollidingRight;

    internal void BeginFrame()
    {
        // Must be copied before the next line clears it; CastRaysBelow needs it to reach further
        // down and keep to a falling slope.
        WasGroundedLastFrame = IsGrounded;
        IsGrounded = IsCollidingLeft = IsCollidingRight = IsCollidingAbove = IsCollidingBelow = IsCrushed = false;
    }

    internal void Clear()
    {
        BeginFrame();
        // Comes after BeginFrame, which has just copied the old IsGrounded into
        // WasGroundedLastFrame.
        WasGroundedLastFrame = IsFalling = IsJumping = false;
    }
}
