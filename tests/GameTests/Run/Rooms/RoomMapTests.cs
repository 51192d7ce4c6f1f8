using Drovane.GameTests.Run.Ai;
using Drovane.GameTests.Run.Flow;
using Drovane.Run.Combat;
using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Rooms;

/// <summary>The bot finds its way by this map. Where the map is wrong, it hops on the spot.</summary>
public sealed class RoomMapTests
{
    [Fact]
    public void Bars_that_come_and_go_are_no_way()
    {
        using var game = TestRun.ByHand("World_8_C6");
        game.World.Until(() => Time.Scale >= 1f);
        var ledges = new RoomMap().Ledges;

        // On the beat and off it.
        for (var beat = 0; beat < 8; beat++)
        {
            game.World.Run(0.625f);
            Assert.Equal(ledges.Count, new RoomMap().Ledges.Count);
        }
    }

    [Fact]
    public void The_map_is_drawn_again_when_a_crate_is_broken()
    {
        using var game = TestRun.ByHand("World_1_B7");
        game.World.Until(() => Time.Scale >= 1f);
        var map = new RoomMap();
        Assert.False(map.IsOutdated);

        Scenes.Named("Crate1")!.Destroy();
        game.World.Step();

        Assert.True(map.IsOutdated);
        Assert.False(new RoomMap().IsOutdated);
    }

    [Fact]
    public void The_map_is_drawn_again_when_coal_has_come_back()
    {
        using var game = TestRun.ByHand("World_11_A1");
        game.World.Until(() => Time.Scale >= 1f);
        Scenes.Named("Coal1")!.GetBelow<Health>()!.Kill();
        game.World.Run(1);
        var map = new RoomMap();
        Assert.False(map.IsOutdated);

        game.World.Run(8);
        Assert.True(map.IsOutdated);
    }

    [Fact]
    public void Nobody_jumps_where_a_solid_ledge_hangs_over_him()
    {
        using var world = new Headless();
        AiRoom.Block(0f, -0.5f, 4f, 0.5f, "OneWayPlatforms");
        AiRoom.Block(2f, 2f, 2f, 1f);
        AiRoom.Block(4f, 2.5f, 4f, 0.5f, "OneWayPlatforms");
        var map = new RoomMap();
        var (below, solid, planks) = (map.Below(new(1f, 0f))!, map.Below(new(3f, 3f))!, map.Below(new(6f, 3f))!);

        Assert.Equal(solid, map.Step(below, planks));
        Assert.Equal(planks, map.Step(solid, planks));
    }
}
