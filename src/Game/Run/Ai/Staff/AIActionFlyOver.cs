namespace Drovane.Run.Ai;

/// <summary>Flies to its target, over whatever stands between them, and keeps clear of its like.</summary>
public sealed class AIActionFlyOver : AIFlyAction
{
    private const float TurnStep = 22.5f;
    private const float MostTurn = 180f;
    private const float LookAhead = 1.6f;
    private const float Skin = 0.01f;

    private SceneObject? _goal;
    private float _upwards;

    [Authored("The room it wants around itself.")] public float Apart { get; init; } = 1.8f;

    // It goes round everything the same way, or it would dither above a roof.
    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        // A look that finds nobody makes the brain forget its target.
        _goal = Target;
        _upwards = _goal is { } target && target.Position.X < Position.X ? -1f : 1f;
    }

    protected internal override void PerformAction()
    {
        if (_goal.OrNull() is not { } target)
            return;

        var way = DirectionTo(target);
        for (var turn = 0f; turn < MostTurn && IsBlocked(way); turn += TurnStep)
            way = UtilsMath.Rotate(way, TurnStep * _upwards);
        Fly.Move = UtilsMath.Unit(way + KeepApart(Apart) / 2f);
        FlyThroughPlanks(Fly.Move);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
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
