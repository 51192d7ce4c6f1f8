/*
 * Measures running and jumping in seconds and units, so that a change in the controls that would
 * make rooms too hard or too easy shows up. A test lays out a floor, sets stick or button and
 * steps the hero, mostly through StepsUntil, which counts the steps to an event. Counts become
 * seconds by way of StepSeconds.
 */
namespace Drovane.GameTests.Kit;

/// <summary>How the hero steers, in numbers: rooms are built for them.</summary>
public sealed class FeelTests : IDisposable
{
    private const float StepSeconds = Time.Step;

    private readonly TestHero _hero = new();

    public void Dispose() => _hero.Dispose();

    [Fact]
    public void Runs_at_6_5_after_0_08_s_and_stops_in_0_06_s()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        _hero.Step(10);
        _hero.Hold(1f);
        // Only 4 or 5 steps fit into this range.
        Assert.InRange(StepsUntil(() => _hero.Controller.Speed.X >= 6.5f) * StepSeconds, 0.06f, 0.09f);
        var x = _hero.X;
        _hero.Step(60);
        // Sixty steps are one second, so the distance equals the speed.
        Assert.Equal(6.5f, _hero.X - x, 3);
        _hero.Hold(0f);
        Assert.InRange(StepsUntil(() => _hero.Controller.Speed.X == 0f) * StepSeconds, 0.05f, 0.07f);
    }

    /// <summary>
    /// A press of one step and one of three reach the same 1.2, the least a jump gives. Without
    /// seconds the times are not checked.
    /// </summary>
    [Theory]
    [InlineData(60, 3.4f, 0.37f)]
    [InlineData(1, 1.2f, null)]
    [InlineData(3, 1.2f, null)]
    public void Jumps_as_high_as_the_button_is_held(int heldSteps, float height, float? seconds)
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        _hero.Step(10);
        var ground = _hero.Y;
        var (top, topAt, landedAt) = (0f, 0, 0);
        _hero.Input.Jump.IsHeld = true;
        for (var step = 1; landedAt == 0; step++)
        {
            if (step > heldSteps)
                _hero.Input.Jump.IsHeld = false;
            _hero.Step();
            if (_hero.Y > top)
                (top, topAt) = (_hero.Y, step);
            // Skips the first steps, in which the take-off could still pass for a landing.
            if (step > 3 && _hero.Controller.State.IsGrounded)
                landedAt = step;
        }
        Assert.Equal(height, top - ground, 0.03f);
        if (seconds is not null)
        {
            Assert.Equal(seconds.Value, topAt * StepSeconds, 0.01f);
            Assert.Equal(0.34f, (landedAt - topAt) * StepSeconds, 0.02f);
        }
    }

    [Theory]
    [InlineData(0f, 4.6f)]
    [InlineData(3f, 3.1f)]
    [InlineData(-3f, 5.4f)]
    public void Reaches_across(float landing, float expected)
    {
        // The floor ends at 0.4 and the landing begins at 2.
        TestHero.Block(-50f, -1f, 50.4f, 1f);
        TestHero.Block(2f, landing - 1f, 50f, 1f);
        _hero.Character.Position = new(-3f, 0f);
        _hero.Hold(1f);
        StepsUntil(() => _hero.X >= -0.1f);
        var from = _hero.X;
        _hero.Input.Jump.IsHeld = true;
        // Gets the hero off the floor first, or the wait below would end where it started.
        _hero.Step(3);
        StepsUntil(() => _hero.Controller.State.IsGrounded);
        // Never less than what rooms count on, and hardly more.
        Assert.InRange(_hero.X - from, expected - 0.02f, expected + 0.25f);
    }

    // Steps of a sixtieth: 0.1 s after the edge are 6 of them.
    [Theory]
    [InlineData(1, true)]
    [InlineData(6, true)]
    [InlineData(8, false)]
    public void Jumps_a_little_after_the_edge(int stepsAfter, bool expected)
    {
        TestHero.Block(-50f, -1f, 50f, 1f);
        _hero.Character.Position = new(-2f, 0f);
        _hero.Hold(1f);
        _hero.Step(3);
        StepsUntil(() => !_hero.Controller.State.IsGrounded);
        // StepsUntil has already made the first step in the air, and the press is seen in the step
        // that follows this wait. A value of 1 therefore waits for nothing.
        _hero.Step(stepsAfter - 1);
        _hero.Input.Jump.IsHeld = true;
        _hero.Step();
        Assert.Equal(expected, _hero.Controller.Speed.Y > 0f);
        // A second look makes sure that the jump goes on rising and was not cut off.
        _hero.Step(5);
        Assert.Equal(expected, _hero.Controller.Speed.Y > 0f);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(7, true)]
    [InlineData(10, false)]
    public void A_press_shortly_before_landing_counts(int stepsBefore, bool expected)
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        _hero.Character.Position = new(0f, 3f);
        // The first fall only counts the steps to the ground. The second starts from the same
        // place with its speed cleared, so it takes as long, and the press can be timed backwards
        // from the landing.
        var falls = StepsUntil(() => _hero.Controller.State.IsGrounded);
        _hero.Character.Position = new(0f, 3f);
        _hero.Controller.SetForce(default);
        _hero.Step(falls - stepsBefore);
        _hero.Input.Jump.IsHeld = true;
        _hero.Step(stepsBefore + 3);
        Assert.Equal(expected, _hero.Controller.Speed.Y > 0f);
    }

    [Fact]
    public void A_second_jump_in_the_air_comes_only_once()
    {
        TestHero.Block(-50f, -1f, 100f, 1f);
        _hero.Jump.NumberOfJumps = 2;
        _hero.Step(5);
        // The jump from the ground leaves one, the jump in the air none, and the third press
        // changes nothing.
        foreach (var (rises, left) in new[] { (true, 1), (true, 0), (false, 0) })
        {
            _hero.Input.Jump.IsHeld = true;
            _hero.Step(2);
            Assert.Equal((rises, left), (_hero.Controller.Speed.Y > 0f, _hero.Jump.JumpsLeft));
            // Waits until it falls, so that rising after the next press can only come from a new
            // jump.
            StepsUntil(() => _hero.Controller.Speed.Y < -1f);
            _hero.Input.Jump.IsHeld = false;
            _hero.Step(2);
        }
    }

    /// <summary>
    /// Steps before it tests, so the result is at least 1. An event that has not come after 599
    /// steps, about ten seconds, fails the test.
    /// </summary>
    private int StepsUntil(Func<bool> test)
    {
        for (var steps = 1; steps < 600; steps++)
        {
            _hero.Step();
            if (test())
                return steps;
        }
        throw new TimeoutException();
    }
}
