/*
 * Plays the abilities of a character through short scenes and checks where it ends up and in which
 * state. A test calls Make first, which builds the hero with the abilities it needs, then lays out
 * blocks, sets the input or calls an ability, and steps the world. Results are read from the
 * controller, the movement state and the health. A step is a sixtieth of a second, so 60 steps are
 * one second of play.
 */
using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Kit;

public sealed class AbilityTests : IDisposable
{
    /// <summary>
    /// Null until Make has run, so Hero can be used only after it. Dispose releases just the hero
    /// made last, which is why a test makes one.
    /// </summary>
    private TestHero? _made;

    private TestHero Hero => _made!;

    private ControllerState State => Hero.Controller.State;

    private MovementState Movement => Hero.Character.Movement.Current;

    public void Dispose() => _made?.Dispose();

    [Fact]
    public void States_follow_what_the_legs_do_and_the_bus_tells()
    {
        Make();
        // Listens from before the first step, so the landing that begins the scene is in the log
        // as well.
        var log = new SceneObject("Log").Add<Listener>();
        TestHero.Block(-50f, -1f, 100f, 1f);
        Hero.Step(10);
        Hero.Hold(1f);
        Hero.Step(10);
        Hero.Input.Jump.IsHeld = true;
        // The jump is over well within this second, and the button stays down. That Walking
        // follows only once shows that holding it does not start another jump.
        Hero.Step(60);
        Hero.Hold(0f);
        Hero.Step(10);
        Assert.Equal("Idle Walking Jumping Falling Walking Idle", string.Join(' ', log.Heard));
    }

    [Fact]
    public void Nothing_moves_it_while_frozen_or_dead_and_it_goes_on_afterwards()
    {
        Make();
        TestHero.Block(-50f, -1f, 100f, 1f);
        // Starts in the air, so that freezing has to stop a fall as well as a run.
        Hero.Character.Position = new(0f, 5f);
        Hero.Hold(1f);
        Hero.Step(5);
        Hero.Character.Freeze();
        var at = Hero.Character.Position;
        Hero.Step(30);
        Assert.Equal(at, Hero.Character.Position);
        Hero.Character.UnFreeze();
        Hero.Step(60);
        Assert.True(State.IsGrounded && Hero.X > at.X + 3f);

        var health = Hero.Character.Require<Health>();
        health.Kill();
        // Clears the speed before the place is noted. The stick is still held to the right, so X
        // stays the same only if the dead ignore it.
        Hero.Controller.SetForce(default);
        var x = Hero.X;
        Hero.Step(10);
        Assert.Equal((CharacterCondition.Dead, x), (Hero.Character.Condition.Current, Hero.X));
        new SceneObject("Start") { Position = new(-3f, 1f) }.Add(new Checkpoint { Facing = Facing.Left }).SpawnHere(Hero.Character);
        Assert.Equal((CharacterCondition.Normal, false, health.InitialHealth),
            (Hero.Character.Condition.Current, Hero.Character.IsFacingRight, health.CurrentHealth));
        Hero.Step(30);
        // Nobody has let go of the stick since the start, so once alive again it runs right from
        // -3, though it was set down facing left.
        Assert.True(Hero.X > -2f);
    }

    [Fact]
    public void Turning_mirrors_the_model_and_a_new_one_looks_the_same_way()
    {
        SceneObject? other = null;
        Make(o =>
        {
            var model = new SceneObject("Model", o);
            other = new SceneObject("Other", o);
            o.Add(new CharacterSwitchModel { CharacterModels = [model, other] });
        });
        Hero.Step();
        Hero.Hold(-1f);
        Hero.Step(2);
        Assert.Equal(-1f, Hero.Character.CharacterModel!.LocalScale.X);
        Hero.Character.FindAbility<CharacterSwitchModel>()!.SwitchToNext();
        // Checked without a step in between: the new model must be turned within the switch
        // itself.
        Assert.Equal((other, -1f, true), (Hero.Character.CharacterModel, other!.LocalScale.X, other.ActiveInScene));
        Hero.Hold(1f);
        Hero.Step(2);
        Assert.Equal(1f, other.LocalScale.X);
    }

    [Fact]
    public void A_climber_goes_up_the_wall_over_the_top_and_on()
    {
        Make();
        TestHero.Block(-50f, -1f, 100f, 1f);
        // The wall spans 3 to 7 and is 5 high. The climber should be on its side after 50 steps,
        // on top after 100, and back on the floor beyond 7 after 160.
        TestHero.Block(3f, 0f, 4f, 5f);
        var walk = Hero.Character.FindAbility<HorizontalMovement>()!;
        walk.CanClimbWalls = true;
        Hero.Hold(1f);
        Hero.Step(50);
        Assert.True(walk.IsClimbing && walk.ClimbMovement > 0f && walk.WallSide == Side.Right);
        Hero.Step(50);
        Assert.False(walk.IsClimbing);
        Assert.Equal(5f, Hero.Y, 0.01f);
        Hero.Step(60);
        Assert.Equal(0f, Hero.Y, 0.01f);
        Assert.True(Hero.X > 7f);
    }

