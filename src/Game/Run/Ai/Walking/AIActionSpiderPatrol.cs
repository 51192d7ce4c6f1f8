using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Walks on and on, up the walls if it can climb.</summary>
public sealed class AIActionSpiderPatrol : AIWalkAction, IBoundsBouncer
{
    private Health? _health;
    private Vector2 _startPosition;
    private Vector2 _initialScale;
    private float _direction = 1f;
    private float _ground;

    [Authored("Stands still when this state ends.")] public bool StopOnExit { get; init; } = true;

    [Authored("Turns at the edge of the enemies' part of the room.")] public bool KeepWithinEnemyBounds { get; init; } = true;

    [Authored("Units up a wall after which it turns back, to be seen and hit.")] public float MostClimb { get; init; } = 20f;

    protected override bool StopsAtEnd => StopOnExit;

    public void Bounce(bool x, bool y)
    {
        if (KeepWithinEnemyBounds)
            ChangeDirection();
    }

    protected override void OnEnabled()
    {
        _health ??= Character.Health ?? Get<Health>();
        if (_health is not null)
            _health.OnRevive += OnRevive;
    }

    protected override void OnDisabled()
    {
        if (_health is not null)
            _health.OnRevive -= OnRevive;
    }

    protected override void Initialization()
    {
        base.Initialization();
        (_startPosition, _initialScale) = (Position, Object.LocalScale);
        LookAhead();
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        LookAhead();
    }

    protected internal override void PerformAction()
    {
        if (Character.Condition.Current is CharacterCondition.Dead or CharacterCondition.Frozen)
            return;

        if (Controller.State.IsGrounded)
            _ground = Position.Y;
        if (!Walk.CanClimbWalls ? IsWallAhead(_direction)
            : Walk.ClimbMovement > 0f && (Controller.State.IsCollidingAbove || Position.Y > _ground + MostClimb))
            ChangeDirection();
        Walk.SetHorizontalMove(_direction);
    }

    private void ChangeDirection() => _direction = -_direction;

    private void LookAhead() => _direction = Character.IsFacingRight ? 1f : -1f;

    private void OnRevive()
    {
        // The first life begins with a revival too.
        if (!Initialized)
            return;

        LookAhead();
        Object.LocalScale = _initialScale;
        Position = _startPosition;
    }
}
