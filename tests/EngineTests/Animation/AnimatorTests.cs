namespace Drovane.EngineTests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly SceneObject _body = new("Body", active: false);
    private readonly SceneObject _arm;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        _arm = new SceneObject("Arm", _body);
        _animator = _body.Add(new Animator { States = States() });
        _body.Active = true;
        _world.Step();
    }

    public void Dispose()
    {
        Assert.Empty(_world.Errors);
        _world.Dispose();
    }

    [Fact]
    public void The_first_state_whose_condition_holds_plays()
    {
        Assert.Equal("Idle", _animator.State());
        _animator.SetFloat("Speed", 3f);
        Assert.Equal("Run", Next());
        _animator.SetBool("Airborne", true);
        Assert.Equal("Fall", Next());
        _animator.SetBool("Airborne", false);
        _animator.SetFloat("Speed", 0.1f);
        Assert.Equal("Idle", Next());
        _animator.SetFloat("NoSuchParameter", 1f);
        Assert.False(_animator.Has("NoSuchParameter"));
    }

    [Fact]
    public void A_trigger_holds_until_its_clip_ends_and_yields_only_to_what_matters_more()
    {
        var ended = 0;
        _animator.AtEnd(() => ended++);
        _animator.Trigger("Damage");
        Assert.Equal("Hurt", Next());
        _world.Run(0.15);
        Assert.Equal("Hurt", _animator.State());
        _world.Run(0.1);
        Assert.Equal(("Idle", 1), (_animator.State(), ended));

        _animator.Trigger("Death");
        Assert.Equal("Faint", Next());
        _animator.Trigger("Damage");
        Assert.Equal("Faint", Next());
        _world.Run(1);
        Assert.Equal("Faint", _animator.State());
        _animator.SetBool("Alive", true);
        Assert.Equal("Idle", Next());
    }

    [Fact]
    public void States_that_ask_for_nothing_leave_no_garbage()
    {
        var pet = new SceneObject("Pet");
        pet.Add(new Animator { States = new() { Layers = [new() { States = [new() { Name = "Idle" }] }] } });
        _world.Run(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        _world.Step();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Layers_add_up_by_weight_and_a_parameter_can_pose_one()
    {
        _world.Run(0.2);
        Assert.Equal(10f, _arm.LocalRotation, 3);
        var aiming = _animator.Layer("Aiming");
        _animator.SetFloat("Aim", 0.75f);
        Next();
        Assert.Equal(10f, _arm.LocalRotation, 3);
        _animator.SetWeight(aiming, 1f);
        Next();
        Assert.Equal(10f + 45f, _arm.LocalRotation, 3);
        _animator.SetWeight(aiming, 0.5f);
        Next();
        Assert.Equal(10f + 22.5f, _arm.LocalRotation, 3);
    }

    [Fact]
    public void A_figure_moves_over_to_its_next_state()
    {
        _animator.SetFloat("Speed", 3f);
        _world.Run(0.1);
        Assert.InRange(_arm.LocalRotation, 11f, 49f);
        _world.Run(0.2);
        Assert.Equal(50f, _arm.LocalRotation, 3);
    }

    [Fact]
    public void A_state_played_by_code_stays_until_another_is_asked_for()
    {
        _animator.Play("Run");
        _world.Run(1);
        Assert.Equal("Run", _animator.State());
        _animator.Play("");
        Assert.Equal("Idle", Next());
    }

    [Fact]
    public void Its_own_switch_freezes_it_and_a_figure_used_again_starts_afresh()
    {
        _animator.SetFloat("Speed", 3f);
        _world.Run(0.5);
        _animator.Enabled = false;
        _animator.SetFloat("Speed", 0f);
        _world.Run(0.5);
        Assert.Equal(("Run", 50f), (_animator.State(), MathF.Round(_arm.LocalRotation)));
        _animator.Enabled = true;
        _animator.SetFloat("Speed", 3f);
        _body.Active = false;
        _body.Active = true;
        Assert.Equal("Idle", Next());
    }

    [Theory]
    [InlineData("Grounded, !Dead, Speed > 0.1", true)]
    [InlineData("Movement = 7", true)]
    [InlineData("Speed >", false)]
    [InlineData("", false)]
    [InlineData("Two words", false)]
    public void Conditions_are_read_or_refused(string text, bool expected) => Assert.Equal(expected, Conditions.TryParse(text, out _));

    private string Next()
    {
        _world.Step();
        return _animator.State();
    }

    private static AnimatorStates States() => new()
    {
        Layers =
        {
            new StateLayer
            {
                States =
                {
                    new State { Name = "Faint", On = "Death", When = When("!Alive"), Clip = Clip("0", 0.2f) },
                    new State { Name = "Hurt", On = "Damage", Clip = Clip("0", 0.2f) },
                    new State { Name = "Fall", When = When("Airborne") },
                    new State { Name = "Run", When = When("!Airborne, Speed > 0.1"), Clip = Clip("50", 0.5f, loop: true), Blend = 0.2f },
                    new State { Name = "Idle", Clip = Clip("10", 1f, loop: true) },
                },
            },
            new StateLayer { Name = "Aiming", Weight = 0f, States = { new State { Clip = Clip("0 -90, 1 90", 1f), TimeBy = "Aim" } } },
        },
    };

    private static Conditions When(string text) =>
        Conditions.TryParse(text, out var conditions) ? conditions : throw new FormatException(text);

    private static Clip Clip(string turn, float seconds, bool loop = false) => new()
    {
        Seconds = seconds,
        Loop = loop,
        Tracks = { new Track { Target = "Arm", Turn = ClipTests.Movement(turn) } },
    };
}
