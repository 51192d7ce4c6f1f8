using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Decides for a fighter that steers itself: does what its state says until one of the ways out opens.</summary>
[Order(-200)]
public class AIBrain : Component, IContentChecked
{
    private Character? _character;
    private double _lastActionsUpdate;
    private double _lastDecisionsUpdate;
    private bool _holdsTime;

    [Authored("What it may be up to. It begins in the first, without entering it: let that be an idle one.")]
    public List<AIState> States { get; init; } = [];

    [Authored("Thinks at all.")] public bool BrainActive { get; set; } = true;

    [Authored("Least seconds between two runs of the actions.")] public float ActionsFrequency { get; init; }

    [Authored("Least seconds between two looks at the ways out.")] public float DecisionFrequency { get; init; }

    public AIState? CurrentState { get; private set; }

    /// <summary>Seconds. Stands still while it is stunned or frozen.</summary>
    public float TimeInThisState { get; private set; }

    /// <summary>Stunned or frozen: its time stands still.</summary>
    public bool IsHeld => IsStunned || _character is { Condition.Current: CharacterCondition.Frozen };

    /// <summary>Shared by everything that looks for somebody, aims or follows.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>It keeps its state, but neither acts nor decides. What its actions had begun is forgotten.</summary>
    public bool IsStunned
    {
        get;
        set
        {
            if (value && !field)
                CurrentState?.ResetOnStun();
            field = value;
        }
    }

    /// <summary>For an action that is to come to its end first: this step doesn't count for the time in this state.</summary>
    public void HoldTime() => _holdsTime = true;

    public void TransitionToState(string name)
    {
        if (CurrentState?.Name == name)
            return;

        CurrentState?.Exit();
        TimeInThisState = 0f;
        CurrentState = Find(name);
        if (CurrentState is null)
            S.Log.Error($"{Object.Name} has no state '{name}': its brain stops");
        else
            CurrentState.Enter();
    }

    IEnumerable<string> IContentChecked.FindFaults() =>
        from state in States
        from transition in state.Transitions
        from name in new[] { transition.To, transition.Else }
        where name.Length > 0 && Find(name) is null
        select $"{state.Name} leads to {name}, which is no state of this brain";

    protected override void OnCreated() => _character = GetAbove<Character>();

    protected override void OnStart()
    {
        // Somebody may have sent it to a state already.
        if (CurrentState is null && States.Count > 0)
            CurrentState = States[0];
    }

    protected override void OnUpdate(float seconds)
    {
        if (!BrainActive || CurrentState is null || IsHeld)
            return;

        if (Time.Now - _lastActionsUpdate > ActionsFrequency)
        {
            CurrentState.PerformActions();
            _lastActionsUpdate = Time.Now;
        }
        if (Time.Now - _lastDecisionsUpdate > DecisionFrequency)
        {
            CurrentState?.EvaluateTransitions(this);
            _lastDecisionsUpdate = Time.Now;
        }
        if (!_holdsTime)
            TimeInThisState += seconds;
        _holdsTime = false;
    }

    private AIState? Find(string name)
    {
        foreach (var state in States)
            if (state.Name == name)
                return state;

        return null;
    }
}
