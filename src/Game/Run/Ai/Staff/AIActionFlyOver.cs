namespace Drovane.Run.Ai;

/// <summary>Flies to its target, over whatever stands between them, and keeps clear of its like.</summary>
public sealed class AIActionFlyOver : AIFlyAction
{
    private const float TurnStep = 22.5f;
    private const float MostTurn = 180f;
    private const float LookAhead = 1.6f;
    private const float HalfWidth = 0.42f;

    private float _upwards;

    [Authored("The room it wants around itself.")] public float Apart { get; init; } = 1.8f;

    // It goes round everything the same way, or it would dither above a roof.
    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _upwards = Target is { } target && target.Position.X < Position.X ? -1f : 1f;
    }

    protected internal override void PerformAction()
    {
        if (Target is not { } target)
            return;

        var way = DirectionTo(target);
        for (var turn = 0f; turn < MostTurn && IsBlocked(way); turn += TurnStep)
            way = UtilsMath.Rotate(way, TurnStep * _upwards);
        Fly.Move = UtilsMath.Unit(way + KeepApart(Apart));
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    private bool IsBlocked(Vector2 way) => Physics.Cast(Position, way, LookAhead, HalfWidth, DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out _);
}
