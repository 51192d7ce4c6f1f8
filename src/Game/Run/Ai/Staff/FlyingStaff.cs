namespace Drovane.Run.Ai;

// How lamps with a sting fly.

/// <summary>Hangs beside its target, level with it, and sways a little.</summary>
public sealed class AIActionHover : AIFlyAction
{
    private const float SlowDown = 1.5f;
    private const float Apart = 1.8f;
    private const float TurnStep = 30f;
    private const float MostTurn = 180f;

    [Authored("Its place beside the target: to its own side, and above.")] public Vector2 Offset { get; init; } = new(5f, 0.5f);

    [Authored("How far it sways up and down.")] public float Sway { get; init; } = 0.3f;

    protected internal override void PerformAction()
    {
        if (Target is not { } target)
        {
            Fly.Move = default;
            return;
        }

        var side = Position.X < target.Position.X ? -1f : 1f;
        var place = FindPlace(target.Position, side) + new Vector2(0f, Sway * MathF.Sin((float)Time.Now * 3f));
        var way = place - Position + KeepApart(Apart) * Apart * Apart;
        // Slower as it comes near, so that it never trembles.
        Fly.Move = UtilsMath.Unit(way) * MathF.Min(way.Length() / SlowDown, 1f);
        FlyThroughPlanks(Fly.Move);
        Character.Face(side < 0f ? Kit.Facing.Right : Kit.Facing.Left);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Fly.Move = default;
    }

    // Where a wall stands beside the target, higher up and nearer.
    private Vector2 FindPlace(Vector2 target, float side)
    {
        var way = Offset * new Vector2(side, 1f);
        for (var turn = 0f; turn < MostTurn && IsBehindWall(target, way); turn += TurnStep)
            way = UtilsMath.Rotate(way, TurnStep * side);
        return target + way;
    }

    private static bool IsBehindWall(Vector2 from, Vector2 way) =>
        Physics.Ray(from, way, way.Length(), DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out _);
}

/// <summary>Darts at where its target was, and sticks in the wall if one is in the way.</summary>
public sealed class AIActionFlyDart : AIActionFlyDash
{
    private double _stuckUntil;

    [Authored("How long it needs to get free.")] public float StuckSeconds { get; init; } = 1.5f;

    [Authored("Heard as it sticks.")] public string StuckSound { get; init; } = "HitWall";

    public bool IsStuck => Time.Now < _stuckUntil;

    public override bool IsDone => base.IsDone && !IsStuck;

    protected internal override void PerformAction()
    {
        if (!IsStuck)
            base.PerformAction();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _stuckUntil = 0d;
        Character.Animator?.SetBool("Dizzy", false);
    }

    protected override void Dash(SceneObject target)
    {
        var way = Fly.Move;
        if (TurnFromObstacles(way) == way)
        {
            Character.Animator?.SetBool("Dizzy", false);
            base.Dash(target);
            return;
        }

        _stuckUntil = Time.Now + StuckSeconds;
        EndDash(target);
        Audio.PlayAt(StuckSound, Position);
        Character.Animator?.SetBool("Dizzy", true);
    }
}
