using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;

namespace Drovane.Run.Ai;

/// <summary>Winds up, runs at its target and hits what it runs into. Once each time its state begins.</summary>
public sealed class AIActionMeleeDash : AIWalkAction, IBoundsBouncer, IEnding
{
    private float _initialSpeed;
    private double _since;
    private float _direction;
    private bool _isCharging;
    private bool _isDashing;
    private bool _hasCollided;

    [Authored("Seconds of winding up.")] public float ChargeTime { get; init; } = 1f;

    [Authored("Seconds of the dash.")] public float DashTime { get; init; } = 0.2f;

    [Authored("Units a second.")] public float DashSpeed { get; init; } = 3f;

    [Authored("That speed over the dash, as a share.")] public Curve DashSpeedCurve { get; init; } = Curve.Constant(1f);

    [Authored("Needs a target and runs at it; else it runs where it faces.")] public bool DashToTarget { get; init; } = true;

    [Authored("Turns back at walls and at the edge of the enemies' part of the room.")] public bool BounceOnWallOrBounds { get; init; }

    [Authored("Where the hit hurts. Switched off until then.")] public AreaEffector? AreaDamageEffector { get; init; }

    [Authored("Play when it sets off.")] public Particles? ParticlesOnDash { get; init; }

    [Authored("Play when it hits. Without them it hits nobody.", Required = true)] public Particles? ParticlesOnHit { get; init; }

    [Authored("Heard when it hits.")] public string SoundEffectOnHit { get; init; } = "";

    /// <summary>The dash is over.</summary>
    public bool Dashed { get; set; }

    bool IEnding.IsDone => Dashed;

    public void Bounce(bool x, bool y)
    {
        if (x && BounceOnWallOrBounds)
            _direction = -_direction;
    }

    protected override void Initialization()
    {
        base.Initialization();
        _initialSpeed = Walk.MovementSpeed;
        if (AreaDamageEffector is not null)
            AreaDamageEffector.EffectAction = Hurt;
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Dashed = _isCharging = _isDashing = _hasCollided = false;
        _initialSpeed = Walk.MovementSpeed;
        ParticlesOnDash?.Stop();
        ParticlesOnHit?.Stop();
        SwitchArea(false);
    }

    protected internal override void PerformAction()
    {
        if (Dashed)
            return;

        if (DashToTarget && Target is null)
        {
            _isDashing = false;
            Walk.MovementSpeed = _initialSpeed;
            return;
        }

        if (!_isCharging && !_isDashing)
            StartCharge();
        else if (_isCharging && Time.Now - _since > ChargeTime)
            StartDash();
        if (_isDashing)
            Dash();
        Walk.SetHorizontalMove(_direction);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _isCharging = _isDashing = false;
        Walk.MovementSpeed = _initialSpeed;
        Show("DashCharge", false);
        Show("Dash", false);
        SwitchArea(false);
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_isDashing || _hasCollided || ParticlesOnHit is not { IsPlaying: false })
            return;
        if (!Controller.State.IsCollidingLeft && !Controller.State.IsCollidingRight && !TouchesHero())
            return;

        _hasCollided = true;
        ParticlesOnHit.Play();
        Audio.PlayAt(SoundEffectOnHit, Position);
        SwitchArea(true);
    }

    private bool TouchesHero()
    {
        Span<Collider> found = [null!];
        return Physics.OverlapBox(Controller.Bounds.Center, Controller.Size, 0f, DrovaneLayerManager.PlayerHitboxLayerMask, found) > 0;
    }

    private void StartCharge()
    {
        if (DashToTarget)
            Character.Face(Position.X > Target!.Position.X ? Facing.Left : Facing.Right);
        _direction = Character.IsFacingRight ? 1f : -1f;
        Show("DashCharge", true);
        Walk.MovementSpeed = 0f;
        (_isCharging, _since) = (true, Time.Now);
    }

    private void StartDash()
    {
        Show("DashCharge", false);
        Show("Dash", true);
        _isCharging = false;
        _isDashing = true;
        _since = Time.Now;
        ParticlesOnDash?.Play();
    }

    private void Dash()
    {
        var passed = (float)(Time.Now - _since);
        Walk.MovementSpeed = DashSpeedCurve.At(DashTime > 0f ? passed / DashTime : 1f) * DashSpeed;
        if (BounceOnWallOrBounds && IsWallAhead(_direction))
            _direction = -_direction;
        if (passed <= DashTime)
            return;

        (_isDashing, Dashed) = (false, true);
        Show("Dash", false);
        Walk.MovementSpeed = _initialSpeed;
        _direction = 0f;
    }

    private void Hurt(Collider other)
    {
        var health = AreaDamageEffector!.Object.Active ? other.GetAbove<Health>() : null;
        SwitchArea(false);
        health?.Damage(Character is DrovaneCharacter fighter ? fighter.ProjectileBaseDamage : 0, Character.Object);
    }

    private void SwitchArea(bool isOn)
    {
        if (AreaDamageEffector is not null)
            AreaDamageEffector.Object.Active = isOn;
    }

    private void Show(string parameter, bool value) => Character.Animator?.SetBool(parameter, value);
}