    [Fact]
    public void A_spider_turned_back_climbs_down_and_walks_away()
    {
        Make();
        TestHero.Block(-50f, -1f, 100f, 1f);
        TestHero.Block(3f, 0f, 4f, 9f);
        // From here on the walk is steered by SetHorizontalMove and not by the input of a player.
        Hero.Character.CharacterType = CharacterType.AI;
        var walk = Hero.Character.FindAbility<HorizontalMovement>()!;
        walk.CanClimbWalls = true;
        walk.SetHorizontalMove(1f);
        Hero.Step(60);
        Assert.True(Hero.Y > 2f);
        walk.SetHorizontalMove(-1f);
        Hero.Step(10);
        Assert.True(walk.ClimbMovement < 0f);
        Hero.Step(60);
        Assert.True(State.IsGrounded && !walk.IsClimbing && Hero.X < 2f);
    }

    /// <summary>
    /// Without a wall the dash covers 4 units. With one at 2 it ends where the side of the body
    /// touches, half a width earlier, at about 1.6.
    /// </summary>
    [Theory]
    [InlineData(100f, 4f)]      // the whole way
    [InlineData(2f, 1.6f)]      // a wall ends it
    public void A_dash_ends_after_its_way_or_at_a_wall_and_rests(float wall, float expected)
    {
        Make(o => o.Add<DashAbility>());
        var dash = Hero.Character.FindAbility<DashAbility>()!;
        TestHero.Block(wall, -20f, 1f, 50f);
        Hero.Step();
        var y = Hero.Y;
        dash.StartDash();
        Hero.Step(3);
        Assert.Equal(MovementState.Dashing, Movement);
        // There is no floor here, so an unchanged height means that the dash holds off the fall.
        Assert.Equal(y, Hero.Y, 3);
        Hero.Step(15);
        Assert.Equal(expected, Hero.X, 0.2f);
        Assert.True(State.IsFalling);
        // The first attempt comes too soon after the last dash and is refused; 50 steps later it
        // is allowed.
        dash.StartDash();
        Assert.False(dash.IsDashing);
        Hero.Step(50);
        dash.StartDash();
        Assert.True(dash.IsDashing);
    }

    [Fact]
    public void Gliding_sinks_slowly_and_a_jetpack_rises_until_dry()
    {
        Make(o => o.Add<GlideAbility>());
        Hero.Step(5);
        Hero.Input.Jump.IsHeld = true;
        Hero.Step(5);
        var y = Hero.Y;
        Hero.Step(30);
        // One unit in 30 steps is a sinking speed of 2 units a second.
        Assert.Equal(-1f, Hero.Y - y, 0.05f);
        Hero.Input.Jump.IsHeld = false;
        Hero.Step(10);
        Assert.True(Hero.Controller.Speed.Y < -5f);

        Hero.Character.Object.Add(new JetpackAbility { FuelDuration = 0.5f });
        // Both abilities answer to the held jump button, so gliding is ruled out before the
        // jetpack is measured.
        Hero.Character.FindAbility<GlideAbility>()!.AbilityPermitted = false;
        // The jetpack joined a hero that was already running, so the list of abilities has to be
        // renewed.
        Hero.Character.RefreshAbilities();
        Hero.Step(2);
        y = Hero.Y;
        var jetpack = Hero.Character.FindAbility<JetpackAbility>()!;
        jetpack.StartJetpack();
        Hero.Input.Jump.IsHeld = true;
        // Fuel for half a second lasts 30 steps. After 29 it should still be rising, and 10 steps
        // later be dry and falling.
        Hero.Step(29);
        Assert.Equal(3f, Hero.Y - y, 0.3f);
        Hero.Step(10);
        Assert.True(State.IsFalling && !jetpack.CanUse);
    }

    [Fact]
    public void It_holds_on_to_walls_and_jumps_off_them()
    {
        Make(o =>
        {
            o.Add<WallClingAbility>();
            o.Add<WallJumpAbility>();
        });
        TestHero.Block(1f, -50f, 1f, 100f);
        Hero.Hold(1f);
        Hero.Step(40);
        Assert.Equal(MovementState.WallClinging, Movement);
        var y = Hero.Y;
        Hero.Step(20);
        // Half a unit in 20 steps is a slide of 1.5 units a second.
        Assert.Equal(-0.5f, Hero.Y - y, 0.05f);
        Hero.Input.Jump.IsHeld = true;
        Hero.Step(12);
        // The stick still points at the wall, so it is the jump that carries the hero away to the
        // left.
        Assert.True(Hero.X < 0f && Hero.Y > y + 1f, $"{Hero.Character.Position}");
    }

