namespace Drovane.Kit;

/// <summary>Shows that it pushes something, and pulls it if it can.</summary>
public class PushAbility : CharacterAbility
{
    [Authored("Pulls what it touches while the stick points down.")] public bool CanPull { get; set; }

    protected internal override void ProcessAbility()
    {
        if (!IsFree || !Controller.State.IsGrounded)
            return;

        var speed = Controller.Speed.X;
        var isPushing = speed != 0f && PushableAt(speed < 0f ? Side.Left : Side.Right) is not null;
        if (!isPushing && CanPull && Input is { } input && input.PrimaryMovement.Y < -input.Threshold.Y)
            isPushing = Pull(speed);
        if (isPushing)
            Movement.Change(MovementState.Pushing);
        else if (Movement.Current == MovementState.Pushing)
            Movement.Change(MovementState.Idle);
    }

    private bool Pull(float speed)
    {
        if (speed == 0f || PushableAt(speed < 0f ? Side.Right : Side.Left) is not { } body)
            return false;

        body.Push(new(speed - body.Velocity.X, 0f));
        return true;
    }

    private Body? PushableAt(Side side) => Controller.SideCollider(side)?.Object.Get<Body>() is { Kinematic: false } body ? body : null;
}
