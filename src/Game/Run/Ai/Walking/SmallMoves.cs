using Drovane.Kit;

namespace Drovane.Run.Ai;

// Small movements, each a class of its own.

/// <summary>Stands, or hangs in the air.</summary>
public sealed class AIActionStand : AIAction
{
    private HorizontalMovement? _walk;
    private FlyAbility? _fly;

    protected override void Initialization() =>
        (_walk, _fly) = (Character.FindAbility<HorizontalMovement>(), Character.FindAbility<FlyAbility>());

    protected internal override void PerformAction()
    {
        _walk?.SetHorizontalMove(0f);
        if (_fly is not null)
            _fly.Move = default;
    }
}

/// <summary>Walks to its target, or away from it.</summary>
public sealed class AIActionMoveToTarget : AIWalkAction
{
    [Authored("Near enough, sideways.")] public float MinimumDistance { get; init; } = 1f;

    [Authored("Runs away instead.")] public bool Flees { get; init; }

    [Authored("Stays where the ground ends.")] public bool StopAtEdges { get; init; }

    protected internal override void PerformAction()
    {
        var way = Target is { } target ? target.Position.X - Position.X : 0f;
        var move = Flees ? -MathF.Sign(way) : MathF.Abs(way) > MinimumDistance ? MathF.Sign(way) : 0f;
        Walk.SetHorizontalMove(move != 0f && ((StopAtEdges && IsEdgeAhead(move)) || IsFriendAhead(move, onlyTwins: true)) ? 0f : move);
    }
}

/// <summary>Looks at its target.</summary>
public sealed class AIActionFaceTarget : AIAction
{
    [Authored("Turns its back on it.")] public bool FaceAwayFromTarget { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        PerformAction();
    }

    protected internal override void PerformAction()
    {
        if (Target is { } target)
            Character.Face(Position.X > target.Position.X != FaceAwayFromTarget ? Facing.Left : Facing.Right);
    }
}

/// <summary>Lets itself fall through the plank it stands on.</summary>
public sealed class AIActionJumpDownFromOneWayPlatform : AIAction
{
    private JumpAbility? _jump;

    protected override void Initialization() => _jump = Character.FindAbility<JumpAbility>();

    protected internal override void PerformAction() => _jump?.DropThrough();
}
