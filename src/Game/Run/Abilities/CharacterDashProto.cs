using Drovane.Data;
using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Abilities;

/// <summary>
/// Another way to steer: holding the button the hero hangs in the air and shoots, and dashes where the stick pointed last.
/// </summary>
public sealed class CharacterDashProto : CharacterAbility
{
    private static readonly ConfigValue<int> DashTime = new("Proto2.DashTime", 200);
    private static readonly ConfigValue<int> DashForce = new("Proto2.DashForce", 20);

    private AimArrow _arrow = null!;
    private DashAbility _dash = null!;
    private CharacterAutoAimShoot? _aim;
    private bool _isAiming;

    [Authored("Points upwards; shows where the dash will go.")] public SceneObject? AimArrowPrefab { get; init; }

    protected override void Initialization()
    {
        _arrow = new AimArrow(AimArrowPrefab, Character);
        _dash = Character.FindAbility<DashAbility>() ?? throw new InvalidOperationException($"{Object.Path} can't dash");
        _aim = Character.FindAbility<CharacterAutoAimShoot>();
        _dash.AimByScript = true;
        _dash.DashTime = DashTime.Value / 1000f;
        _dash.DashForce = DashForce.Value;
        _aim?.SetDelayBeforeShoot(0f);
    }

    protected internal override void HandleInput()
    {
        if (Input!.Jump.State == ButtonState.ButtonDown)
        {
            _aim?.SetAutoShoot(true);
            _dash.StopDash();
            Controller.GravityActive(false);
            Controller.SetForce(default);
        }
        else if (Input.Jump.State == ButtonState.ButtonUp)
        {
            _aim?.SetAutoShoot(false);
            Controller.GravityActive(true);
        }

        var stick = Input.PrimaryMovement;
        if (_isAiming && stick == Vector2.Zero)
            _dash.StartDash();
        _isAiming = stick.Length() > _dash.MinimumInput;
        if (_isAiming)
            _dash.Direction = stick;
        _arrow.Show(_isAiming, stick);
    }

    protected internal override void ProcessAbility()
    {
        if (!_dash.IsDashing && Controller.State.IsGrounded)
            Controller.SetForceHorizontal(0f);
    }
}
