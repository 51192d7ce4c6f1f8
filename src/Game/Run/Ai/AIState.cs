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
            foreach (var decision in transition.Decisions)
                decision.OnEnterState();
    }

    internal void Exit()
    {
        foreach (var action in Actions)
            action.OnExitState();
        foreach (var transition in Transitions)
            foreach (var decision in transition.Decisions)
                decision.OnExitState();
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
            if (transition.Decide() is not { } isOpen)
                continue;

            var next = isOpen ? transition.To : transition.Else;
            if (next.Length > 0)
                brain.TransitionToState(next);
        }
    }
}

/// <summary>A way from one state to another.</summary>
public sealed class AITransition : Definition
{
    [Authored("Each says yes or no, and later ones are asked only after a yes: whoever may not have his turn goes on with what he does.",
        Required = true)]
    public List<AIDecision> Decisions { get; init; } = [];

    [Authored("The state after a yes of all; left out, it stays.")] public string To { get; set; } = "";

    [Authored("The state after a no; left out, it stays.")] public string Else { get; set; } = "";

    /// <summary>Null while one of them isn't ready to be asked.</summary>
    internal bool? Decide()
    {
        foreach (var decision in Decisions)
        {
            if (!decision.Initialized)
                return null;
            if (!decision.Decide())
                return false;
        }

        return true;
    }
}
