using Drovane.Data;
using Drovane.Kit;

namespace Drovane.Run.Hud;

/// <summary>
/// For trying out: a tap jumps; a swipe, or a press in the start area, slows the time and aims a dash, which begins when the finger lifts.
/// </summary>
public sealed class DashAreaProto : Component
{
    private const float FullChargeSeconds = 5f;

    private static readonly ConfigValue<int> DashTime = new("Proto2.DashTime", 200);
    private static readonly ConfigValue<int> DashForce = new("Proto2.DashForce", 20);
    private static readonly ConfigValue<int> InputThreshold = new("Proto2.InputThreshold", 20);
    private static readonly ConfigValue<int> InputRadius = new("Proto2.InputRadius", 60);
    private static readonly ConfigValue<int> TimeChangeSpeed = new("Proto2.TimeChangeSpeed", 5);
    private static readonly ConfigValue<int> TimeScaleInAim = new("Proto2.TimeScaleInAim", 150);
    private static readonly ConfigValue<int> JumpToDashThreshold = new("Proto2.JumpToDashThreshold", 100);

    private DashAbility? _dash;
    private SceneObject? _arrow;
    private Vector2? _jumpedAt;
    private Vector2 _aimedFrom;
    private float _charged;
    private bool _isAiming;
    private bool _hasAim;

    [Authored("A press here aims at once.", Required = true)] public Widget? StartArea { get; init; }
    [Authored("Where the aim begins.", Required = true)] public Widget? Knob { get; init; }
    [Authored("Points upwards; shows where the dash will go.")] public SceneObject? AimArrowPrefab { get; init; }

    /// <summary>Dashes at once, where the hero goes or the finger swipes.</summary>
    public bool DisableDashAim { get; set; }

    private static InputManager? Controls => InputManager.Instance;

    protected override void OnEnabled()
    {
        Knob!.Visible = false;
        _arrow ??= AimArrowPrefab?.CopyInactive();
        _dash = DrovaneLevelManager.Player?.FindAbility<DashAbility>();
        if (_dash is not null)
        {
            _dash.AimByScript = true;
            _dash.DashTime = DashTime.Value / 1000f;
            _dash.DashForce = DashForce.Value;
        }
    }

    protected override void OnDisabled() => End(dash: false);

    protected override void OnDestroyed() => _arrow?.Destroy();

    protected override void OnPointerDown(PointerEvent e)
    {
        var movement = Controls?.PrimaryMovement ?? default;
        if (!StartArea!.Area.Holds(e.Position))
        {
            _jumpedAt = e.Position;
            HoldJump(true);
        }
        else if (DisableDashAim)
            Dash(movement);
        else if (!_isAiming)
            Aim(e.Position, movement);
    }

    protected override void OnDrag(PointerEvent e)
    {
        var swipe = _jumpedAt is { } from ? (e.Position - from) / Screen.CanvasSize.X : default;
        var isSwipe = swipe.Length() > JumpToDashThreshold.Value / 1000f;
        if (DisableDashAim)
        {
            if (isSwipe)
                Dash(Vector2.Normalize(swipe));
            return;
        }

        if (!_isAiming && isSwipe)
            Aim(e.Position, Vector2.Zero);
        if (_isAiming)
            Follow(e.Position);
    }

    protected override void OnPointerUp(PointerEvent e) => End(dash: true);

    protected override void OnUpdate(float seconds)
    {
        if (!_isAiming || _dash is null)
            return;

        if (!_hasAim)
            _dash.Direction = Controls?.PrimaryMovement ?? default;
        _charged += Time.RealDelta;
        DrovaneGuiManager.Instance?.SetProtoChargeBar(MathF.Min(_charged / FullChargeSeconds, 1f));
        if (_arrow is null)
            return;

        _arrow.Position = _dash.Position;
        if (_dash.Direction != Vector2.Zero)
            _arrow.Rotation = MathF.Atan2(_dash.Direction.Y, _dash.Direction.X) * (180f / MathF.PI) - 90f;
    }

    private void Aim(Vector2 place, Vector2 direction)
    {
        (_isAiming, _aimedFrom) = (true, place);
        Knob!.Visible = true;
        Knob.Object.Position = place;
        if (_dash is not null)
            _dash.Direction = direction;
        if (_arrow is not null)
            _arrow.Active = true;
        SlowDown(TimeScaleInAim.Value / 1000f, lerp: true);
    }

    // The knob comes along once the finger is a radius away.
    private void Follow(Vector2 finger)
    {
        var radius = InputRadius.Value / 1000f * Screen.CanvasSize.X;
        var way = finger - _aimedFrom;
        _hasAim = way.Length() / Screen.CanvasSize.X > InputThreshold.Value / 1000f;
        if (way.Length() > radius)
        {
            _aimedFrom = finger - Vector2.Normalize(way) * radius;
            Knob!.Object.Position = _aimedFrom;
        }
        if (_hasAim && _dash is not null)
            _dash.Direction = way.Length() > radius ? Vector2.Normalize(way) : way / radius;
    }

    private void Dash(Vector2 direction)
    {
        if (_dash is null)
            return;

        _dash.Direction = direction;
        _dash.StartDash();
    }

    private void End(bool dash)
    {
        if (_jumpedAt is not null)
            HoldJump(false);
        _jumpedAt = null;
        if (!_isAiming)
            return;

        _isAiming = false;
        _hasAim = false;
        _charged = 0f;
        Knob!.Visible = false;
        if (_arrow is not null)
            _arrow.Active = false;
        SlowDown(1f, lerp: false);
        DrovaneGuiManager.Instance?.SetProtoChargeBar(0f);
        if (dash)
            _dash?.StartDash();
    }

    private static void HoldJump(bool isHeld)
    {
        if (Controls is { } input)
            input.Jump.IsHeld = isHeld;
    }

    private static void SlowDown(float pace, bool lerp)
    {
        if (Scenes.First<TimeManager>() is not { } time)
            return;

        time.NormalTimeScale = pace;
        time.Lerp = lerp;
        time.LerpSpeed = TimeChangeSpeed.Value;
    }
}
