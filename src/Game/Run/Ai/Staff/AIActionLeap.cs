using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Marks where it will come down, leaps there over everything in between, and lands hard.</summary>
public sealed class AIActionLeap : AIWalkAction, IEnding, IContentChecked
{
    private const float DeepestFloor = 20f;
    private const float LandingHeight = 0.7f;
    private const float ClearHeight = 1.5f;
    private const float Margin = 0.1f;
    // How far out its feet stand, as part of half its width.
    private const float FootPart = 0.7f;

    // Beside its goal, where a wall is too near.
    private const int MostSteps = 8;
    private const float StepLength = 0.5f;

    private static readonly LayerMask Solids = LayerMask.Of("Platforms, MovingPlatforms");

    private WarnMark? _mark;
    private Vector2 _landing;
    private Vector2 _start;
    private bool _hasLeapt;
    private bool _isOverAll;

    [Authored("The red mark.", Required = true)] public WarnMark? Mark { get; init; }

    [Authored("Its radius, and that of the landing.")] public float Radius { get; init; } = 2f;

    [Authored("From the mark to the leap.")] public float WarnSeconds { get; init; } = 1f;

    [Authored("How high it leaps at least.")] public float Height { get; init; } = 5f;

    [Authored("To the other side of the room rather than to its target.")] public bool LeapsAcross { get; init; }

    [Authored("Lands so far from the middle of the room, on its target's side, rather than on its target. Below 0 it does not.")]
    public float FromMiddle { get; init; } = -1f;

    [Authored("Down to solid ground, past the planks on which its target may stand.")] public bool PassesPlanks { get; init; }

    [Authored("Seconds of its target's way by which it lands ahead of it.")] public float Lead { get; init; }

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
        _landing = FindLanding();
        var way = _landing.X - Controller.Bottom.X;
        if (way != 0f)
            Character.Face(way < 0f ? Facing.Left : Facing.Right);
        Character.Animator?.SetBool("DashCharge", true);
        _mark?.Waiter = Brain;
        _mark?.Show(_landing, Radius, WarnSeconds + FindArc().Seconds(Controller.Parameters));
    }

    protected internal override void PerformAction()
    {
        if (_hasLeapt)
        {
            if (!Controller.State.JustGotGrounded)
                return;

            // Or it would slide off the ledge that it came for.
            Controller.SetForceHorizontal(0f);
            Walk.LetFly(0f);
            Audio.PlayAt(LandSound, Position);
            LevelManager.Instance?.CameraController?.Shake(Shake.X, Shake.Y, 1f);
        }
        else if (Brain.TimeInThisState >= WarnSeconds)
            Leap();
    }

    // Also while it is stunned: it would fall out of the room.
    protected override void OnUpdate(float seconds)
    {
        if (!_isOverAll || Controller.Speed.Y >= 0f || Controller.Bottom.Y > _landing.Y + LandingHeight)
            return;

        if (Fits(Controller.Bottom))
            ComeDown();
        else if (Controller.Bottom.Y < _landing.Y + Margin)
        {
            // Something came into its place meanwhile, or a blow threw it off its way. The edge of the enemies' part may hold it up there.
            Position += _start - Controller.Bottom;
            ComeDown();
        }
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
        _isOverAll = true;
        _start = Controller.Bottom;
        var arc = FindArc();
        Character.Animator?.SetBool("DashCharge", false);
        Controller.CollisionsOff();
        Walk.LetFly(arc.Seconds(Controller.Parameters));
        Controller.SetForce(arc.StartSpeed(Controller.Parameters));
    }

    // From where it is now: since the mark appeared it may have come down from a ledge.
    private LeapArc FindArc()
    {
        var way = _landing - Controller.Bottom;
        return new(way, MathF.Max(Height, way.Y + ClearHeight));
    }

    private void ComeDown()
    {
        if (_isOverAll)
            Controller.CollisionsOn();
        _isOverAll = false;
    }

    /// <summary>The first floor it meets from above, as near to its goal as there is room for its body, and for its feet if that can be.
    /// A ledge protects whoever is below.</summary>
    private Vector2 FindLanding()
    {
        var half = Controller.Size.X / 2f;
        var room = LevelManager.Instance is { LevelBounds: { IsEmpty: false } bounds } ? bounds : new Box(-1e6f, 0f, 1e6f, 0f);
        var goal = FromMiddle >= 0f ? Position with { X = FindSide((room.Left + room.Right) / 2f) }
            : LeapsAcross ? Position with { X = room.Left + room.Right - Position.X }
            : Target is { } target ? FindAhead(target, Lead) : Position;
        var peak = MathF.Max(goal.Y, Controller.Bottom.Y + Height);
        Vector2? onTheEdge = null;
        for (var i = 0; i <= MostSteps; i++)
        {
            var aside = (i % 2 == 0 ? 1f : -1f) * ((i + 1) / 2) * StepLength;
            var x = Math.Clamp(goal.X + aside, room.Left + half, MathF.Max(room.Right - half, room.Left + half));
            if (!FindFloor(new(x, peak), DeepestFloor, out var feet) || !Fits(feet) || MathF.Abs(feet.Y - (onTheEdge ?? feet).Y) > Margin)
                continue;

            var toFoot = new Vector2(half * FootPart, Margin);
            if (FindFloor(feet + toFoot, 2f * Margin, out _) && FindFloor(feet + toFoot with { X = -toFoot.X }, 2f * Margin, out _))
                return feet;
            onTheEdge ??= feet;
        }
        return onTheEdge ?? Controller.Bottom;
    }

    private float FindSide(float middle) => middle + (Target is { } target && target.Position.X < middle ? -FromMiddle : FromMiddle);

    private bool FindFloor(Vector2 from, float depth, out Vector2 point)
    {
        var ground = PassesPlanks ? Solids : Controller.PlatformMask;
        var isThere = Physics.Ray(from, -Vector2.UnitY, depth, ground, out var floor, solids: true, but: Object);
        point = floor.Point;
        return isThere;
    }

    private bool Fits(Vector2 feet)
    {
        Span<Collider> found = [null!];
        var size = Controller.Size;
        return Physics.OverlapBox(feet + new Vector2(0f, size.Y / 2f + Margin), size - new Vector2(Margin), 0f, Solids, found) == 0;
    }
}
