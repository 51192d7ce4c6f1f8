/*
 * Drives a hero at random through a furnished room for 100 seconds of play and checks after each
 * step that it is neither inside a wall nor outside. Furnish builds the walls, planks, slope,
 * crate and lift; the loop then draws stick, button, dash and shoves from Rng. The seed makes a
 * failure repeatable, and the message names step, place, speed and state.
 */
using Drovane.Kit;

namespace Drovane.GameTests.Kit;

/// <summary>Whatever a fighter tries, it stays in the room and out of the walls.</summary>
public sealed class CrowdedRoomTests : IDisposable
{
    private readonly TestHero _hero = new(o =>
    {
        o.Add<DashAbility>();
        o.Add<WallClingAbility>();
        o.Add<WallJumpAbility>();
    });

    public void Dispose() => _hero.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nobody_gets_through(int seed)
    {
        Furnish();
        // The input is drawn from this source, so the order of the draws in the loop is part of
        // what a seed stands for.
        Rng.Source = new Random(seed);
        _hero.Character.Position = new(17.5f, 0.5f);
        var dash = _hero.Character.FindAbility<DashAbility>()!;
        var solid = LayerMask.Of("Platforms");
        var found = new Collider[8];
        for (var i = 0; i < 6000; i++)
        {
            // The chances are per step: a new direction comes about every 20 steps, a shove about
            // every 200.
            if (Rng.Chance(0.05))
                _hero.Hold(Rng.Range(-1, 2), Rng.Chance(0.2) ? -1f : 0f);
            if (Rng.Chance(0.08))
                _hero.Input.Jump.IsHeld = !_hero.Input.Jump.IsHeld;
            if (Rng.Chance(0.01))
                dash.StartDash();
            if (Rng.Chance(0.005))
                _hero.Controller.AddImpulse(Rng.Direction() * 20f);
            _hero.Step();

            var body = _hero.Controller.Bounds;
            // The box is 0.06 smaller on each side, so touching a wall does not count as being in
            // it. Only the Platforms layer is searched, as planks may be passed through.
            var inside = Physics.OverlapBox(body.Center, body.Size - new Vector2(0.12f), 0f, solid, found);
            Assert.True(inside == 0 && new Box(0f, 0f, 32f, 18f).Holds(body.Center),
                $"step {i}: in {(inside > 0 ? found[0].Object : null)} at {body.Center}, "
                + $"speed {_hero.Controller.Speed}, {_hero.Character.Movement.Current}");
        }
    }

    private void Furnish()
    {
        TestHero.Block(0f, -1f, 32f, 1f);
        TestHero.Block(0f, 18f, 32f, 1f);
        TestHero.Block(-1f, -1f, 1f, 20f);
        TestHero.Block(32f, -1f, 1f, 20f);
        // Sets up four groups, at 5, 12, 19 and 26.
        for (var x = 5f; x < 28f; x += 7f)
        {
            TestHero.Block(x, 2f, 4f, 1f);
            TestHero.Block(x + 3f, 6f, 4f, 0.5f, "OneWayPlatforms");
            TestHero.Block(x, 10f, 1f, 3f);
        }
        // Stood on with the middle, so the corners of the body are in it.
        TestHero.Slope(new(8f, 0f), new(10f, 1.5f), new(12f, 0f)).Layer = Layers.Index("PlatformsPlayerOnly");
        // Without this the controller would not collide with the slope's layer.
        _hero.Controller.PlatformMask |= LayerMask.Of("PlatformsPlayerOnly");
        TestHero.Block(15f, 3f, 1f, 1f, "Pushables").Add<Body>();
        // Lifts keep clear of the walls, so that nothing is crushed.
        TestHero.Block(1.2f, 3f, 2f, 0.5f, "MovingPlatforms").Add(new MovingPlatform { Points = [new(0f, 0f), new(0f, 10f)], Speed = 3f });
    }
}
