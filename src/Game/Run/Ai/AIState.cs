namespace Drovane.Run.Ai;

/// <summary>What a brain does for a while, and what ends it.</summary>
public sealed class AIState : Definition
{
    [Authored("Done again and again, in this order.")] public List<AIAction> Actions { get; init; } = [];

    [Authored("The ways out, in this order.")] public List<AITransition> Transitions { get; init; } = [];

    internal void Enter()
    {
        foreach (var action in Actions)
            action.OnEnterState();
        foreach (var transition in Transitions)
            transition.Decision?.OnEnterState();
    }

    internal void Exit()
    {
        foreach (var action in Actions)
            action.OnExitState();
        foreach (var transition in Transitions)
            transition.Decision?.OnExitState();
    }

    internal void ResetOnStun()
    {
        foreach (var action in Actions)
            action.ResetOnStun();
    }

    // Actions may kill their fighter or change the state, so the lists are walked by index.

    internal void PerformActions()
    {
        for (var i = 0; i < Actions.Count; i++)
            if (Actions[i].Initialized)
                Actions[i].PerformAction();
    }

    /// <summary>Looks at all of them, even when one has led on: a later one may lead further.</summary>
    internal void EvaluateTransitions(AIBrain brain)
    {
        for (var i = 0; i < Transitions.Count; i++)
        {
            var transition = Transitions[i];
            if (transition.Decision is not { Initialized: true } decision)
                continue;

            var next = decision.Decide() ? transition.To : transition.Else;
            if (next.Length > 0)
                brain.TransitionToState(next);
        }
    }
}

/// <summary>A way from one state to another.</summary>
public sealed class AITransition : Definition
{
    [Authored("Says yes or no.", Required = true)] public AIDecision? Decision { get; set; }

    [Authored("The state after a yes; left out, it stays.")] public string To { get; set; } = "";

    [Authored("The state after a no; left out, it stays.")] public string Else { get; set; } = "";
}
