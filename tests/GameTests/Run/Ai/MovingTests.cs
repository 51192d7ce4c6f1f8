using Drovane.Kit;
using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Ai;

/// <summary>How staff walk and fly.</summary>
public sealed class MovingTests : IDisposable
{
    private const string Walker = """<HorizontalMovement MovementSpeed="4"/><JumpAbility JumpHeight="2"/>""";
    private const string Flyer = """<FlyAbility FlySpeed="4" AlwaysFlying="true"/>""";

    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(true, 0.5f, 3.5f)]
    [InlineData(false, 0.5f, 20f)]
    public void Patrol_keeps_to_its_ledge_if_told_so(bool turnsAtEdges, float least, float most)
    {
        AiRoom.Block(0f, 3f, 4f, 1f);
        var patrol = $"""<AIActionPatrol TurnAtEdges="{(turnsAtEdges ? "true" : "false")}"/>""";
        var brain = AiRoom.Fighter(Walker, $"""<AIState Name="A">{patrol}</AIState>""", 2f, 4.5f);
        var (left, right) = (2f, 2f);
        for (var i = 0; i < 400; i++)
        {
            _room.World.Step();
            (left, right) = (MathF.Min(left, brain.Position.X), MathF.Max(right, brain.Position.X));
        }
        Assert.InRange(left, least - 1f, 2f);
        Assert.InRange(right, turnsAtEdges ? 2.5f : 4f, most + 0.5f);
        Assert.Equal(turnsAtEdges, brain.Position.Y > 3f);
    }

    // Over the nearer edge; one that is at a wall leads nowhere.
    [Theory]
    [InlineData(0f, 2f, 4.5f, 2f)]
    [InlineData(1f, 2f, 0.5f, -2f)]
    [InlineData(1f, 6f, 0.5f, 10f)]
    [InlineData(1f, 15f, 0.5f, 10f)]
    public void Patrol_comes_down_to_a_hero_who_has_nobody_to_shoot_at(float silentSeconds, float x, float height, float side)
    {
        AiRoom.Block(0f, 3f, 8f, 1f);
        AiRoom.Block(12f, 3f, 8f, 1f);
        _room.AddHero(x);
        _room.Manager.SilentSeconds = silentSeconds;
        // What it would do after a moment has to wait.
        var brain = AiRoom.Fighter(Walker, """
            <AIState Name="A"><AIActionPatrol/><AITransition To="B"><AIDecisionTimeInState Seconds="0.2"/></AITransition></AIState>
            <AIState Name="B"><AIActionStand/></AIState>
            """, x, 4.5f);
        for (var i = 0; i < 120 && brain.Position.Y > height + 0.1f; i++)
            _room.World.Step();
        Assert.Equal(height, brain.Position.Y, 0.1f);
        Assert.Equal(side, brain.Position.X, 1f);
    }

    // Its part of the room ends before the wall does.
    [Fact]
    public void Who_flies_in_waves_turns_back_at_the_edge_of_the_enemies_part()
    {
        var brain = AiRoom.Fighter(Flyer + "<CharacterEnemyBounds/>", """<AIState Name="A"><AIActionFlyPattern/></AIState>""", 17f, 5f);
        _room.World.Until(() => brain.Position.X > 18.5f, 3d);
        _room.World.Until(() => brain.Position.X < 14f, 5d);
    }

    [Theory]
    [InlineData("", 6f, 5f)]
    [InlineData("Flees=\"true\"", 6f, -8f)]
    [InlineData("MinimumDistance=\"3\"", 6f, 3f)]
    public void Walks_to_its_target_or_away(string how, float target, float expected)
    {
        var brain = AiRoom.Fighter(Walker, $"""<AIState Name="A"><AIActionMoveToTarget {how}/></AIState>""");
        brain.Target = AiRoom.Dummy(target);
        _room.Run(2f);
        Assert.Equal(expected, brain.Position.X, 0.5f);
    }

    [Fact]
    public void Jumps_as_often_as_told_and_says_when_it_is_done()
    {
        var brain = AiRoom.Fighter(Walker, """
            <AIState Name="Idle"><AITransition To="Hop"><AIDecisionGrounded/></AITransition></AIState>
            <AIState Name="Hop"><AIActionJump Times="3" RestSeconds="0.2"/><AITransition To="Nap"><AIDecisionDone/></AITransition></AIState>
            <AIState Name="Nap"/>
            """);
        var (jumps, state) = (0, brain.Require<Controller>().State);
        for (var i = 0; i < 300 && brain.CurrentState?.Name != "Nap"; i++)
        {
            var wasGrounded = state.IsGrounded;
            _room.World.Step();
            jumps += wasGrounded && !state.IsGrounded ? 1 : 0;
        }
        Assert.Equal("Nap", brain.CurrentState?.Name);
        Assert.Equal(3, jumps);
    }

    [Theory]
    [InlineData(false, 1f)]
    [InlineData(true, 6f)]
    public void A_spider_goes_up_the_wall_others_turn_at(bool climbs, float highest)
    {
        AiRoom.Block(5f, 0f, 1f, 8f);
        var brain = AiRoom.Fighter($"""<HorizontalMovement MovementSpeed="4" CanClimbWalls="{(climbs ? "true" : "false")}"/>""",
            """<AIState Name="A"><AIActionSpiderPatrol/></AIState>""", 3f);
        _room.Run(2.2f);
        Assert.InRange(brain.Position.Y, highest - 1f, highest + 3f);
    }

    [Fact]
    public void A_flying_dash_follows_the_line_it_aimed_along()
    {
        var brain = AiRoom.Fighter(Flyer, """
            <AIState Name="Idle"><AITransition To="Dash"><AIDecisionTargetDistance Below="50"/></AITransition></AIState>
            <AIState Name="Dash">
              <AIActionFlyDash ChargeTime="0.5" DashTime="0.4" DashSpeed="10" DashCooldownTime="0.1"/>
              <AITransition To="Idle2"><AIDecisionDone/></AITransition>
            </AIState>
            <AIState Name="Idle2"/>
            """, 0f, 5f);
        var target = AiRoom.Dummy(8f, 5f);
        brain.Target = target;
        _room.Run(0.3f);
        Assert.Equal(0f, brain.Position.X, 0.1f);
        target.Position = new(0f, 15f);
        _room.Run(1f);
        Assert.Equal("Idle2", brain.CurrentState?.Name);
        Assert.Equal(4f, brain.Position.X, 0.6f);
        Assert.Equal(5f, brain.Position.Y, 0.1f);
        Assert.Equal(4f, brain.Require<FlyAbility>().FlySpeed);
    }

    [Fact]
    public void A_flock_comes_to_the_hero_without_clumping()
    {
        var hero = _room.AddHero(10f, 6f);
        var flock = new List<AIBrain>();
        for (var i = 0; i < 6; i++)
        {
            var moth = AiRoom.Fighter("""<FlyAbility FlySpeed="5" AlwaysFlying="true"/>""",
                """<AIState Name="A"><AIActionFlyFlocking/></AIState>""", -12f + i % 3, 5f + i / 3);
            _room.Manager.FlyingFlock.Add(moth.Require<AIActionFlyFlocking>());
            flock.Add(moth);
        }
        _room.Run(6f);
        Assert.All(flock, m => Assert.InRange(Vector2.Distance(m.Position, hero.Position), 0f, 8f));
        Assert.True(flock.Max(m => m.Position.X) - flock.Min(m => m.Position.X) > 0.3f);
    }

    [Fact]
    public void A_flyer_on_a_wave_swings_around_its_height()
    {
        var brain = AiRoom.Fighter(Flyer, """
            <AIState Name="A">
              <AIActionFlyPattern><SpatialPatternParameters SineAmplitude="8" SineWavelength="6"/></AIActionFlyPattern></AIState>
            """, -10f, 6f);
        var (low, high) = (6f, 6f);
        for (var i = 0; i < 360; i++)
        {
            _room.World.Step();
            (low, high) = (MathF.Min(low, brain.Position.Y), MathF.Max(high, brain.Position.Y));
        }
        Assert.InRange(high - low, 1.5f, 3f);
        Assert.InRange(brain.Position.Y, low, high);
        Assert.True(brain.Position.X > 0f);
    }

    [Fact]
    public void Whoever_leaves_the_enemies_part_of_the_room_is_put_back_and_turns_once()
    {
        _room.Manager.EnemyBounds = new(-5f, 0f, 5f, 10f);
        var brain = AiRoom.Fighter(Flyer + "<CharacterEnemyBounds/>",
            """<AIState Name="A"><AIActionFlyPatrol Direction="1 0.5"/></AIState>""", 0f, 5f);
        var turns = 0;
        var before = 1f;
        for (var i = 0; i < 600; i++)
        {
            _room.World.Step();
            var body = brain.Require<Controller>().Bounds;
            Assert.True(body.Left >= -5f && body.Right <= 5f && body.Top <= 10f && body.Bottom >= 0f);
            var move = brain.Require<FlyAbility>().HorizontalMove;
            turns += move != before ? 1 : 0;
            before = move;
        }
        Assert.InRange(turns, 3, 6);
    }
}
