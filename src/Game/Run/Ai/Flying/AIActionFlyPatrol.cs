/*
 * Keeps its own heading, turns it at obstacles or at a bounce, and hands it to Fly.Move in
 * PerformAction. Entering the state takes the heading afresh from Direction and the side the
 * character faces. Leaving it stops the flight.
 */
namespace Drovane.Run.Ai;

/// <summary>Flies to and fro, turning at whatever is in its way.</summary>
public sealed class AIActionFlyPatrol : AIFlyAction, IBoundsBouncer
{
    private Vector2 _heading;

    [Authored("Where to at first, as far as it faces right.")] public Vector2 Direction { get; init; } = Vector2.UnitX;

    [Authored("Its body turns upside down instead of round when it flies left.")] public bool FlipRotation { get; init; }

    [Authored("How fast its body turns to where it flies; 0 leaves it upright.")] public float SmoothSpeed { get; init; }

    public void Bounce(bool x, bool y) => _heading *= new Vector2(x ? -1f : 1f, y ? -1f : 1f);

    protected override void Initialization() => LookAhead();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        LookAhead();
    }

    protected internal override void PerformAction()
    {
        Fly.Move = _heading = TurnFromObstacles(_heading);
        if (SmoothSpeed > 0f)
            TurnBody();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    private void LookAhead() => _heading = Direction * new Vector2(Character.IsFacingRight ? 1f : -1f, 1f);

    private void TurnBody()
    {
        // Flying left, it takes the opposite way, so (-1, 0) gives an angle of 0 and the body
        // stays upright.
        var along = !FlipRotation && _heading.X < 0f ? -_heading : _heading;
        // The remainder picks the shorter turn: from 350 to 10 degrees it is 20, not -340.
        var turn = MathF.IEEERemainder(MathF.Atan2(along.Y, along.X) * (180f / MathF.PI) - Rotation, 360f);
        // The cap at 1 keeps a long frame from turning past the goal.
        Rotation += turn * MathF.Min(SmoothSpeed * Time.Delta, 1f);
    }
}
