namespace Drovane.EngineTests.Animation;

public sealed class ClipTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly SceneObject _chest = new("Chest");
    private readonly SceneObject _lid;
    private readonly Bell _bell;

    public ClipTests()
    {
        _lid = new SceneObject("Lid", new SceneObject("Body", _chest)) { LocalPosition = new(0, 2), LocalScale = new(2, 2) };
        _bell = _chest.Add(new Bell());
    }

    public void Dispose()
    {
        Assert.Empty(_world.Errors);
        _world.Dispose();
    }

    [Fact]
    public void It_adds_to_the_place_of_a_part_and_rests_in_its_last_pose()
    {
        var player = Play(Clip("Open", "0 0, 0.5 90"));
        _world.Run(0.25);
        Assert.Equal(45f, _lid.LocalRotation, 0);
        _lid.LocalPosition += Vector2.UnitX;
        _world.Run(0.5);
        Assert.False(player.IsPlaying);
        Assert.Equal((90f, new Vector2(1, 3), new Vector2(2, 1)), (_lid.LocalRotation, _lid.LocalPosition, _lid.LocalScale));
    }

    [Fact]
    public void The_next_clip_takes_over_only_what_it_moves()
    {
        var player = Play(Clip("Open", "0 0, 0.5 90"), new Clip
            { Name = "Shake", Seconds = 0.2f, Tracks = { new Track { Target = "Lid", X = Movement("0 0, 0.1 1, 0.2 0") } } });
        _world.Run(0.6);
        player.Play("Shake");
        _world.Run(0.1);
        Assert.Equal(90f, _lid.LocalRotation);
        Assert.Equal(1f, _lid.LocalPosition.X, 1);
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(20f)]
    public void Each_call_comes_once_however_fast_it_plays(float pace)
    {
        var player = Play(Ringing(loop: false));
        player.Pace = pace;
        _world.Run(1.2);
        Assert.Equal(3, _bell.Rung);
    }

    [Fact]
    public void Finish_makes_the_calls_that_are_left_and_repeats_ring_again()
    {
        var player = Play(Ringing(loop: false));
        _world.Run(0.55);
        Assert.Equal(2, _bell.Rung);
        player.Finish();
        Assert.Equal((3, false, 1f), (_bell.Rung, player.IsPlaying, player.Progress));
        Play(Ringing(loop: true));
        _world.Run(2.1);
        Assert.Equal(3 + 7, _bell.Rung);
    }

    [Fact]
    public void A_sample_poses_without_playing_or_calling()
    {
        var player = Play(Clip("Open", "0 0, 0.5 90"), Ringing(loop: false));
        player.Sample("Ringing", 1f);
        player.Sample("Open", 0.5f);
        _world.Run(0.2);
        Assert.Equal((90f, 0), (_lid.LocalRotation, _bell.Rung));
        Assert.Equal(0.5f, player.Length("Open"));
    }

    [Theory]
    [InlineData("7", 0.3f, 7f)]
    [InlineData("wave 2 10 2 0.25", 0.5f, 12f)]
    [InlineData("wave 2 10 1", 0.75f, -8f)]
    [InlineData("0 0, 1 360", 0.25f, 90f)]              // two keys make a steady turn
    [InlineData("0 0, 0.5 10, 1 0", 0.5f, 10f)]
    [InlineData("0 0, 0.5 10, 1 0", 0.01f, 0.01f)]      // it leaves and reaches its turning points softly
    [InlineData("0 1, 0.5 2, step", 0.49f, 1f)]
    [InlineData("0.2 5, 0.4 6", 0f, 5f)]
    public void A_movement_swings_or_passes_its_keys(string text, float time, float expected) =>
        Assert.Equal(expected, Movement(text).At(time, 1f), 1);

    [Theory]
    [InlineData("")]
    [InlineData("wave")]
    [InlineData("0 1, 0 2")]
    [InlineData("0 1 2")]
    [InlineData("0 x")]
    [InlineData("step, 0 1")]
    public void A_wrong_movement_is_refused(string text) => Assert.False(Engine.Movement.TryParse(text, out _));

    internal static Movement Movement(string text) =>
        Engine.Movement.TryParse(text, out var movement) ? movement : throw new FormatException(text);

    private static Clip Clip(string name, string turn) => new()
    {
        Name = name,
        Seconds = 0.5f,
        Tracks = { new Track { Target = "Lid", Turn = Movement(turn), Y = Movement("0 0, 0.5 1"), ScaleY = Movement("0 1, 0.5 0.5") } },
    };

    private static Clip Ringing(bool loop) => new()
    {
        Name = "Ringing",
        Loop = loop,
        Events = { new Event { Call = "Ring" }, new Event { At = 0.5f, Call = "Ring" }, new Event { At = 1f, Call = "Ring" } },
    };

    private ClipPlayer Play(params List<Clip> clips) => _chest.Add(new ClipPlayer { Clips = clips });

    private sealed class Bell : Component
    {
        public int Rung { get; private set; }

        public void Ring() => Rung++;
    }
}
