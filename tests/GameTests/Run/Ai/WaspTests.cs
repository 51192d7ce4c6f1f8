using Drovane.Kit;
using Drovane.Run.Effects;

namespace Drovane.GameTests.Run.Ai;

public sealed class WaspTests
{
    [Fact]
    public void Wasps_come_over_a_pillar_and_not_in_a_heap()
    {
        using var room = new AiRoom();
        AiRoom.Block(-2f, 0f, 4f, 6f);
        room.AddHero(-5f).Health!.Invulnerable = true;
        var wasps = new[] { 3f, 3.2f, 5f }.Select(x => room.Add("EnemyLampwasp", x, 1f)).ToList();
        var behind = wasps.ToHashSet();
        var (steps, stepsInAHeap) = (0, 0);

        room.World.Until(() =>
        {
            behind.RemoveWhere(static wasp => wasp.Position.X < -2f);
            steps++;
            stepsInAHeap += Vector2.Distance(wasps[0].Position, wasps[1].Position) < 0.6f ? 1 : 0;
            return behind.Count == 0;
        }, seconds: 10d);

        Assert.True(stepsInAHeap < steps / 4, $"{stepsInAHeap} of {steps}");
    }

    [Fact]
    public void A_wasp_comes_down_through_planks()
    {
        using var room = new AiRoom();
        AiRoom.Block(-19f, 6f, 38f, 0.5f, "OneWayPlatforms");
        room.AddHero(0f).Health!.Invulnerable = true;
        var wasp = room.Add("EnemyLampwasp", 2f, 9f);
        room.World.Until(() => wasp.Position.Y < 5f, seconds: 10d);
    }

    [Fact]
    public void A_wasp_goes_round_the_nearer_end_of_a_roof()
    {
        using var room = new AiRoom();
        AiRoom.Block(-4f, 6f, 20f, 0.5f);
        room.AddHero(-1f).Health!.Invulnerable = true;
        room.Manager.SilentSeconds = 1f;
        var wasp = room.Add("EnemyLampwasp", -2f, 8f);
        room.World.Until(() => wasp.Position.X < -4.5f, seconds: 2d);
    }

    [Fact]
    public void A_wasp_that_was_frozen_as_stone_flies_on()
    {
        using var room = new AiRoom();
        var hero = room.AddHero(-15f);
        hero.Health!.Invulnerable = true;
        var wasp = room.Add("EnemyLampwasp", 5f, 3f);
        room.Run(0.5f);
        wasp.Petrify(1f);
        room.Run(0.3f);
        var ice = new FreezeOverTimeProperties(1.5f, 0);
        wasp.Require<SlowCharacterDamageOverTime>().FreezeSelf(hero, ice, ice);
        room.Run(2.5f);
        Assert.Equal(CharacterCondition.Normal, wasp.Condition.Current);
        Assert.False(wasp.Controller.HasGravity);
    }

    [Fact]
    public void A_snuffer_comes_after_whoever_runs_away()
    {
        using var room = new AiRoom();
        var hero = room.AddHero(-8f);
        hero.Health!.Invulnerable = true;
        var snuffer = room.Add("EnemySnuffer", -8f, 4f);
        room.World.Until(() => snuffer.Brain!.CurrentState!.Name == "Come", seconds: 2d);
        hero.Position = new(12f, 0.5f);
        room.World.Until(() => snuffer.Position.X > 8f, seconds: 15d);
    }

    // Others keep the room loud, so nothing sends them on a second search.
    [Theory]
    [InlineData("EnemyCloud")]
    [InlineData("EnemyUmbrella")]
    public void Who_has_searched_in_vain_comes_all_the_same(string id)
    {
        using var room = new AiRoom();
        room.AddHero(-19f).Health!.Invulnerable = true;
        var enemy = room.Add(id, 19f, 6f);
        room.Manager.SilentSeconds = 100f;
        room.World.Until(() => enemy.Brain!.CurrentState!.Name == "Search", seconds: 2d);
        room.Manager.SilentSeconds = 0f;
        room.World.Until(() => enemy.Position.X < -15f, seconds: 30d);
    }
}
