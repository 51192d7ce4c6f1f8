namespace Drovane.Kit;

// Up the wall it walks into, over the top and on.
public partial class HorizontalMovement
{
    // Keeps it at the wall.
    private const float Press = 1f;

    [Authored("Goes up the walls it walks into.")] public bool CanClimbWalls { get; set; }

    public bool IsClimbing { get; private set; }

    /// <summary>Upward speed on the wall; negative on the way down, 0 when not climbing.</summary>
    public float ClimbMovement { get; private set; }

    /// <summary>Where the wall is that it climbs or climbed last.</summary>
    public Side WallSide { get; private set; }

    public void StopClimbing()
    {
        if (!IsClimbing)
            return;

        IsClimbing = false;
        ClimbMovement = 0f;
        Controller.GravityActive(true);
    }

    private bool Climb(float move)
    {
        if (!IsClimbing && !StartClimbing(move))
            return false;

        var towards = WallSide == Side.Left ? -1f : 1f;
        var speed = FullSpeed;
        if (!Controller.State.IsColliding(WallSide))
        {
            // Past the top, or the wall is gone.
            StopClimbing();
            Controller.SetForce(new(towards * speed, 0f));
            return true;
        }

        var up = move * towards;
        // The player lets go by turning away; who steers itself climbs down.
        if (Movement.Current == MovementState.Jumping || (up < 0f && (Input is not null || Controller.State.IsGrounded)))
        {
            StopClimbing();
            return false;
        }

        ClimbMovement = up * speed;
        Controller.SetForce(new(towards * Press, ClimbMovement));
        return true;
    }

    private bool StartClimbing(float move)
    {
        var side = move < 0f ? Side.Left : Side.Right;
        if (!CanClimbWalls || move == 0f || Movement.Current == MovementState.Jumping || !Controller.State.IsColliding(side))
            return false;

        (IsClimbing, WallSide) = (true, side);
        Controller.GravityActive(false);
        return true;
    }
}
