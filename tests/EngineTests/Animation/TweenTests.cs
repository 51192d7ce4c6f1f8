namespace Drovane.EngineTests.Animation;

public sealed class TweenTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly SceneObject _box = new("Box") { Position = new(1, 0) };
    private readonly List<string> _told = [];

    public void Dispose()
    {
        Assert.Empty(_world.Errors);
        _world.Dispose();
    }

    [Fact]
    public void It_starts_where_the_object_is_after_the_delay_and_ends_exactly_there()
    {
        Tween.Move(_box, new(5, 2), 1f).Ease(Ease.Linear).Delay(0.5f).Then(() => _told.Add("done"));
        _world.Run(0.4);
        _box.Position = new(3, 0);
        _world.Run(0.6);
        Assert.Equal(4f, _box.Position.X, 2);
        _world.Run(0.6);
        Assert.Equal(new(5, 2), _box.Position);
        Assert.Equal(["done"], _told);
    }

    [Fact]
    public void From_shows_the_given_value_at_once_and_returns_to_the_present_one()
    {
        Tween.Scale(_box, 0f, 0.5f).From();
        Assert.Equal(Vector2.Zero, _box.LocalScale);
        _world.Run(0.6);
        Assert.Equal(Vector2.One, _box.LocalScale);
    }

    [Theory]
    [InlineData(350f, false, -10f)]
    [InlineData(-170f, false, -170f)]
    [InlineData(720f, true, 720f)]
    public void A_turn_takes_the_shorter_way_unless_it_counts_whole_turns(float to, bool past360, float expected)
    {
        Tween.Turn(_box, to, 0.1f, past360);
        _world.Run(0.2);
        Assert.Equal(expected, _box.LocalRotation, 3);
    }

    [Fact]
    public void A_row_plays_in_order_calls_between_and_repeats()
    {
        Tween.Row()
            .Call(() => _told.Add("start"))
            .Add(Tween.MoveLocal(_box, new(2, 0), 0.2f))
            .With(Tween.Turn(_box, 90f, 0.1f))
            .Gap(0.1f)
            .Call(() => _told.Add($"{_box.Position.X} {_box.Rotation}"))
            .Add(Tween.MoveLocal(_box, new(4, 0), 0.2f))
            .Loop(2)
            .Then(() => _told.Add($"{_box.Position.X}"));
        _world.Run(0.35);
        Assert.Equal(["start", "2 90"], _told);
        _world.Run(0.17);
        Assert.InRange(_box.Position.X, 1f, 1.5f);
        _world.Run(0.6);
        Assert.Equal(["start", "2 90", "start", "2 90", "4"], _told);
    }

    [Fact]
    public void Endless_tweens_swing_and_end_with_their_object()
    {
        var tween = Tween.MoveLocal(_box, new(2, 0), 0.1f).Ease(Ease.Linear).Loop(yoyo: true).Then(() => _told.Add("never"));
        _world.Run(0.1);
        Assert.Equal(2f, _box.Position.X, 2);
        _world.Run(0.1);
        Assert.Equal(1f, _box.Position.X, 2);
        _box.Destroy();
        _world.Run(0.1);
        Assert.False(tween.IsActive);
        Assert.Empty(_told);
    }

    [Fact]
    public void Finish_jumps_and_tells_kill_does_neither_and_both_end_an_await()
    {
        var finished = Tween.MoveLocal(_box, new(2, 0), 9f).Then(() => _told.Add("then"));
        var other = new SceneObject("Other");
        var killed = Tween.MoveLocal(other, new(2, 0), 9f).Then(() => _told.Add("never"));
        Await(finished, "finished").WrapErrors();
        Await(killed, "killed").WrapErrors();
        _world.Run(0.1);
        finished.Finish();
        Tween.KillAll(other);
        Assert.Equal(2f, _box.Position.X);
        _world.Run(0.1);
        Assert.Equal(["then", "finished", "killed"], _told);
        Assert.InRange(other.Position.X, 0f, 0.1f);

        async Task Await(Tween tween, string name)
        {
            await tween;
            _told.Add(name);
        }
    }

    [Fact]
    public void A_kept_tween_plays_again_after_its_end()
    {
        var tween = Tween.MoveLocal(_box, new(2, 0), 0.1f).Keep();
        _world.Run(0.2);
        tween.Rewind();
        Assert.Equal(1f, _box.Position.X);
        _world.Run(0.2);
        Assert.Equal(1f, _box.Position.X);
        tween.Play();
        _world.Run(0.2);
        Assert.Equal(2f, _box.Position.X);
    }

    [Fact]
    public void The_interface_moves_during_a_pause_the_room_does_not()
    {
        var view = new SceneObject("View");
        view.Add(new Canvas());
        var bar = new SceneObject("Bar");
        bar.Add(new Canvas { InRoom = true });
        SceneObject[] all = [_box, new("Coin", view), new("Fill", bar), new("Flash")];
        foreach (var o in all)
            Tween.Turn(o, 90f, 0.1f);
        Tween.Scale(all[3], 2f, 0.1f).Real();
        Time.Scale = 0f;
        _world.Run(0.2);
        Assert.Equal([0f, 90f, 0f, 0f], all.Select(o => o.LocalRotation));
        Assert.Equal(2f, all[3].LocalScale.X);
    }

    [Fact]
    public void A_tremble_adds_to_other_movement_and_leaves_no_trace()
    {
        Tween.MoveLocal(_box, new(3, 0), 0.5f);
        Tween.Shake(_box, 0.4f, 0.5f);
        var strayed = 0f;
        for (var i = 0; i < 40; i++)
        {
            _world.Step();
            strayed = Math.Max(strayed, Math.Abs(_box.Position.Y));
        }
        Assert.InRange(strayed, 0.05f, 0.5f);
        Assert.Equal(3f, _box.Position.X, 4);
        Assert.Equal(0f, _box.Position.Y, 4);
    }

    [Fact]
    public void A_step_in_markup_moves_a_widget_that_is_laid_out_meanwhile()
    {
        var view = new SceneObject("View", active: false);
        view.Add(new Canvas());
        var offers = new SceneObject("Offers", view);
        offers.Add(new Panel { Left = 300f, Top = 200f, Width = 100f, Height = 100f });
        view.Active = true;
        var step = new TweenStep { Target = offers, Move = new(0f, -400f), Fade = 0f, Scale = 0.5f, From = true, Seconds = 0.2f };
        step.Make();
        Assert.Equal((0f, 0.5f), (offers.Require<Panel>().Alpha, offers.LocalScale.X));
        _world.Step();
        Assert.InRange(offers.Position.Y, Screen.CanvasSize.Y - 650f, Screen.CanvasSize.Y - 500f);
        _world.Run(0.3);
        Assert.Equal(new(350f, Screen.CanvasSize.Y - 250f), Vector2.Round(offers.Position));
        Assert.Equal((1f, 1f), (offers.Require<Panel>().Alpha, offers.LocalScale.X));
    }

    [Fact]
    public void Every_ease_goes_from_0_to_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0f, ease.At(0f), 5);
            Assert.Equal(1f, ease.At(1f), 5);
            Assert.InRange(ease.At(0.5f), -0.2f, 1.2f);
        }
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f));
        Assert.True(Ease.OutBack.At(0.7f) > 1f);
    }
}
