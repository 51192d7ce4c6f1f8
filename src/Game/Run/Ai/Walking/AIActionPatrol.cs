using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Walks up and down, turning at walls.</summary>
public class AIActionPatrol : AIWalkAction
{
    private float _direction = 1f;

    [Authored("Turns where the ground ends, too.")] public bool TurnAtEdges { get; init; } = true;

    [Authored("Turns before another of its kind, too.")] public bool TurnAtTwins { get; init; } = true;

    public void ChangeDirection() => _direction = -_direction;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        LookAhead();
    }

    protected override void Initialization()
    {
        base.Initialization();
        LookAhead();
    }

    protected internal override void PerformAction()
    {
        if (IsWallAhead(_direction) || (TurnAtEdges && IsEdgeAhead(_direction)) || (TurnAtTwins && IsTwinAhead(_direction)))
            ChangeDirection();
        Walk.SetHorizontalMove(_direction);
    }

    private void LookAhead() => _direction = Character.IsFacingRight ? 1f : -1f;
}

/// <summary>The same, turning at the edge of the enemies' part of the room.</summary>
public sealed class AIActionPatrolWithinEnemyBounds : AIActionPatrol, IBoundsBouncer
{
    public void Bounce(bool x, bool y)
    {
        if (x)
            ChangeDirection();
    }
}

/// <summary>Turns the patrol round, once each time this state begins.</summary>
public sealed class AIActionInvertHorizontalMovement : AIAction
{
    private AIActionPatrol? _patrol;
    private bool _isInverted;

    protected override void Initialization() => _patrol = Get<AIActionPatrol>();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _isInverted = false;
    }

    protected internal override void PerformAction()
    {
        if (_isInverted || _patrol is null)
            return;

        _patrol.ChangeDirection();
        _isInverted = true;
    }
}
