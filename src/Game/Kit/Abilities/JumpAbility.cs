namespace Drovane.Kit;

/// <summary>
/// Jumps to an exact height, forgives a press that comes a little early or late, and ends sooner when the button is let go.
/// </summary>
public class JumpAbility : CharacterAbility
{
    private const float DropSeconds = 0.15f;
    private const float Hair = 1e-4f;

    private WallJumpAbility? _wallJump;
    private float _sinceGround;
    private float _sinceJump;
    private float _pressLeft;
    private bool _isShortened;

    [Authored("How high, in units.")] public float JumpHeight { get; set; } = 3.4f;

    [Authored("Jumps before it must land.")] public int NumberOfJumps { get; set; } = 1;

    [Authored("Jumps when the button is let go.")] public bool OnRelease { get; set; }

    [Authored("Seconds that even the shortest jump rises at full speed.")] public float MinimumAirTime { get; init; } = 0.05f;

    [Authored("The rising speed is divided by this when the button is let go.")] public float ReleaseFactor { get; init; } = 2.8f;

    [Authored("Seconds after an edge in which it still jumps.")] public float LateSeconds { get; init; } = 0.1f;

    [Authored("Seconds before landing in which a press already counts.")] public float EarlySeconds { get; init; } = 0.12f;

    public int JumpsLeft { get; private set; }

    public virtual bool CanJump => IsFree && JumpsLeft > 0 && Movement.Current is not (MovementState.Dashing or MovementState.FollowingPath)
        && !(Movement.Current == MovementState.WallClinging && _wallJump is { AbilityPermitted: true });

    /// <summary>The button of this jump is still held.</summary>
    protected bool IsHeld { get; private set; }

    /// <summary>The speed that carries it as high as it jumps.</summary>
    protected float JumpSpeed => MathF.Sqrt(2f * JumpHeight * MathF.Abs(Controller.Parameters.Gravity));

    public void ResetJumps() => JumpsLeft = NumberOfJumps;

    protected override void Initialization()
    {
        _wallJump = Character.FindAbility<WallJumpAbility>();
        ResetJumps();
    }

    protected internal override void HandleInput()
    {
        var button = Input!.Jump.State;
        if (button == (OnRelease ? ButtonState.ButtonUp : ButtonState.ButtonDown))
            JumpStart();
        else if (button == (OnRelease ? ButtonState.Off : ButtonState.ButtonUp))
            JumpStop();
    }

    protected internal override void ProcessAbility()
    {
        CountGround();
        if (_pressLeft > 0f && CanJump)
            Launch();
        _pressLeft -= Time.Delta;

        if (Movement.Current != MovementState.Jumping)
            return;

        if (!IsHeld && !_isShortened && _sinceJump > MinimumAirTime - Hair && Controller.Speed.Y > 0f)
            ShortenJump();
        _sinceJump += Time.Delta;
        if (Controller.State.IsFalling)
            Movement.Change(MovementState.Falling);
    }

    /// <summary>Jumps now, or on landing if that is near.</summary>
    public virtual void JumpStart()
    {
        IsHeld = true;
        if (Input is { } input && input.PrimaryMovement.Y < -input.Threshold.Y && StandsOnOneWay)
            DropThrough();
        else if (CanJump)
            Launch();
        else
            _pressLeft = EarlySeconds;
    }

    /// <summary>The button was let go: rises no further than it must.</summary>
    public virtual void JumpStop() => IsHeld = false;

    /// <summary>Falls through the one-way platform it stands on.</summary>
    public void DropThrough()
    {
        if (!StandsOnOneWay)
            return;

        Controller.LeaveMovingPlatform();
        Controller.OneWayOff(DropSeconds);
    }

    protected internal override void ResetAbility()
    {
        (_pressLeft, IsHeld) = (0f, false);
        ResetJumps();
    }

    /// <summary>Pushes it off; the states are set already.</summary>
    protected virtual void ApplyForce() => Controller.SetForceVertical(JumpSpeed + MathF.Max(Controller.GroundSpeed.Y, 0f));

    protected virtual void ShortenJump()
    {
        _isShortened = true;
        Controller.SetForceVertical(Controller.Speed.Y / ReleaseFactor);
    }

    private bool StandsOnOneWay => Controller.StandingOn is { } ground && PlatformLayers.OneWay.Has(ground.Layer);

    private void Launch()
    {
        JumpsLeft--;
        _pressLeft = 0f;
        _sinceJump = 0f;
        _isShortened = false;
        // No second jump from the same edge.
        _sinceGround = LateSeconds;
        Movement.Change(MovementState.Jumping);
        ApplyForce();
        Bus.Raise(new CharacterEvent(Character, CharacterEventKind.Jump));
    }

    private void CountGround()
    {
        if (Controller.State.IsGrounded && Controller.Speed.Y <= 0f)
        {
            _sinceGround = 0f;
            ResetJumps();
            return;
        }

        if (_sinceGround >= LateSeconds - Hair)
            return;

        _sinceGround += Time.Delta;
        // The jump from the ground is lost with the ground.
        if (_sinceGround >= LateSeconds - Hair)
            JumpsLeft--;
    }
}
