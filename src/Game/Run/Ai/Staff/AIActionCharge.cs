namespace Drovane.Run.Ai;

/// <summary>Runs along its floor to the wall or the edge, perhaps back again and faster, and is dizzy afterwards.</summary>
public sealed class AIActionCharge : AIWalkAction, IBoundsBouncer, IEnding
{
    private float _initialSpeed;
    private float _direction;
    private int _runsLeft;
    private double _dizzyUntil;

    [Authored("Units a second.")] public float Speed { get; init; } = 9f;

    [Authored("Times it runs, from wall to wall.")] public int Runs { get; init; } = 1;

    [Authored("Gained with each further run.")] public float SpeedGain { get; init; } = 2f;

    [Authored("Turns where the ground ends, too.")] public bool StopAtEdges { get; init; } = true;

    [Authored("How long it can't tell up from down.")] public float DizzySeconds { get; init; } = 1.2f;

    [Authored("Heard at each wall.")] public string BumpSound { get; init; } = "HitWall";

    public bool IsDone => _runsLeft == 0 && Time.Now >= _dizzyUntil;

    // The enemies' part of a room may end before its wall.
    public void Bounce(bool x, bool y)
    {
        if (x && _runsLeft > 0)
            EndRun();
    }

    protected override void Initialization()
    {
        base.Initialization();
        _initialSpeed = Walk.MovementSpeed;
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _initialSpeed = Walk.MovementSpeed;
        Walk.MovementSpeed = Speed;
        (_runsLeft, _dizzyUntil) = (Runs, 0d);
        _direction = Character.IsFacingRight ? 1f : -1f;
        Character.Animator?.SetBool("Dash", true);
    }

    protected internal override void PerformAction()
    {
        if (_runsLeft == 0)
            return;

        if (IsWallAhead(_direction) || (StopAtEdges && IsEdgeAhead(_direction)))
            EndRun();
        Walk.SetHorizontalMove(_runsLeft > 0 ? _direction : 0f);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Walk.MovementSpeed = _initialSpeed;
        Character.Animator?.SetBool("Dash", false);
        Character.Animator?.SetBool("Dizzy", false);
    }

    private void EndRun()
    {
        Audio.PlayAt(BumpSound, Position);
        _runsLeft--;
        _direction = -_direction;
        Walk.MovementSpeed += SpeedGain;
        if (_runsLeft > 0)
            return;

        _dizzyUntil = Time.Now + DizzySeconds;
        Character.Animator?.SetBool("Dash", false);
        Character.Animator?.SetBool("Dizzy", true);
    }
}
