using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Walks up and down, turning at walls. Where the hero has nobody to shoot at, it hurries into his sight.</summary>
public class AIActionPatrol : AIWalkAction
{
    private const float OneStep = 1f;
    private const float MostSecondsOnTheWay = 2f;

    private float _direction = 1f;
    private bool _comesOut;
    private bool _comesDown;

    [Authored("Turns where the ground ends, too.")] public bool TurnAtEdges { get; init; } = true;

    [Authored("Units a second at which it comes out when the hero sees nobody.")] public float HurrySpeed { get; init; } = 5f;

    public void ChangeDirection() => _direction = -_direction;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _comesOut = false;
        LookAhead();
    }

    protected override void Initialization()
    {
        base.Initialization();
        LookAhead();
    }

    protected internal override void PerformAction()
    {
        var room = DrovaneLevelManager.Instance;
        SetPace(PaceReason.Quiet,
            room is { IsTooQuiet: true } && Walk.MovementSpeed > 0f ? MathF.Max(HurrySpeed / Walk.MovementSpeed, 1f) : 1f);
        if (Controller.State.IsGrounded)
            ComeOut(room);
        if (IsWallAhead(_direction)
            || (!_comesDown && ((TurnAtEdges && IsEdgeAhead(_direction)) || IsFriendAhead(_direction))))
        {
            ChangeDirection();
            _comesDown = false;
        }
        Walk.SetHorizontalMove(_direction);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        SetPace(PaceReason.Quiet, 1f);
    }

    private void ComeOut(DrovaneLevelManager? room)
    {
        var (wasComing, wasComingDown) = (_comesOut, _comesDown);
        _comesOut = _comesDown = false;
        if (room is not { IsTooQuiet: true } || DrovaneLevelManager.Player is not { Position: var hero })
            return;

        _comesOut = true;
        if (hero.Y < Position.Y - OneStep && Controller.StandingOnCollider is { Bounds: var ground })
        {
            if (!wasComing)
                _direction = ShortestWayDown(ground, room.EnemyBounds, hero.X);
            // A ledge may be of several pieces. Turned back by a wall it would come down on the far side.
            _comesDown = wasComingDown || (hero.X > ground.Left && hero.X < ground.Right) || (hero.X - Position.X) * _direction > 0f;
        }
        // From above he sees best who is far from the wall or the ledge, and nobody who stays on a step below him.
        else if (hero.Y > Position.Y + OneStep)
        {
            if (!wasComing)
                _direction = Position.X < hero.X ? -1f : 1f;
            _comesDown = true;
        }
        // Nobody stops on his way out to do something that the hero can't see; but one may be shut in.
        if (_comesDown && room.SilentSeconds < MostSecondsOnTheWay)
            Brain.HoldTime();
    }

    // To the hero, unless he is right below: then over the nearer edge that isn't at a wall.
    private float ShortestWayDown(Box ground, Box room, float hero)
    {
        if (hero < ground.Left || hero > ground.Right)
            return MathF.Sign(hero - Position.X);

        var (left, right) = (Position.X - ground.Left, ground.Right - Position.X);
        return ground.Right >= room.Right || (left < right && ground.Left > room.Left) ? -1f : 1f;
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
