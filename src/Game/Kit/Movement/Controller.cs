namespace Drovane.Kit;

/// <summary>Moves a box by rays: it walks slopes, lands on platforms, rides them and is stopped by walls. Only solids count.</summary>
[Order(100)]
public partial class Controller : Component
{
    private Vector2 _impulse;
    private Vector2 _additionalForce;
    private Vector2 _displacement;
    private LayerMask? _maskBefore;
    private float _oneWayOffLeft;
    private bool _isHeld;
    private bool _hasGravity = true;

    [Authored("Layers whose solids stop it.")] public LayerMask PlatformMask { get; set; } = PlatformLayers.Usual;

    [Authored("Upward speed gained each second; negative falls.")] public float Gravity { get; init; } = -50f;

    [Authored("How much stronger gravity is on the way down.")] public float FallMultiplier { get; init; } = 1.2f;

    [Authored("The most sideways speed, and the speed at which gravity stops pulling.")]
    public Vector2 MaxSpeed { get; init; } = new(40f, 20f);

    [Authored("Degrees; what is steeper is a wall.")] public float MaxSlope { get; init; } = 50f;

    [Authored("Sideways speed that a pushed body gains each second.")] public float PushForce { get; init; } = 40f;

    [Authored("Rays to a side; one is enough for small things.")] public int RaysSide { get; init; } = 4;

    [Authored("Rays down and up: one in the middle, or an odd number.")] public int RaysDown { get; init; } = 3;

    [Authored("How far inside the corners the rays begin, and how far beyond the body they look.")]
    public float RayOffset { get; init; } = 0.05f;

    [Authored("Jumping, it slips past the corner of a ledge that overlaps it by no more than this.")]
    public float CornerReach { get; init; } = 0.2f;

    [Authored("Looks behind too, where moving walls may come from.")] public bool CastBothSides { get; set; } = true;

    [Authored("Sweeps the whole side instead of single rays: misses nothing, however thin.")] public bool AlternateCasts { get; set; }

    [Authored("Goes back to the last free place when stuck in something solid.")] public bool EnsureGoodPosition { get; set; } = true;

    public ControllerState State { get; } = new();

    /// <summary>The values in force; <see cref="ResetParameters"/> brings the authored ones back.</summary>
    public ControllerParameters Parameters { get; } = new();

    /// <summary>Units a second.</summary>
    public Vector2 Speed { get; protected set; }

    /// <summary>This frame's displacement, as far as nothing stops it.</summary>
    public Vector2 Planned { get; set; }

    public bool HasGravity => _hasGravity && !IsHanging;

    /// <summary>Frozen in the air. What else gives it gravity or takes it away meanwhile holds afterwards.</summary>
    public bool IsHanging { get; set; }

    public Collider Collider { get; private set; } = null!;

    public Box Bounds => Collider.Bounds;

    public Vector2 Size => Bounds.Size;

    /// <summary>The middle of the upper side.</summary>
    public Vector2 Top => new(Bounds.Center.X, Bounds.Top);

    /// <summary>The middle of the lower side: between the feet.</summary>
    public Vector2 Bottom => new(Bounds.Center.X, Bounds.Bottom);

    public Vector2 BottomLeft => Bounds.Min;

    public Vector2 BottomRight => new(Bounds.Right, Bounds.Bottom);

    /// <summary>Units a second of what it stands on.</summary>
    public Vector2 GroundSpeed => Seconds > 0f ? _groundMoved / Seconds : default;

    /// <summary>Replaces the speed.</summary>
    public void SetForce(Vector2 force) => Speed = force;

    public void SetForceHorizontal(float x) => Speed = Speed with { X = x };

    public void SetForceVertical(float y) => Speed = Speed with { Y = y };

    /// <summary>Keeps this upward speed for the frame: gravity waits.</summary>
    public void HoldVertical(float y)
    {
        SetForceVertical(y);
        _isHeld = true;
    }

    /// <summary>Adds to the speed.</summary>
    public void AddForce(Vector2 force) => Speed += force;

    /// <summary>A speed on top, for this frame only.</summary>
    public void AddAdditionalForce(Vector2 force) => _additionalForce += force;

    /// <summary>A speed on top that fades: a blow that no steering cancels.</summary>
    public void AddImpulse(Vector2 impulse) => _impulse += impulse;

    /// <summary>Moves it in this frame as far as nothing is in the way.</summary>
    public void Displace(Vector2 by) => _displacement += by;

    public void GravityActive(bool active) => _hasGravity = active;

    public void CollisionsOff()
    {
        _maskBefore ??= PlatformMask;
        PlatformMask = LayerMask.None;
    }

    public void CollisionsOn()
    {
        PlatformMask = _maskBefore ?? PlatformMask;
        _maskBefore = null;
    }

    /// <summary>Falls through one-way platforms for a while.</summary>
    public void OneWayOff(float seconds) => _oneWayOffLeft = MathF.Max(_oneWayOffLeft, seconds);

    /// <summary>No longer carried along by what it stands on.</summary>
    public void LeaveMovingPlatform() => StandingOnCollider = null;

    public void ResetParameters()
    {
        Parameters.Gravity = Gravity;
        Parameters.FallMultiplier = FallMultiplier;
        Parameters.MaxSpeed = MaxSpeed;
        Parameters.MaxSlope = MaxSlope;
        Parameters.PushForce = PushForce;
    }

    protected override void OnCreated()
    {
        Collider = Require<Collider>();
        ResetParameters();
    }

    // What comes from a pool starts afresh.
    protected override void OnEnabled()
    {
        State.Clear();
        StandingOnCollider = null;
        _goodPosition = Position;
        _impulse = default;
        _additionalForce = default;
        _displacement = default;
        _oneWayOffLeft = 0f;
    }

    protected override void OnUpdate(float seconds)
    {
        if (seconds <= 0f)
            return;

        Seconds = seconds;
        EveryFrame();
    }
}
