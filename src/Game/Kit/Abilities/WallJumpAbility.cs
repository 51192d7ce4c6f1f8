namespace Drovane.Kit;

/// <summary>Jumps off the wall it holds on to.</summary>
public class WallJumpAbility : CharacterAbility
{
    // The player still steers towards the wall.
    private const float FlightSeconds = 0.15f;

    private WallClingAbility? _cling;
    private HorizontalMovement? _walk;

    [Authored("Speed away from the wall, and up.")] public Vector2 Force { get; set; } = new(8f, 16f);

    protected override void Initialization()
    {
        _cling = Character.FindAbility<WallClingAbility>();
        _walk = Character.FindAbility<HorizontalMovement>();
    }

    protected internal override void HandleInput()
    {
        if (!IsFree || _cling is not { IsClinging: true } || Input!.Jump.State != ButtonState.ButtonDown)
            return;

        var away = _cling.WallSide == Side.Left ? 1f : -1f;
        Movement.Change(MovementState.Falling);
        Controller.SetForce(new(away * Force.X, Force.Y));
        _walk?.LetFly(FlightSeconds);
    }
}
