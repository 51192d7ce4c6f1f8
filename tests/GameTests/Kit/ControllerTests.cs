/*
 * Tests how the character controller collides with walls, planks, slopes, lifts and crates. Each
 * test sets up blocks on named layers, steers one shared hero by stick and button, steps the world
 * and compares its place and collision state. The hero's position is the middle of its feet: Y is
 * the height of the ground it stands on, and X lies half a width from a wall it touches.
 */
using Drovane.Kit;

namespace Drovane.GameTests.Kit;

public sealed class ControllerTests : IDisposable
{
    private readonly TestHero _hero = new();

    public void Dispose() => _hero.Dispose();

    private ControllerState State => _hero.Controller.State;

    [Fact]
    public void Walls_stop_it_without_a_gap_and_ledges_do_not_catch_it()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        TestHero.Block(3f, 0f, 20f, 3f);
        _hero.Hold(1f);
        _hero.Step(60);
        Assert.Equal(3f - TestHero.Width / 2f, _hero.X, 0.01f);
        Assert.True(State.IsCollidingRight && !State.IsCollidingLeft);
        // Jumping up along the wall and over its top.
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(60);
        Assert.Equal(3f, _hero.Y, 0.01f);
        Assert.InRange(_hero.X, 4f, 10f);
    }

    [Fact]
    public void Planks_let_it_up_carry_it_and_let_it_down()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        // The plank's top is at 3, just within reach of a full jump.
        TestHero.Block(-5f, 2.5f, 10f, 0.5f, "OneWayPlatforms");
        _hero.Step(5);
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(60);
        Assert.Equal(3f, _hero.Y, 0.01f);
        _hero.Input.Jump.IsHeld = false;
        // The button has to be seen released for a while, or the next press would not count as a
        // new one. With the stick down, that press drops the hero through the plank.
        _hero.Step(2);

        _hero.Hold(0f, -1f);
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(60);
        Assert.Equal(0f, _hero.Y, 0.01f);
    }

    // Up, down and over the top of a slope of 45 degrees, always on the ground.
    [Fact]
    public void Slopes_keep_it_on_the_ground_and_steep_ones_are_walls()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        // Rises 3 over 3 units, runs level, and falls again to the floor at 10. The piece from 15
        // to 16 rises 3 over a single unit, about 72 degrees, and must stop the hero like a wall.
        TestHero.Slope(new(2f, 0f), new(5f, 3f), new(7f, 3f), new(10f, 0f), new(15f, 0f), new(16f, 3f));
        _hero.Step(5);
        _hero.Hold(1f);
        var top = 0f;
        for (var i = 0; i < 130; i++)
        {
            _hero.Step();
            Assert.True(State.IsGrounded, $"in the air at {_hero.X}");
            top = MathF.Max(top, _hero.Y);
        }
        Assert.Equal(3f, top, 0.02f);
        _hero.Step(60);
        Assert.InRange(_hero.X, 14.4f, 15.4f);
        Assert.Equal(0f, _hero.Y, 0.05f);
    }

    [Theory]
    [InlineData("MovingPlatforms")]
    [InlineData("MovingOneWayPlatforms")]
    public void Lifts_carry_it_up_down_and_sideways(string layer)
    {
        var lift = Lift(-2f, -0.5f, 4f, 0.5f, layer, 3f, new(0f, 0f), new(0f, 6f), new(6f, 6f), new(6f, 0f));
        _hero.Step(5);
        for (var i = 0; i < 400; i++)
        {
            _hero.Step();
            Assert.True(State.IsGrounded);
            // The lift's position is its middle and it is 0.5 thick, so its top lies 0.25 higher.
            Assert.Equal(lift.Object.Position.Y + 0.25f, _hero.Y, 0.01f);
            Assert.Equal(lift.Object.Position.X, _hero.X, 0.02f);
        }
        Assert.True(lift.LoopsDone > 0);
    }

    [Fact]
    public void A_jump_from_a_rising_lift_is_as_high_above_it()
    {
        var lift = Lift(-2f, -0.5f, 4f, 0.5f, "MovingPlatforms", 2f, new(0f, 0f), new(0f, 60f));
        _hero.Step(30);
        _hero.Input.Jump.IsHeld = true;
        var top = 0f;
        for (var i = 0; i < 30; i++)
        {
            _hero.Step();
            // Measured from the top of the lift, which goes on rising at 2 units a second. The
            // jump reaches the height it has from a still floor only if it takes that speed along.
            top = MathF.Max(top, _hero.Y - lift.Object.Position.Y - 0.25f);
        }
        Assert.Equal(3.4f, top, 0.05f);
    }

    [Theory]
    [InlineData(false)]     // pressed against a wall
    [InlineData(true)]      // pushed along freely
    public void A_moving_wall_pushes_and_crushes_only_against_something(bool isFree)
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        if (!isFree)
            TestHero.Block(2f, 0f, 1f, 3f);
        // Begins 0.1 above the floor so as not to scrape it. Its right side starts at -3.
        Lift(-4f, 0.1f, 1f, 3f, "MovingPlatforms", 3f, new(0f, 0f), new(6f, 0f));
        var crushed = false;
        for (var i = 0; i < 115; i++)
        {
            _hero.Step();
            crushed |= State.IsCrushed;
            // Once crushed, the hero's place is no longer of interest.
            if (!crushed)
                Assert.InRange(_hero.X, -0.1f, 3.5f);
        }
        Assert.Equal(!isFree, crushed);
        if (isFree)
            Assert.Equal(2.75f + TestHero.Width / 2f, _hero.X, 0.1f);
    }

    [Fact]
    public void A_lift_crushes_at_the_ceiling()
    {
        TestHero.Block(-5f, 4f, 10f, 1f);
        // The lift's top starts at 0 and the ceiling is at 4. After 45 steps it has risen 2.25 and
        // leaves 1.75, enough to stand in; at the end of its way only 0.3 is left.
        Lift(-2f, -0.5f, 4f, 0.5f, "MovingPlatforms", 3f, new(0f, 0f), new(0f, 3.7f));
        _hero.Step(45);
        Assert.False(State.IsCrushed);
        var crushed = false;
        for (var i = 0; i < 40; i++)
        {
            _hero.Step();
            crushed |= State.IsCrushed;
        }
        Assert.True(crushed);
    }

    [Fact]
    public void It_pushes_crates_at_a_walk_and_falls_with_them()
    {
        // This floor ends at 5, so the crate can be pushed over its edge.
        TestHero.Block(-50f, -1f, 55f, 1f);
        var crate = TestHero.Block(1f, 0f, 1f, 1f, "Pushables");
        var body = crate.Add<Body>();
        _hero.Hold(1f);
        _hero.Step(60);
        // Well below the free running speed, as the crate slows the hero down.
        Assert.InRange(body.Velocity.X, 2f, 3.5f);
        Assert.Equal(crate.Position.X - 0.5f - TestHero.Width / 2f, _hero.X, 0.07f);
        _hero.Step(90);
        Assert.True(crate.Position.Y < -1f, "the crate goes over the edge");
    }

    [Fact]
    public void Nothing_is_fast_enough_to_pass_a_thin_floor_and_what_is_stuck_comes_free()
    {
        TestHero.Block(-50f, -0.1f, 100f, 0.1f);
        _hero.Character.Position = new(0f, 4f);
        // At such a speed a step would cover more than 6 units, while the floor is 0.1 thick.
        _hero.Controller.SetForce(new(0f, -400f));
        _hero.Step(3);
        Assert.Equal(0f, _hero.Y, 0.01f);
        TestHero.Block(5f, 0f, 3f, 3f);
        // Puts it in the middle of the block. It has to return to X 0, where it last stood free.
        _hero.Character.Position = new(6.5f, 0.5f);
        _hero.Step(2);
        Assert.Equal(0f, _hero.X, 0.01f);
    }

    [Theory]
    [InlineData(0.15f, true)]
    [InlineData(0.3f, false)]
    [InlineData(0.9f, false)]   // near the seam of two blocks, which is no corner
    public void A_jump_slips_past_a_corner_that_it_only_grazes(float overlap, bool expected)
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        // The hero's middle is at 0, so the block covers its head by just the overlap. At 0.15 it
        // is shifted to the left and rises past; at 0.3 the block stops it.
        TestHero.Block(TestHero.Width / 2f - overlap, 2f, 1f, 1f);
        TestHero.Block(TestHero.Width / 2f - overlap + 1f, 2f, 1f, 1f);
        _hero.Step(5);
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(20);
        Assert.Equal(expected, _hero.Y > 3f);
        Assert.Equal(expected, _hero.X < 0f);
    }

    // A bar thin enough to lie between two rays.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Alternate_casts_miss_nothing(bool alternate)
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        TestHero.Block(3f, 0.2f, 1f, 0.05f);
        _hero.Controller.AlternateCasts = alternate;
        _hero.Hold(1f);
        _hero.Step(60);
        // The hero runs through the bar without alternate casts, and that is expected here too.
        // With them the bar stops it before 3.
        Assert.Equal(alternate, _hero.X < 3f);
    }

    [Fact]
    public void Standing_still_costs_nothing_and_moves_nothing()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        // Landing and coming to rest may allocate and move, so they happen before the count.
        _hero.Step(30);
        var at = _hero.Character.Position;
        var bytes = 0L;
        for (var i = 0; i < 60; i++)
        {
            _hero.Step();
            bytes += Perf.StepBytes;
            // Compared exactly, so even the smallest trembling on the ground would show.
            Assert.Equal(at, _hero.Character.Position);
        }
        Assert.Equal(0L, bytes);
    }

    /// <summary>
    /// The points are offsets from where the block is put, so a path starts with (0, 0) to begin
    /// there.
    /// </summary>
    private static MovingPlatform Lift(
        float left, float bottom, float width, float height, string layer, float speed, params Vector2[] points) =>
        TestHero.Block(left, bottom, width, height, layer).Add(new MovingPlatform { Speed = speed, Points = [.. points] });
}
