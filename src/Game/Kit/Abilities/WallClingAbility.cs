namespace Drovane.Kit;

/// <summary>Holds on to a wall while falling towards it, and slides down slowly.</summary>
public class WallClingAbility : CharacterAbility
{
    [Authored("Downward speed at the wall.")] public float SlideSpeed { get; set; } = 1.5f;

    [Authored("Looks away from the wall.")] public bool RevertFacing { get; set; }

    [Authored("Holds on to any wall it touches, until it is steered away.")] public bool InputIndependent { get; set; }

    /// <summary>Where the wall is that it holds on to, or held last.</summary>
    public Side WallSide { get; private set; }

    public bool IsClinging => Movement.Current == MovementState.WallClinging;

    protected internal override void HandleInput()
    {
        var x = Input!.PrimaryMovement.X;
        var isSteered = MathF.Abs(x) >= Input.Threshold.X;
        var side = (isSteered ? x < 0f : Controller.State.IsCollidingLeft) ? Side.Left : Side.Right;
        var isPressing = (isSteered || InputIndependent) && Controller.State.IsColliding(side);
        if (!isPressing || !IsFree || Controller.State.IsGrounded)
            Release();
        else if (!IsClinging && Controller.State.IsFalling)
            Cling(side);
    }

    protected internal override void ProcessAbility()
    {
        if (!IsClinging)
            return;

        Controller.SetForceHorizontal(WallSide == Side.Left ? -1f : 1f);
        Controller.HoldVertical(-SlideSpeed);
    }

    protected internal override void OnDeath() => Release();

    protected internal override void ResetAbility() => Release();

    private void Cling(Side side)
    {
        WallSide = side;
        Movement.Change(MovementState.WallClinging);
        if (RevertFacing)
            Character.Face(side == Side.Left ? Facing.Right : Facing.Left);
    }

    private void Release()
    {
        if (IsClinging)
            Movement.Change(Controller.State.IsGrounded ? MovementState.Idle : MovementState.Falling);
    }
}
