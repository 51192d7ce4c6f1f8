using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Marks where it will come down, leaps there, and lands hard.</summary>
public sealed class AIActionLeap : AIWalkAction, IEnding, IContentChecked
{
    private const float DeepestFloor = 20f;
    private const float LandingHeight = 0.7f;

    private WarnMark? _mark;
    private float _way;
    private float _depth;
    private float _floor;
    private bool _hasLeapt;
    private bool _isOverAll;

    [Authored("The red mark.", Required = true)] public WarnMark? Mark { get; init; }

    [Authored("Its radius, and that of the landing.")] public float Radius { get; init; } = 2f;

    [Authored("From the mark to the leap.")] public float WarnSeconds { get; init; } = 1f;

    [Authored("How high it leaps.")] public float Height { get; init; } = 5f;

    [Authored("To the other side of the room rather than to its target.")] public bool LeapsAcross { get; init; }

    [Authored("Shakes the camera by these: intensity, seconds.")] public Vector2 Shake { get; init; } = new(0.5f, 0.35f);

    [Authored("Heard as it lands.")] public string LandSound { get; init; } = "BossStep";

    public bool IsDone => _hasLeapt && Controller.State.IsGrounded && Controller.Speed.Y <= 0f;

    public IEnumerable<string> FindFaults() => WarnMark.FindFaults(WarnSeconds);

    protected override void Initialization()
    {
        base.Initialization();
        _mark = Mark?.CopyInactive<WarnMark>(Character.Object.Parent);
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _hasLeapt = false;
        var goal = FindGoal();
        (_way, _depth) = (goal - Position.X, FindDepth(goal));
        if (_way != 0f)
            Character.Face(_way < 0f ? Facing.Left : Facing.Right);
        Character.Animator?.SetBool("DashCharge", true);
        _mark?.Show(new(goal, Controller.Bottom.Y - _depth), Radius, WarnSeconds + FlightSeconds());
    }

    protected internal override void PerformAction()
    {
        if (_hasLeapt)
        {
            if (!Controller.State.JustGotGrounded)
                return;

            Audio.PlayAt(LandSound, Position);
            LevelManager.Instance?.CameraController?.Shake(Shake.X, Shake.Y, 1f);
        }
        else if (Brain.TimeInThisState >= WarnSeconds)
            Leap();
    }

    // Also while it is stunned: it would fall out of the room.
    protected override void OnUpdate(float seconds)
    {
        if (_isOverAll && Controller.Speed.Y < 0f && Controller.Bottom.Y < _floor + LandingHeight)
            ComeDown();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        ComeDown();
        Character.Animator?.SetBool("DashCharge", false);
    }

    private void Leap()
    {
        _hasLeapt = true;
        Character.Animator?.SetBool("DashCharge", false);
        // Nothing stops it on its way: what it marked it hits.
        Controller.CollisionsOff();
        (_isOverAll, _floor) = (true, Controller.Bottom.Y - _depth);
        var seconds = FlightSeconds();
        Walk.LetFly(seconds);
        Controller.SetForce(new(_way / seconds, MathF.Sqrt(2f * Height * -Controller.Parameters.Gravity)));
    }

    private void ComeDown()
    {
        if (_isOverAll)
            Controller.CollisionsOn();
        _isOverAll = false;
    }

    /// <summary>Up and down again to the floor it found, with the fall as fast as it may become.</summary>
    private float FlightSeconds()
    {
        var parameters = Controller.Parameters;
        var (up, down, fastest) = (-parameters.Gravity, -parameters.Gravity * parameters.FallMultiplier, parameters.MaxSpeed.Y);
        var rising = MathF.Sqrt(2f * Height / up);
        var gaining = fastest * fastest / (2f * down);
        var fall = Height + _depth;
        return rising + (gaining >= fall ? MathF.Sqrt(2f * fall / down) : fastest / down + (fall - gaining) / fastest);
    }

    /// <summary>How far below its feet it will land there; negative on a higher ledge.</summary>
    private float FindDepth(float goal)
    {
        var peak = new Vector2(goal, Controller.Bottom.Y + Height);
        return Physics.Ray(peak, -Vector2.UnitY, DeepestFloor, Controller.PlatformMask, out var floor, solids: true, but: Object)
            ? floor.Distance - Height : 0f;
    }

    private float FindGoal()
    {
        var half = Controller.Size.X / 2f;
        var room = LevelManager.Instance is { LevelBounds: { IsEmpty: false } bounds } ? bounds : new Box(-1e6f, 0f, 1e6f, 0f);
        var goal = LeapsAcross ? room.Left + room.Right - Position.X : Target?.Position.X ?? Position.X;
        return Math.Clamp(goal, room.Left + half, MathF.Max(room.Right - half, room.Left + half));
    }
}
