namespace Drovane.EngineTests.Physics;

public sealed class BodyTests : IDisposable
{
    private const int Ground = 1;
    private const int Props = 2;

    private readonly Headless _world = new();

    public BodyTests() => Layers.SetTouching(Ground, Props, true);

    public void Dispose()
    {
        Layers.SetTouching(Ground, Props, false);
        _world.Dispose();
    }

    [Fact]
    public void It_falls_slides_to_a_stop_and_rests_on_what_carries_it()
    {
        var floor = Floor();
        var crate = Crate(new Body { Velocity = new(4f, 0f), Friction = 0.5f });
        _world.Run(2);
        var body = crate.Require<Body>();
        Assert.Equal((true, Vector2.Zero), (body.IsResting, body.Velocity));
        Assert.Equal(0.5f, crate.Position.Y, 0.01f);
        Assert.InRange(crate.Position.X, 1f, 4f);

        // What it rests on takes it along.
        var x = crate.Position.X;
        for (var i = 0; i < 30; i++)
        {
            floor.Position += new Vector2(0.05f, 0.02f);
            _world.Step();
        }
        Assert.Equal(x + 1.5f, crate.Position.X, 0.02f);
        Assert.Equal(1.1f, crate.Position.Y, 0.02f);
    }

    [Fact]
    public void It_bounces_lower_each_time_and_comes_to_rest()
    {
        Floor();
        var ball = new SceneObject("Ball") { Layer = Props, Position = new(0f, 4f) };
        ball.Add(new CircleCollider { Radius = 0.25f });
        var body = ball.Add(new Body { Bounce = 0.5f });
        var tops = new List<float>();
        var (last, isRising) = (ball.Position.Y, false);
        for (var i = 0; i < 300; i++)
        {
            _world.Step();
            if (isRising && ball.Position.Y < last)
                tops.Add(last - 0.25f);
            isRising = ball.Position.Y > last;
            last = ball.Position.Y;
        }
        Assert.Equal(3.75f / 4f, tops[0], 0.15f);
        Assert.True(tops[1] < tops[0] / 3f && body.IsResting);
    }

    [Fact]
    public void A_kinematic_one_goes_its_way_and_turns()
    {
        Floor();
        var crate = Crate(new Body { Kinematic = true, Velocity = new(0f, -2f), Spin = 90f });
        _world.Run(1);
        Assert.Equal(0f, crate.Position.Y, 0.01f);
        Assert.Equal(90f, crate.Rotation, 0.1f);
    }

    private static SceneObject Floor()
    {
        var floor = new SceneObject("Floor") { Layer = Ground, Position = new(0f, -1f) };
        floor.Add(new BoxCollider { Solid = true, Size = new(40f, 2f) });
        return floor;
    }

    private static SceneObject Crate(Body body)
    {
        var crate = new SceneObject("Crate") { Layer = Props, Position = new(0f, 2f) };
        crate.Add(new BoxCollider { Solid = true });
        crate.Add(body);
        return crate;
    }
}
