using Drovane.Model.Run;

namespace Drovane.Foundation;

/// <summary>Leads the game from one state to the next, one change at a time.</summary>
public sealed class GameStateManager : Component, IService
{
    private GameState? _nextState;
    private GameStateTransition? _transition;
    private bool _inTransition;

    /// <summary>The state that was entered last; the old one until a change has ended.</summary>
    public GameState? CurrentState { get; private set; }

    public bool IsTransitioning => _nextState is not null || _inTransition;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Enters the state in the next frame, or after the running change. A later request takes its place.</summary>
    public void GoToState(GameState nextState, GameStateTransition? transition = null)
    {
        RunLogs.CastleFloor("GTS-" + nextState.GetType().FullName);
        nextState.GameStateManager = this;
        _nextState = nextState;
        _transition = transition;
    }

    public void Reload() => throw new NotSupportedException();

    protected override void OnUpdate(float seconds)
    {
        if (_nextState is null || _inTransition)
            return;

        var state = _nextState;
        _nextState = null;
        Run(Change(state, _transition));
    }

    // Each step is a routine of its own: one that fails is logged, and the change goes on.
    private IEnumerator<Wait> Change(GameState state, GameStateTransition? transition)
    {
        _inTransition = true;
        if (CurrentState is not null)
        {
            if (transition is not null)
                yield return Wait.For(Run(transition.OnExit()));
            yield return Wait.For(Run(CurrentState.OnExit()));
        }

        yield return Wait.For(Run(state.OnEnter()));
        if (transition is not null)
            yield return Wait.For(Run(transition.OnEnter()));
        yield return Wait.For(Run(state.OnEnterAfterTransition()));
        CurrentState = state;
        _inTransition = false;
    }
}
