using Drovane.GameTests.Run.Flow;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Pawns;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Ai;

/// <summary>What the Great Boiler, its staff and the House are known for.</summary>
public sealed class BoilerTests
{
    [Fact]
    public void A_valve_keeps_the_others_armoured_until_it_is_touched()
    {
        using var room = new AiRoom();
        var hero = room.AddHero(-10f, 0.65f);
        var (valve, friend) = (room.Add("EnemyValve", 6f, 0.8f), room.Add("EnemyFan", 10f, 0.8f));
        room.Run(3f);
        Assert.True(friend.Get<HitCoat>() is { IsWorn: true });

        hero.Position = new(5f, 0.65f);
        room.World.Until(() => valve.Condition.Current == CharacterCondition.Dead, 1d);
        Assert.Equal(hero.Health!.MaximumHealth, hero.Health.CurrentHealth);
    }

    [Fact]
    public void Footprints_of_a_spark_hurt_the_hero_and_set_fire_to_colleagues_but_never_to_sparks()
    {
        using var game = TestRun.ByHand("World_8_A1");
        game.World.Until(() => Time.Scale >= 1f);
        var hero = DrovaneLevelManager.Player!;
        hero.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(false);
        var at = hero.Position;
        DrovaneCharacter Add(string id, float x)
        {
            var enemy = EnemySpawnHelpers.InstantiateDisabledEnemy(Assets.Template(id)!, TestRun.Room!.Object);
            EnemySpawnHelpers.ActivateEnemy(enemy, at + new Vector2(x, 0f), addToTotal: true, addToEnemies: true);
            return enemy.Require<DrovaneCharacter>();
        }
        var (fan, spark) = (Add("EnemyFan", 5f), Add("EnemySpark", 9f));
        fan.SetBrainEnabled(false);
        spark.SetBrainEnabled(false);
        game.World.Run(0.2f);
        foreach (var x in new[] { 5f, 9f })
            Assets.Template("BurningStep")!.Copy(at: new(at.X + x, hero.FloorBelow.Y));

        game.World.Run(2f);

        Assert.InRange(fan.Health!.CurrentHealth, 1, fan.Health.MaximumHealth - 20);
        Assert.InRange(spark.Health!.CurrentHealth, spark.Health.MaximumHealth - 2, spark.Health.MaximumHealth);
    }

    [Fact]
    public void Whoever_is_fed_grows_three_times_and_stands_on_the_floor()
    {
        using var room = new AiRoom();
        AiRoom.Block(0f, 0f, 1f, 3f);
        room.AddHero(-15f, 12f);
        room.Add("EnemyStoker", 4f, 0.8f);
        var fan = room.Add("EnemyFan", 8f, 0.8f);
        var (health, height) = (fan.Health!.MaximumHealth, fan.Controller.Size.Y);

        room.Run(24f);

        Assert.Equal(3, fan.Get<Meals>()!.Count);
        Assert.Equal(health * 1.95f, fan.Health.MaximumHealth, 5f);
        Assert.Equal(height * 1.48f, fan.Controller.Size.Y, 0.02f);
        Assert.Equal(0f, fan.Controller.Bottom.Y, 0.05f);
    }

    [Fact]
    public void A_stoker_serves_everybody_before_anybody_gets_more()
    {
        using var room = new AiRoom();
        room.AddHero(-15f, 12f);
        room.Add("EnemyStoker", 0f, 0.8f);
        var fans = new[] { 4f, 7f }.Select(x => room.Add("EnemyFan", x, 0.8f)).ToList();
        fans.ForEach(fan => fan.SetBrainEnabled(false));

        room.World.Until(() => fans.Sum(fan => fan.Get<Meals>()?.Count ?? 0) == 2, 12d);

        Assert.All(fans, fan => Assert.Equal(1, fan.Get<Meals>()?.Count));
    }

    [Fact]
    public void A_full_gauge_lets_everybody_fire()
    {
        using var room = new AiRoom();
        room.AddHero(0f, 0.65f);
        room.Add("EnemyGauge", 12f, 0.9f);
        foreach (var x in new[] { -12f, -8f })
            room.Add("EnemyFan", x, 0.8f).SetBrainEnabled(false);
        var shots = new List<ProjectileBase>();
        room.World.Until(() =>
        {
            Scenes.FindAll(shots);
            return shots.Count > 0;
        }, 12d);
        Assert.Equal([-12f, -8f, 12f], shots.Select(shot => MathF.Round(shot.Position.X)).Order());
    }

    [Fact]
    public void The_floor_glows_on_the_left_until_the_valve_sends_the_heat_away()
    {
        using var room = new AiRoom();
        var (left, right) = (room.AddHero(-5f, 0.65f), room.AddHero(5f, 0.65f));
        Assets.Template("HeatValve")!.Copy(at: new(0f, 0f));
        bool IsHurt(DrovaneCharacter hero) => hero.Health!.CurrentHealth < hero.Health.MaximumHealth;

        room.Run(7.2f);
        Assert.False(IsHurt(left) || IsHurt(right));
        room.Run(0.5f);
        Assert.True(IsHurt(left) && !IsHurt(right));

        var passer = AiRoom.Dummy(0f, 0.6f);
        left.Health!.CurrentHealth = left.Health.MaximumHealth;
        room.Run(7.2f);
        Assert.False(IsHurt(left) || IsHurt(right));
        room.Run(0.5f);
        Assert.True(IsHurt(right) && !IsHurt(left));
        passer.Destroy();
    }

    [Fact]
    public void The_House_without_its_parts_asks_its_guests_to_stay_and_opens_when_three_valves_are_off()
    {
        using var game = TestRun.ByHand("World_12_Boss");
        var (room, hero) = (TestRun.Room!, DrovaneLevelManager.Player!);
        game.World.Until(() => room.Enemies.Count >= 7, 6d);
        foreach (var part in room.Enemies.Where(e => e is DrovanePawnCharacter).ToList())
            part.Health!.Kill();
        game.World.Until(() => room.Enemies.Count == 3 && room.Enemies.All(e => e.Brain!.CurrentState?.Name == "Ask"), 6d);
        game.World.Run(3f);
        Assert.Equal(3, room.Enemies.Select(e => MathF.Round(e.Position.X)).Distinct().Count());
        Assert.Equal(hero.Health!.MaximumHealth, hero.Health.CurrentHealth);

        while (room.Enemies.Count > 0)
        {
            var (left, valve) = (room.Enemies.Count, room.Enemies[0]);
            hero.Position = valve.Position;
            game.World.Until(() => room.Enemies.Count < left, 2d);
        }
        game.World.Until(() => room.IsLevelCompleted && room.Object.Child("Tea") is { Active: true }, 4d);
    }
}
