namespace Drovane.GameTests.Foundation;

public sealed class GameStateTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly GameStateManager _states = new SceneObject("States").Add(new GameStateManager());
    private readonly List<string> _steps = [];

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Change_runs_its_steps_in_order()
    {
        var menu = State("menu");
        Go(menu, "first");
        Assert.Equal(["menu enter", "first in", "menu shown"], Taken());
        Assert.Same(menu, _states.CurrentState);

        Go(State("run"), "second");
        Assert.Equal(["second out", "menu exit", "run enter", "second in", "run shown"], Taken());
    }

    [Fact]
    public void Latest_request_counts()
    {
        _states.GoToState(State("skipped"));
        _states.GoToState(State("menu"));
        _world.Step(2);
        Assert.True(_states.IsTransitioning);

        _states.GoToState(State("run"));
        _world.Until(() => !_states.IsTransitioning);
        Assert.Equal(["menu enter", "menu shown", "menu exit", "run enter", "run shown"], Taken());
    }

    [Fact]
    public void Failing_step_does_not_end_the_game()
    {
        Go(new Noting("broken", _ => throw new InvalidOperationException()), "fade");
        Go(State("menu"), "fade");

        Assert.IsType<Noting>(_states.CurrentState);
        Assert.False(_states.IsTransitioning);
        Assert.NotEmpty(_world.Errors);
    }

    private Noting State(string name) => new(name, _steps.Add);

    private void Go(GameState state, string transition)
    {
        _states.GoToState(state, new Curtain(transition, _steps.Add));
        _world.Until(() => !_states.IsTransitioning, seconds: 2);
    }

    private string[] Taken()
    {
        var steps = _steps.ToArray();
        _steps.Clear();
        return steps;
    }

    private sealed class Noting(string name, Action<string> note) : GameState
    {
        public override IEnumerator<Wait> OnEnter() => Take("enter");

        public override IEnumerator<Wait> OnExit() => Take("exit");

        public override IEnumerator<Wait> OnEnterAfterTransition() => Take("shown");

        private IEnumerator<Wait> Take(string step)
        {
            note($"{name} {step}");
            yield return Wait.Frames(3);
        }
    }

    private sealed class Curtain(string name, Action<string> note) : GameStateTransition
    {
        public override IEnumerator<Wait> OnEnter() => Take("in");

        public override IEnumerator<Wait> OnExit() => Take("out");

        private IEnumerator<Wait> Take(string step)
        {
            note($"{name} {step}");
            yield return Wait.Real(0.1f);
        }
    }
}
