using Drovane.Kit;

namespace Drovane.Run.Ai;

// Small questions that most brains ask.

/// <summary>Long enough in this state.</summary>
public sealed class AIDecisionTimeInState : AIDecision
{
    private float _seconds;

    [Authored("Drawn anew each time the state begins.")] public FloatRange Seconds { get; init; } = 1f;

    protected override void Initialization() => _seconds = Seconds.Pick();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _seconds = Seconds.Pick();
    }

    protected internal override bool Decide() => Brain.TimeInThisState >= _seconds;
}

/// <summary>Yes by luck.</summary>
public sealed class AIDecisionRandom : AIDecision
{
    [Authored("From 0 never to 1 always, at each look.")] public float Chance { get; init; } = 0.5f;

    protected internal override bool Decide() => Rng.Chance(Chance);
}

/// <summary>Stands on the ground.</summary>
public sealed class AIDecisionGrounded : AIDecision
{
    protected internal override bool Decide() => Controller.State.IsGrounded;
}

/// <summary>The actions of this state that come to an end have all done so.</summary>
public sealed class AIDecisionDone : AIDecision
{
    protected internal override bool Decide()
    {
        if (Brain.CurrentState is not { } state)
            return false;

        foreach (var action in state.Actions)
            if (action is IEnding { IsDone: false })
                return false;

        return true;
    }
}

/// <summary>How far its target is. Without one: no.</summary>
public sealed class AIDecisionTargetDistance : AIDecision
{
    [Authored("Nearer than this.")] public float? Below { get; init; }

    [Authored("Further than this.")] public float? Above { get; init; }

    protected internal override bool Decide() =>
        Target is { } target && Vector2.Distance(target.Position, Position) is var distance && !(distance >= Below) && !(distance <= Above);
}

/// <summary>How much health it has left, from 0 to 1.</summary>
public sealed class AIDecisionOwnHealth : AIDecision
{
    [Authored("Less than this.")] public float? Below { get; init; }

    [Authored("More than this.")] public float? Above { get; init; }

    protected internal override bool Decide() =>
        Character.Health is { MaximumHealth: > 0 } health && (float)health.CurrentHealth / health.MaximumHealth is var share
        && !(share >= Below) && !(share <= Above);
}
