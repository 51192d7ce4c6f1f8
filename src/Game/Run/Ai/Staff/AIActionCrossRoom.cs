using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Marks the floor from here to the other side of the room, and thunders along it.</summary>
public sealed class AIActionCrossRoom : AIWalkAction, IEnding, IContentChecked
{
    private const float MarkDepth = 2.5f;
    private const float Arrived = 0.1f;

    private WarnMark? _mark;
    private float _initialSpeed;
    private float _goal;
    private float _direction;
    private bool _hasSetOff;

    [Authored("The red mark.", Required = true)] public WarnMark? Mark { get; init; }

    [Authored("From the mark to its start.")] public float WarnSeconds { get; init; } = 1f;

    [Authored("Units a second.")] public float Speed { get; init; } = 8f;

    [Authored("How far its body reaches to either side.")] public float HalfWidth { get; init; } = 2f;

    [Authored("Shakes the camera as it stops: intensity, seconds.")] public Vector2 Shake { get; init; } = new(0.35f, 0.3f);

    [Authored("Heard as it sets off.")] public string StartSound { get; init; } = "";

    [Authored("Heard as it stops.")] public string StopSound { get; init; } = "BossStep";

    public bool IsDone => _hasSetOff && _direction == 0f;

    public IEnumerable<string> FindFaults() => WarnMark.FindFaults(WarnSeconds);

    protected override void Initialization()
    {
        base.Initialization();
        _initialSpeed = Walk.MovementSpeed;
        _mark = Mark?.CopyInactive<WarnMark>(Character.Object.Parent);
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        var room = LevelManager.Instance?.LevelBounds ?? Box.Empty;
        _goal = room.IsEmpty ? Position.X : room.Left + room.Right - Position.X;
        _direction = MathF.Sign(_goal - Position.X);
        _hasSetOff = false;
        Character.Animator?.SetBool("DashCharge", true);
        if (_mark is null)
            return;

        var way = MathF.Abs(_goal - Position.X);
        _mark.Waiter = Brain;
        _mark.Show(Controller.Bottom with { X = (_goal + Position.X) / 2f }, way / 2f + HalfWidth, WarnSeconds, way / Speed);
        // As long as its way, but no deeper than other marks.
        _mark.Object.LocalScale *= new Vector2(1f, MarkDepth / _mark.Radius);
    }

    protected internal override void PerformAction()
    {
        if (!_hasSetOff)
        {
            if (Brain.TimeInThisState < WarnSeconds)
                return;

            _hasSetOff = true;
            Walk.MovementSpeed = Speed;
            Audio.PlayAt(StartSound, Position);
        }
        if (_direction == 0f)
            return;

        if ((_goal - Position.X) * _direction <= Arrived || IsWallAhead(_direction))
        {
            _direction = 0f;
            // Whoever only ever moves like this has no speed of its own to slow down with.
            Controller.SetForceHorizontal(0f);
            Audio.PlayAt(StopSound, Position);
            LevelManager.Instance?.CameraController?.Shake(Shake.X, Shake.Y, 1f);
        }
        Walk.SetHorizontalMove(_direction);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Walk.MovementSpeed = _initialSpeed;
        Character.Animator?.SetBool("DashCharge", false);
        if (_mark.Exists())
            _mark.Object.Active = false;
    }
}
