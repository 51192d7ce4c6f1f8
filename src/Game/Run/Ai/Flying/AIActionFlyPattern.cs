/*
 * Lets a SpatialPattern tell the direction of flight from the flyer's place and speed.
 * Initialization creates the pattern and starts it where the flyer is, and PerformAction copies
 * its answer to Fly.Move. Obstacles and the edge of the enemies' room reverse it. A revival puts
 * the flyer back at its first place and size and starts the pattern again.
 */
using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Flies along a wave, and back where the room or the enemies' part of it ends.</summary>
public sealed class AIActionFlyPattern : AIFlyAction, IBoundsBouncer
{
    private Health? _health;
    private Vector2 _startPosition;
    private Vector2 _initialScale;
    private SpatialPattern? _pattern;

    [Authored("The kind of way.")] public PatternType PatternType { get; init; }

    [Authored("Its measures.")] public SpatialPatternParameters PatternParameters { get; init; } = new();

    [Authored("Flies back when something is in the way.")] public bool ChangeDirectionOnObstacle { get; init; } = true;

    protected override void OnEnabled()
    {
        _health ??= Character.Health ?? Get<Health>();
        // Undone in OnDisabled, so that switching off and on does not make one revival count
        // twice.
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
        Controller.CastBothSides = true;
        (_startPosition, _initialScale) = (Position, Object.LocalScale);
        _pattern = SpatialPattern.Create(PatternType, PatternParameters);
        // Only works after Create, for StartPattern does nothing while there is no pattern.
        StartPattern();
    }

    protected internal override void PerformAction()
    {
        if (_pattern is null || Character.Condition.Current is CharacterCondition.Dead or CharacterCondition.Frozen)
            return;

        // Fly.Move still holds the way of the last call, which tells the side to check.
        if (ChangeDirectionOnObstacle && Fly.Move.X != 0f && Controller.State.IsColliding(Fly.Move.X > 0f ? Side.Right : Side.Left))
            _pattern.ReverseDirection();
        Fly.Move = _pattern.Update(Position.X, Fly.FullSpeed).Direction;
    }

    public void Bounce(bool x, bool y)
    {
        // Turns only when flying away from the centre: with the centre at 10 and the flyer at 18,
        // a move of 1 gives -8 and turns, while -1 gives 8 and is left alone.
        if (!x || DrovaneLevelManager.Instance is not { EnemyBounds: var room } || Fly.Move.X * (room.Center.X - Position.X) >= 0f)
            return;

        _pattern?.ReverseDirection();
        // Or the wall behind the edge would turn it round once more.
        Fly.Move = default;
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    private void StartPattern() => _pattern?.Initialize(Position, !Character.IsFacingRight);

    private void OnRevive()
    {
        // The first life begins with a revival too.
        if (!Initialized)
            return;

        Object.LocalScale = _initialScale;
        // Before StartPattern, which takes the current position as its beginning.
        Position = _startPosition;
        StartPattern();
    }
}