    [Fact]
    public void Flyers_need_no_ground_and_turn_to_where_they_fly()
    {
        Make(o => o.Add(new FlyAbility { AlwaysFlying = true, FlySpeed = 4f }));
        Hero.Character.CharacterType = CharacterType.AI;
        var fly = Hero.Character.FindAbility<FlyAbility>()!;
        (fly.HorizontalMove, fly.VerticalMove) = (-1f, 0.5f);
        Hero.Step(70);
        // The speed is the direction times FlySpeed: (-1, 0.5) times 4 is (-4, 2).
        Assert.Equal(new Vector2(-4f, 2f), Hero.Controller.Speed with { }, Near);
        Assert.True(Hero.Y > 1.5f && !Hero.Character.IsFacingRight);
        Hero.Character.Require<Health>().Kill();
        Hero.Step(30);
        Assert.True(Hero.Controller.Speed.Y < -5f, "the dead fall");
    }

    [Fact]
    public void The_edges_of_the_room_hold_or_kill()
    {
        Make(o => o.Add<LevelBoundsAbility>());
        // The bounds are left, bottom, right and top. The floor ends at 0, so the run to the right
        // drops out of the room past -4 and kills, while the left edge only stops.
        new SceneObject("Level").Add(new LevelManager { LevelBounds = new(-5f, -4f, 5f, 9f) });
        TestHero.Block(-50f, -1f, 50f, 1f);
        Hero.Hold(-1f);
        Hero.Step(90);
        Assert.Equal(-5f + TestHero.Width / 2f, Hero.X, 3);
        Hero.Hold(1f);
        Hero.Step(120);
        Assert.Equal(CharacterCondition.Dead, Hero.Character.Condition.Current);
    }

    [Fact]
    public void A_pad_throws_up_who_lands_on_it()
    {
        Make();
        var pad = TestHero.Block(-1f, -1f, 2f, 1f, "Volumes");
        // The pad must let the hero in. The floor below it has its top at -1, the pad's lower
        // edge, and catches whoever is not thrown.
        pad.Require<BoxCollider>().Solid = false;
        pad.Add(new JumpPad { Force = 30f });
        TestHero.Block(-50f, -2f, 100f, 1f);
        Hero.Character.Position = new(0f, 3f);
        var top = 0f;
        for (var i = 0; i < 80; i++)
        {
            Hero.Step();
            // Leaves out the first 31 steps, which hold the drop from 3.
            if (i > 30)
                top = MathF.Max(top, Hero.Y);
        }
        Assert.InRange(top, 8f, 9.1f);
    }

    [Fact]
    public void Sent_back_a_platform_returns_the_way_it_came_and_waits_to_be_let_go()
    {
        Make();
        // The points count from where the platform is put, whose middle is (0.5, 0.5). The last
        // one therefore lies at (2.5, 2.5).
        var lift = TestHero.Block(0f, 0f, 1f, 1f).Add(new MovingPlatform
        {
            Points = [new(0f, 0f), new(2f, 0f), new(2f, 2f)], Cycle = PathCycle.OnlyOnce, WaitsForAuthorization = true,
        });
        Hero.Step(30);
        Assert.Equal(new Vector2(0.5f, 0.5f), lift.Position);
        lift.AuthorizeMovement();
        Hero.Step(180);
        Assert.Equal((new Vector2(2.5f, 2.5f), 0), (lift.Position, lift.Direction));
        lift.Direction = -1;
        Hero.Step(90);
        // In 1.5 seconds at 2 units a second it goes 3 back: 2 down and 1 to the left. The 15
        // steps after that take it half a unit to the right again.
        Assert.Equal(new Vector2(1.5f, 0.5f), lift.Position, Near);
        lift.Direction = 1;
        Hero.Step(15);
        Assert.Equal(new Vector2(2f, 0.5f), lift.Position, Near);
    }

    /// <summary>
    /// Forgives rounding and a last bit of acceleration where vectors are compared.
    /// </summary>
    private static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.05f;

    /// <summary>
    /// The abilities are handed over as the hero is built, so it starts out with them.
    /// </summary>
    private void Make(Action<SceneObject>? equip = null) => _made = new TestHero(equip);

    private sealed class Listener : Component, IHear<MovementChanged>
    {
        public List<MovementState> Heard { get; } = [];

        public void Hear(in MovementChanged e) => Heard.Add(e.To);
    }
}
