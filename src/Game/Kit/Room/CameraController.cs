namespace Drovane.Kit;

/// <summary>
/// Shows the hero and what lies before it, calmly: it looks ahead of whoever runs, waits for whoever jumps to land, and keeps to the room.
/// </summary>
[Order(500)]
public class CameraController : Component
{
    private const float RunningSpeed = 0.5f;

    private Controller? _controller;
    private SceneObject? _known;
    private Spring _place;
    private Spring _focus;
    private float _height;
    private float _shakeIntensity;
    private float _shakeDecay;
    private float _shakeLeft;

    public Camera Camera { get; private set; } = null!;

    [Authored("Whom it follows.")] public SceneObject? Target { get; set; }

    [Authored("Moves at all.")] public bool Follows { get; set; } = true;

    [Authored("Units it looks ahead of a running target.")] public float LookAheadDistance { get; init; } = 2.5f;

    [Authored("Seconds in which it turns its look from one side to the other.")] public float LookAheadSeconds { get; init; } = 1.6f;

    [Authored("How far a jump goes up or down before it follows.")] public Vector2 JumpBand { get; init; } = new(2.5f, 3.5f);

    [Authored("From the target to the middle of the picture.")] public Vector2 Offset { get; set; }

    [Authored("Seconds it lags behind.")] public float Smooth { get; set; } = 0.35f;

    [Authored("Half the visible height while the target stands.")] public float MinZoom { get; set; } = 9f;

    [Authored("Half the visible height at full speed.")] public float MaxZoom { get; set; } = 9f;

    [Authored("Units a second by which that changes.")] public float ZoomSpeed { get; set; } = 0.8f;

    [Authored("The target's speed at which it sees furthest.")] public float FullSpeed { get; init; } = 6.5f;

    public Vector2 LookAhead { get; private set; }

    /// <summary>Moves the view by so many units, as when the player looks down.</summary>
    public Vector2 LookDirectionModifier { get; set; }

    /// <summary>Where its middle may be, so that it never sees out of the room.</summary>
    public FloatRange LimitsX => Limit(Room.Left, Room.Right, Camera.Zoom * Camera.Aspect);

    public FloatRange LimitsY => Limit(Room.Bottom, Room.Top, Camera.Zoom);

    public bool IsShaking => _shakeLeft > 0f;

    private static Box Room => LevelManager.Instance is { LevelBounds: { IsEmpty: false } room } ? room : new(-1e6f, -1e6f, 1e6f, 1e6f);

    /// <summary>No glide: at the start of a room, after a change of heroes.</summary>
    public virtual void JumpToTarget()
    {
        if (!FindTarget())
            return;

        (_height, LookAhead) = (Target!.Position.Y, default);
        _focus.Jump(FindGoal());
        _place.Jump(KeepInRoom(_focus.Position));
        Show();
    }

    /// <summary>The picture trembles, less and less. The last call counts.</summary>
    /// <param name="intensity">Units to either side for each second that is left.</param>
    /// <param name="decay">How much faster than the clock those seconds pass.</param>
    public void Shake(float intensity, float seconds, float decay)
    {
        _shakeIntensity = intensity;
        _shakeLeft = seconds;
        _shakeDecay = decay;
    }

    protected override void OnCreated()
    {
        Camera = Require<Camera>();
        _place.Jump(Position);
        _focus.Jump(Position);
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (seconds <= 0f)
            return;

        _shakeLeft -= _shakeDecay * seconds;
        if (Follows && FindTarget())
        {
            Look(seconds);
            _focus.Follow(FindGoal(), Smooth, seconds);
            _place.Follow(KeepInRoom(FindGoal()), Smooth, seconds);
        }
        Show();
    }

    private bool FindTarget()
    {
        if (!Target.Exists())
            return false;

        if (_known != Target)
        {
            _known = Target;
            _controller = Target.Get<Controller>();
            _height = Target.Position.Y;
        }
        return true;
    }

    private void Look(float seconds)
    {
        var speed = _controller?.Speed.X ?? 0f;
        if (MathF.Abs(speed) > RunningSpeed)
        {
            var step = 2f * LookAheadDistance / LookAheadSeconds * seconds;
            var wanted = MathF.Sign(speed) * LookAheadDistance;
            LookAhead += new Vector2(Math.Clamp(wanted - LookAhead.X, -step, step), 0f);
        }

        // Whoever only jumps stays where the eye expects the ground.
        var y = Target!.Position.Y;
        _height = _controller is { State.IsGrounded: false } ? Math.Clamp(_height, y - JumpBand.X, y + JumpBand.Y) : y;

        var share = FullSpeed > 0f ? MathF.Min((_controller?.Speed.Length() ?? 0f) / FullSpeed, 1f) : 0f;
        var zoom = MinZoom + (MaxZoom - MinZoom) * share;
        Camera.Zoom += Math.Clamp(zoom - Camera.Zoom, -ZoomSpeed * seconds, ZoomSpeed * seconds);
    }

    private Vector2 FindGoal() => new Vector2(Target!.Position.X, _height) + LookAhead + LookDirectionModifier + Offset;

    private Vector2 KeepInRoom(Vector2 place)
    {
        var (x, y) = (LimitsX, LimitsY);
        return new(Math.Clamp(place.X, x.Min, x.Max), Math.Clamp(place.Y, y.Min, y.Max));
    }

    private void Show()
    {
        Position = _place.Position;
        // The distance moves along even in a room that fits the screen, but never trembles.
        Camera.Focus = _focus.Position;
        if (!IsShaking)
            return;

        var t = (float)(Time.Now % 100d);
        Position += new Vector2(MathF.Sin(t * 67f), MathF.Sin(t * 83f)) * (_shakeIntensity * _shakeLeft);
    }

    // A room smaller than the picture stands in its middle.
    private static FloatRange Limit(float from, float to, float half) =>
        to - from <= half * 2f ? (from + to) / 2f : new FloatRange(from + half, to - half);
}
