using Drovane.Data;
using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>Another way to steer: a long press slows the time, shows an arrow and ends in a dash along it.</summary>
public sealed class CharacterJumpDashProto : CharacterAbility
{
    private static readonly ConfigValue<int> DashTime = new("Proto.DashTime", 200);
    private static readonly ConfigValue<int> DashForce = new("Proto.DashForce", 20);

    private AimArrow _arrow = null!;
    private DashAbility _dash = null!;
    private JumpAbility? _jump;
    private HorizontalMovement? _walk;
    private float _pressed;
    private bool _isAiming;
    private float _moveBefore;

    [Authored("The pace of time while it aims.")] public float TimeScaleInAim { get; init; } = 0.3f;

    [Authored("Seconds of a press before it aims.")] public float AimTimeToPress { get; init; } = 0.3f;

    [Authored("Seconds it must aim for a dash.")] public float TimeRequiredInAim { get; init; } = 0.15f;

    [Authored("Points upwards; shows where the dash will go.")] public SceneObject? AimArrowPrefab { get; init; }

    private bool IsReady => _pressed > AimTimeToPress + TimeRequiredInAim;

    protected override void Initialization()
    {
        _arrow = new AimArrow(AimArrowPrefab, Character);
        _dash = Character.FindAbility<DashAbility>() ?? throw new InvalidOperationException($"{Object.Path} can't dash");
        _jump = Character.FindAbility<JumpAbility>();
        _walk = Character.FindAbility<HorizontalMovement>();
        (_dash.DashTime, _dash.DashForce) = (DashTime.Value / 1000f, DashForce.Value);
    }

    protected internal override void HandleInput()
    {
        var isDown = Input!.Jump.IsDown;
        if (_jump is not null)
            _jump.AbilityPermitted = !isDown;
        if (isDown)
            _pressed += Time.RealDelta;
        if (isDown && !_isAiming && _pressed > AimTimeToPress)
        {
            (_isAiming, _moveBefore) = (true, Input.PrimaryMovement.X);
            Bus.Raise(new TimeScaleEvent(TimeScaleInAim, 0f, Lerp: true, IsEndless: true));
        }
        else if (!isDown)
            EndAim();

        var stick = Input.PrimaryMovement;
        _arrow.Show(_isAiming && IsReady, stick.Length() > _dash.MinimumInput ? stick : default);
    }

    protected internal override void ProcessAbility()
    {
        if (_isAiming)
            _walk?.SetHorizontalMove(_moveBefore);
    }

    protected override void OnDisabled() => EndAim();

    private void EndAim()
    {
        if (_isAiming)
        {
            _isAiming = false;
            Bus.Raise(new TimeScaleEvent(1f, 0f));
            if (IsReady)
                _dash.StartDash();
        }
        _pressed = 0f;
    }
}
