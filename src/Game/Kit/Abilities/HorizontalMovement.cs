namespace Drovane.Kit;

/// <summary>Walks and runs, and climbs the walls it walks into if it can.</summary>
public class HorizontalMovement : CharacterAbility
{
    private const float Least = 0.1f;
    // Keeps it at the wall.
    private const float Press = 1f;

    private float _move;
    private float _unsteeredLeft;

    [Authored("Units a second.")] public float MovementSpeed { get; set; } = 6.5f;

    /// <summary>The product of everything that makes the fighter faster or slower now. Only the fighter sets it.</summary>
    public float SpeedMultiplier { get; set; } = 1f;

    /// <summary>How well its feet hold: 1 as usual, less on ice, where it takes longer to stop.</summary>
    public float Grip { get; set; } = 1f;

    /// <summary>Units a second, everything counted.</summary>
    public float FullSpeed => MovementSpeed * SpeedMultiplier;

    [Authored("Seconds to full speed.")] public float StartSeconds { get; init; } = 0.08f;

    [Authored("Seconds from full speed to a standstill.")] public float StopSeconds { get; init; } = 0.06f;

    [Authored("Turns to where it goes.")] public bool FacesMovement { get; set; } = true;

    /// <summary>Stands, but may turn.</summary>
    public bool MovementForbidden { get; set; }

    /// <summary>Present speed as a part of its full one.</summary>
    public float NormalizedSpeed => MovementSpeed > 0f ? MathF.Abs(Controller.Speed.X) / MovementSpeed : 0f;

    [Authored("Goes up the walls it walks into.")] public bool CanClimbWalls { get; set; }

    public bool IsClimbing { get; private set; }

    /// <summary>Upward speed on the wall; negative on the way down, 0 when not climbing.</summary>
    public float ClimbMovement { get; private set; }

    /// <summary>Where the wall is that it climbs or climbed last.</summary>
    public Side WallSide { get; private set; }

    /// <summary>−1 for full speed to the left, 1 to the right. Holds until it is set again.</summary>
    public void SetHorizontalMove(float move) => _move = Math.Clamp(move, -1f, 1f);

    /// <summary>Leaves the speed alone for a while, whatever the player wants.</summary>
    public void LetFly(float seconds) => _unsteeredLeft = seconds;

    public void StopClimbing()
    {
        if (!IsClimbing)
            return;

        IsClimbing = false;
        ClimbMovement = 0f;
        Controller.GravityActive(true);
    }

    // A stick works like the keys: there is no reason to run at half speed.
    protected internal override void HandleInput()
    {
        var x = Input!.PrimaryMovement.X;
        SetHorizontalMove(MathF.Abs(x) < Input.Threshold.X ? 0f : MathF.Sign(x));
    }

    protected internal override void ProcessAbility()
    {
        if (!MovesOnFoot())
        {
            StopClimbing();
            return;
        }

        // Whoever may not walk comes to a standstill.
        var move = IsFree && !MovementForbidden ? _move : 0f;
        if (IsFree && FacesMovement && Character.CanFlip && _move != 0f)
            Character.Face(_move < 0f ? Facing.Left : Facing.Right);
        _unsteeredLeft -= Time.Delta;
        if (_unsteeredLeft <= 0f && !Climb(move))
            Accelerate(move * FullSpeed);
        if (IsFree)
            ShowState();
    }

    protected internal override void ResetAbility()
    {
        _move = _unsteeredLeft = 0f;
        StopClimbing();
    }

    // The dead fly on as the blow threw them, and others have their way with whoever is controlled.
    private bool MovesOnFoot() => Condition.Current != CharacterCondition.ControlledMovement
        && (Condition.Current != CharacterCondition.Dead || Controller.State.IsGrounded)
        && Movement.Current is not (MovementState.Dashing or MovementState.WallClinging or MovementState.LadderClimbing
            or MovementState.Flying or MovementState.FollowingPath);

    private void Accelerate(float wanted)
    {
        var speed = Controller.Speed.X;
        var isGaining = wanted * speed >= 0f && MathF.Abs(wanted) > MathF.Abs(speed);
        var full = MovementSpeed * MathF.Max(SpeedMultiplier, 1f);
        var change = full * Time.Delta / MathF.Max(isGaining ? StartSeconds : StopSeconds / Grip, 0.001f);
        Controller.SetForceHorizontal(speed + Math.Clamp(wanted - speed, -change, change));
    }

    private void ShowState()
    {
        // The frame of a jump still stands on the ground.
        if (Controller.State.IsGrounded && Controller.Speed.Y <= 0f)
        {
            if (Movement.Current != MovementState.Pushing)
                Movement.Change(MathF.Abs(Controller.Speed.X) > Least ? MovementState.Walking : MovementState.Idle);
        }
        else if (!IsClimbing && Controller.State.IsFalling
            && Movement.Current is MovementState.None or MovementState.Idle or MovementState.Walking or MovementState.Jumping
                or MovementState.Pushing)
            Movement.Change(MovementState.Falling);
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
        // The player lets go by turning away; whoever steers itself climbs down.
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
