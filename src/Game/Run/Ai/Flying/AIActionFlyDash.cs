/*
 * Runs a cycle of hover, wind-up and dash, driven by two flags and three start times that
 * PerformAction checks against the clock. StartCooldown opens the cycle on entry and again after a
 * finished dash: it stops the flyer and stores the aim in Fly.Move, where it stays through wind-up
 * and dash. StartCharge and StartDash then move the flags on, and Dash sets the speed until
 * EndDash closes the round. Leaving the state puts back the speed that was found on entry.
 */
namespace Drovane.Run.Ai;

/// <summary>Aims while it hovers, winds up, shoots off along that line, and again.</summary>
public class AIActionFlyDash : AIFlyAction, IBoundsBouncer, IEnding
{
    private float _initialFlySpeed;
    private double _chargeStart;
    private double _dashStart;
    private double _cooldownStart;
    private bool _isCharging;
    private bool _isDashing;

    [Authored("Seconds of winding up; 0 for none.")] public float ChargeTime { get; init; }

    [Authored("Seconds of a dash.")] public float DashTime { get; init; } = 0.2f;

    [Authored("Seconds of hovering between two. It aims at the beginning.")] public float DashCooldownTime { get; init; } = 0.8f;

    [Authored("Units a second.")] public float DashSpeed { get; init; } = 8f;

    [Authored("That speed over the dash, as a share.")] public Curve DashSpeedCurve { get; init; } = Curve.Constant(1f);

    [Authored("Turns back from what it flies against.")] public bool BounceOnWalls { get; init; }

    [Authored("Its body points where it dashes, and stays so for as long afterwards; 0 leaves it upright.")]
    public float PointSeconds { get; init; }

    /// <summary>Has dashed since this state began.</summary>
    public bool Dashed { get; set; }

    /// <summary>
    /// Turns true when the first dash has run its full time and stays so through later rounds,
    /// until the state is entered again.
    /// </summary>
    public virtual bool IsDone => Dashed;

    /// <summary>
    /// Fly.Move is the only record of the dash line, so flipping it here lasts until StartCooldown
    /// aims anew.
    /// </summary>
    public void Bounce(bool x, bool y) => Fly.Move *= new Vector2(x ? -1f : 1f, y ? -1f : 1f);

    // The first state of a brain is never entered.
    protected override void Initialization() => _initialFlySpeed = Fly.FlySpeed;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Dashed = false;
        _initialFlySpeed = Fly.FlySpeed;
        if (Target is not { } target)
            return;

        StartCooldown(target);
        // Has to follow StartCooldown, which puts the new aim into Fly.Move.
        if (PointSeconds > 0f)
            Point(Fly.Move);
    }

    protected internal override void PerformAction()
    {
        if (Target is not { } target)
        {
            _isDashing = false;
            Fly.FlySpeed = _initialFlySpeed;
            return;
        }

        var isRested = Time.Now - _cooldownStart > DashCooldownTime;
        // Without a wind-up the charge counts as begun just now, so the test below compares 0 with
        // 0 and only the rest time holds the dash back.
        if (ChargeTime == 0f)
            (_isCharging, _chargeStart) = (true, Time.Now);
        else if (!_isCharging && !_isDashing && isRested)
            StartCharge();
        if (_isCharging && !_isDashing && isRested && Time.Now - _chargeStart >= ChargeTime)
            StartDash();
        if (_isDashing)
            Dash(target);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        (Fly.FlySpeed, Fly.Move) = (_initialFlySpeed, default);
        if (PointSeconds > 0f)
            After(PointSeconds, Straighten);
        _isCharging = _isDashing = false;
        Show("DashCharge", false);
        Show("Dash", false);
    }

    /// <summary>Each frame of a dash.</summary>
    protected virtual void Dash(SceneObject target)
    {
        var passed = (float)(Time.Now - _dashStart);
        // Halfway through a dash of 0.2 seconds this reads the curve at 0.5. A DashTime of 0 reads
        // its end instead of dividing by zero.
        Fly.FlySpeed = DashSpeedCurve.At(DashTime > 0f ? passed / DashTime : 1f) * DashSpeed;
        if (BounceOnWalls)
            Fly.Move = TurnFromObstacles(Fly.Move);
        // A dash has no run-up.
        Controller.SetForce(Fly.Move * Fly.FullSpeed);
        // Comes after SetForce, so that the zero force from StartCooldown is the one that remains.
        if (passed > DashTime)
            EndDash(target);
    }

    protected void EndDash(SceneObject target)
    {
        StartCooldown(target);
        Dashed = true;
    }

    private void Point(Vector2 way)
    {
        // A Straighten left waiting by the last exit would otherwise set the body upright in the
        // middle of this pose.
        CancelCalls();
        Character.Face(way.X < 0f ? Kit.Facing.Left : Kit.Facing.Right);
        // Facing already accounts for left, so a way of (-1, 1) is turned as (1, -1); otherwise
        // the body would hang upside down.
        Character.CharacterModel?.LocalRotation = UtilsMath.DegreesOf(way.X < 0f ? -way : way);
    }

    private void Straighten() => Character.CharacterModel?.LocalRotation = 0f;

    private void StartCharge()
    {
        Show("DashCharge", true);
        Fly.FlySpeed = 0f;
        (_isCharging, _chargeStart) = (true, Time.Now);
    }

    private void StartCooldown(SceneObject target)
    {
        Show("Dash", false);
        _isDashing = false;
        _cooldownStart = Time.Now;
        Fly.FlySpeed = 0f;
        Controller.SetForce(default);
        Fly.Move = DirectionTo(target);
    }

    private void StartDash()
    {
        _isCharging = false;
        Show("DashCharge", false);
        Show("Dash", true);
        (_isDashing, _dashStart) = (true, Time.Now);
    }

    private void Show(string parameter, bool value) => Character.Animator?.SetBool(parameter, value);
}
