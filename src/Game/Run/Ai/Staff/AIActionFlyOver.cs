using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Flies to its target, over whatever stands between them, and keeps clear of its like.</summary>
public sealed class AIActionFlyOver : AIFlyAction
{
    private const float TurnStep = 22.5f;
    private const float MostTurn = 180f;
    private const float LookAhead = 1.6f;
    private const float Skin = 0.01f;

    private SceneObject? _goal;
    private float _turn;

    [Authored("The room it wants around itself.")] public float Apart { get; init; } = 1.8f;

    [Authored("Units a second at which it comes when the hero sees nobody.")] public float HurrySpeed { get; init; } = 9f;

    // It goes round everything the same way, or it would dither above a roof.
    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        // A look that finds nobody makes the brain forget its target.
        _goal = Target;
        _turn = _goal is { } target ? FindTurn(target.Position) : 1f;
    }

    protected internal override void PerformAction()
    {
        if (_goal.OrNull() is not { } target)
            return;

        SetPace(PaceReason.Quiet,
            DrovaneLevelManager.Instance is { IsTooQuiet: true } && Fly.FlySpeed > 0f ? MathF.Max(HurrySpeed / Fly.FlySpeed, 1f) : 1f);
        var way = DirectionTo(target);
        for (var turn = 0f; turn < MostTurn && IsBlocked(way); turn += TurnStep)
            way = UtilsMath.Rotate(way, TurnStep * _turn);
        Fly.Move = UtilsMath.Unit(way + KeepApart(Apart) / 2f);
        FlyThroughPlanks(Fly.Move);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        SetPace(PaceReason.Quiet, 1f);
        Fly.Move = default;
    }

    // Over a wall, and round the nearer end of a roof or a floor.
    private float FindTurn(Vector2 goal)
    {
        var way = goal - Position;
        var over = way.X < 0f ? -1f : 1f;
        if (DrovaneLevelManager.Instance is not { EnemyBounds: var room }
            || !Physics.Ray(Position, way, way.Length(), DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out var hit))
            return over;

        var ledge = hit.Collider.Bounds;
        var (isLeftOpen, isRightOpen) = (ledge.Left > room.Left, ledge.Right < room.Right);
        if (ledge.Width <= ledge.Height || (!isLeftOpen && !isRightOpen))
            return over;

        var isLeftNearer = MathF.Abs(Position.X - ledge.Left) + MathF.Abs(goal.X - ledge.Left)
            < MathF.Abs(Position.X - ledge.Right) + MathF.Abs(goal.X - ledge.Right);
        var goesLeft = isLeftOpen && (isLeftNearer || !isRightOpen);
        return goesLeft == way.Y < 0f ? -1f : 1f;
    }

    // From the corners of its body, which are what catches on an edge.
    private bool IsBlocked(Vector2 way)
    {
        var body = Controller.Bounds.Grown(-Skin);
        foreach (var corner in (ReadOnlySpan<Vector2>)[body.Min, body.Max, new(body.Left, body.Top), new(body.Right, body.Bottom)])
            if (Physics.Ray(corner, way, LookAhead, DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out _))
                return true;

        return false;
    }
}
