using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>A jump with what heroes, perks and slopes add to it.</summary>
public sealed class CharacterJump : JumpAbility
{
    // A step down is no landing.
    private const int LeastFramesFallen = 2;

    private HorizontalMovement? _walk;
    private float? _sinceLanded;
    private int _framesFallen;
    private bool _isThrown;
    private bool _wasJumping;

    /// <summary>Raised when the answer of <see cref="IsJumpingOrJustJumped"/> changes.</summary>
    public event Action<bool>? OnJumpingOrJustLandedStatusChanged;

    [Authored("The stick starts and ends jumps, not the button.")] public bool JumpOnJoystickUp { get; init; }

    [Authored("Sounds with each jump.")] public string JumpSfx { get; init; } = "";

    [Authored("Sounds with a jump in the air.")] public string JumpAgainSfx { get; init; } = "";

    /// <summary>With the stick down, a jump in the air pushes downwards.</summary>
    public bool IsDownJump { get; set; }

    /// <summary>Units a second at the start of such a jump.</summary>
    public float DownJumpStrength { get; set; }

    /// <summary>Something throws it up. That rises as far as it does, whatever the button does.</summary>
    public void SetJumpState()
    {
        _isThrown = true;
        Movement.Change(MovementState.Jumping);
    }

    /// <summary>Whether it is in the air, or has landed less than so many seconds ago.</summary>
    public bool IsJumpingOrJustJumped(float seconds)
    {
        var isJumping = Movement.Current is MovementState.Jumping or MovementState.Falling or MovementState.Jetpacking
            || _sinceLanded < seconds;
        if (isJumping != _wasJumping)
        {
            _wasJumping = isJumping;
            OnJumpingOrJustLandedStatusChanged?.Invoke(isJumping);
        }
        return isJumping;
    }

    public void JumpDownFromOneWayPlatformStart()
    {
        if (Controller.State.IsGrounded)
            DropThrough();
    }

    protected override void OnEnabled() => Movement.Changed += OnMovementChanged;

    protected override void OnDisabled() => Movement.Changed -= OnMovementChanged;

    protected override void Initialization()
    {
        base.Initialization();
        _walk = Character.FindAbility<HorizontalMovement>();
    }

    protected internal override void HandleInput()
    {
        if (!JumpOnJoystickUp)
        {
            base.HandleInput();
            return;
        }

        var isUp = Input!.PrimaryMovement.Y >= Input.Threshold.Y;
        if (isUp && !IsHeld)
            JumpStart();
        else if (!isUp && IsHeld)
            JumpStop();
    }

    protected internal override void ProcessAbility()
    {
        base.ProcessAbility();
        _framesFallen = Movement.Current == MovementState.Falling ? _framesFallen + 1 : 0;
        _sinceLanded += Time.Delta;
    }

    protected internal override void ResetAbility()
    {
        base.ResetAbility();
        _isThrown = false;
    }

    protected override void ApplyForce()
    {
        _isThrown = false;
        var isInAir = !Controller.State.IsGrounded;
        if (_walk is { ClimbMovement: not 0f } climber)
            JumpOffWall(climber);
        else if (IsDownJump && isInAir && Input is { } input && input.PrimaryMovement.Y < -input.Threshold.Y)
            Controller.SetForceVertical(-DownJumpStrength);
        else
            base.ApplyForce();

        Audio.Play(isInAir && JumpAgainSfx.Length > 0 ? JumpAgainSfx : JumpSfx);
        RunPools.Spawn("LandingDust", Controller.Bottom);
        if (Character.CharacterType == CharacterType.Player)
            Maybe.PlayerModel?.BlackboardModel.IncreaseCounter("Jump", 1);
    }

    protected override void ShortenJump()
    {
        if (!_isThrown)
            base.ShortenJump();
    }

    private void JumpOffWall(HorizontalMovement climber)
    {
        var away = climber.WallSide == Side.Left ? 1f : -1f;
        climber.StopClimbing();
        climber.SetHorizontalMove(away);
        Controller.SetForceHorizontal(away * JumpSpeed);
    }

    private void OnMovementChanged(MovementState from, MovementState to)
    {
        if (from is MovementState.Jumping or MovementState.Jetpacking
            || (from == MovementState.Falling && _framesFallen >= LeastFramesFallen))
            _sinceLanded = 0f;
    }
}
