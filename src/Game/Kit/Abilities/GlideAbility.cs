namespace Drovane.Kit;

/// <summary>Sinks slowly while the jump button is held.</summary>
public class GlideAbility : CharacterAbility
{
    [Authored("Upward speed while gliding; negative sinks.")] public float VerticalForce { get; set; } = -2f;

    public bool IsGliding => Movement.Current == MovementState.Gliding;

    protected internal override void HandleInput()
    {
        if (IsFree && Controller.State.IsFalling && Input!.Jump.IsDown)
            GlideStart();
        else if (!Input!.Jump.IsDown)
            GlideStop();
    }

    protected internal override void ProcessAbility()
    {
        if (!IsGliding)
            return;

        if (Controller.State.IsGrounded || !IsFree)
            GlideStop();
        else
            Controller.HoldVertical(VerticalForce);
    }

    protected internal override void OnDeath() => GlideStop();

    protected internal override void ResetAbility() => GlideStop();

    public virtual void GlideStart()
    {
        if (IsFree)
            Movement.Change(MovementState.Gliding);
    }

    public virtual void GlideStop()
    {
        if (IsGliding)
            Movement.Change(Controller.State.IsGrounded ? MovementState.Idle : MovementState.Falling);
    }
}
