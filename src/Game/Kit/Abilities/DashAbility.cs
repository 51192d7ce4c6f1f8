namespace Drovane.Kit;

/// <summary>Shoots off in a straight line for a moment, free of gravity.</summary>
public class DashAbility : CharacterAbility
{
    private const float Hair = 0.01f;

    private Vector2 _from;
    private float _elapsed;
    private float _cooldownLeft;
    private bool _hadGravity;

    [Authored("Ends after this way.")] public float DashDistance { get; set; } = 4f;

    [Authored("Units a second.")] public float DashForce { get; set; } = 20f;

    [Authored("Ends after these seconds.")] public float DashTime { get; set; } = 0.25f;

    [Authored("Seconds from one dash to the next.")] public float Cooldown { get; set; } = 1f;

    [Authored("Leaves the direction to whoever starts it.")] public bool AimByScript { get; set; }

    [Authored("How far the stick must lean to give the direction.")] public float MinimumInput { get; init; } = 0.3f;

    [Authored("Ends at walls, floors and ceilings.")] public bool StopOnCollision { get; set; } = true;

    public Vector2 Direction { get; set; } = Vector2.UnitX;

    /// <summary>Game time at which the last dash ended.</summary>
    public double DashEndTime { get; private set; } = double.NegativeInfinity;

    public bool IsDashing => Movement.Current == MovementState.Dashing;

    public virtual void StartDash()
    {
        if (!IsFree || IsDashing || _cooldownLeft > 0f)
            return;

        if (!AimByScript)
            Direction = Aim();
        if (Direction == Vector2.Zero)
            return;

        Direction = Vector2.Normalize(Direction);
        _from = Position;
        _elapsed = 0f;
        _cooldownLeft = Cooldown;
        _hadGravity = Controller.HasGravity;
        Controller.GravityActive(false);
        Movement.Change(MovementState.Dashing);
    }

    public virtual void StopDash()
    {
        if (!IsDashing)
            return;

        DashEndTime = Time.Now;
        Controller.GravityActive(_hadGravity);
        Controller.SetForce(default);
        Movement.Change(Controller.State.IsGrounded ? MovementState.Idle : MovementState.Falling);
    }

    protected internal override void ProcessAbility()
    {
        _cooldownLeft -= Time.Delta;
        if (!IsDashing)
            return;

        var left = DashDistance - Vector2.Distance(_from, Position);
        if (Condition.Current != CharacterCondition.Normal || _elapsed >= DashTime || left < Hair
            || (StopOnCollision && _elapsed > 0f && IsStopped()))
        {
            StopDash();
            return;
        }

        _elapsed += Time.Delta;
        Steer();
        Controller.SetForce(Direction * MathF.Min(DashForce, left / Time.Delta));
    }

    protected internal override void OnDeath() => StopDash();

    protected internal override void ResetAbility() => StopDash();

    /// <summary>Each frame of a dash, before it pushes on.</summary>
    protected virtual void Steer() { }

    private Vector2 Aim() => Input is { } input && input.PrimaryMovement.Length() >= MinimumInput
        ? input.PrimaryMovement
        : new(Character.IsFacingRight ? 1f : -1f, 0f);

    private bool IsStopped()
    {
        var state = Controller.State;
        return (state.IsCollidingLeft && Direction.X < 0f) || (state.IsCollidingRight && Direction.X > 0f)
            || (state.IsCollidingAbove && Direction.Y > 0f) || (state.IsCollidingBelow && Direction.Y < 0f);
    }
}
