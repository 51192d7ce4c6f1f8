using Drovane.GameTests.Run.Flow;
using Drovane.GameTests.Run.Weapons;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Ai;

/// <summary>What the Copper Kitchen and its staff are known for.</summary>
public sealed class KitchenTests
{
    [Theory]
    [InlineData(-7f)]
    [InlineData(7f)]
    public void A_plate_goes_out_at_chest_height_and_comes_back_above_the_heads(float x)
    {
        using var room = new AiRoom();
        var hero = room.AddHero(0f, 0.65f);
        room.Add("EnemyDish", x, 0.8f);
        room.World.Until(() => Scenes.First<CurvedProjectile>() is not null, 6d);
        var plate = Scenes.First<CurvedProjectile>()!;
        hero.Position = new(0f, 12f);

        var (start, passes) = (plate.Position, new List<float>());
        for (var before = start; plate.Object.ActiveInScene; before = plate.Position)
        {
            room.World.Step();
            if ((before.X - x / 2f) * (plate.Position.X - x / 2f) < 0f)
                passes.Add(plate.Position.Y);
        }

        Assert.Equal(2, passes.Count);
        Assert.InRange(passes[0], 0.5f, 1.2f);
        Assert.InRange(passes[1], 1.7f, 2.6f);
    }

    [Fact]
    public void A_pan_is_covered_in_front_and_soft_at_the_back()
    {
        int Damage(string id, bool isFacingHero)
        {
            using var game = EnterStart();
            var hero = DrovaneLevelManager.Player!;
            var enemy = Add(id, hero.Position + new Vector2(6f, 0f));
            enemy.SetBrainEnabled(false);
            enemy.Face(isFacingHero ? Facing.Left : Facing.Right);
            // It learns its strength as it starts.
            game.World.Step();
            var (health, hits) = (enemy.Health!.CurrentHealth, 0);
            enemy.Health.OnHit += () => hits++;
            hero.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(true);
            game.World.Until(() => hits > 0, 3d);
            return health - enemy.Health.CurrentHealth;
        }

        Assert.Equal(0, Damage("EnemyPan", isFacingHero: true));
        Assert.Equal(2 * Damage("EnemyBeetle", isFacingHero: false), Damage("EnemyPan", isFacingHero: false));
    }

    [Fact]
    public void Pepper_that_is_left_with_its_friends_takes_them_along()
    {
        using var room = new AiRoom();
        var hero = room.AddHero(0f, 0.65f);
        var pepper = room.Add("EnemyPepper", -5f, 0.8f);
        var friend = room.Add("EnemyFan", -2f, 0.8f);
        room.World.Until(() => pepper.Brain!.CurrentState?.Name == "Tick", 6d);
        hero.Position = new(10f, 0.65f);

        room.World.Until(() => pepper.Condition.Current == CharacterCondition.Dead, 2d);
        room.Run(0.3f);

        Assert.True(pepper.Health!.IsSelfDestruction);
        Assert.InRange(friend.Health!.CurrentHealth, 1, friend.Health.MaximumHealth / 2);
        Assert.Equal(hero.Health!.MaximumHealth, hero.Health.CurrentHealth);
    }

    [Fact]
    public void One_dumpling_is_seven()
    {
        using var room = new AiRoom();
        room.AddHero(12f, 0.65f);
        room.Add("EnemyDumpling", -5f, 0.6f);
        var beaten = 0;
        for (; room.Manager.Enemies.Count > 0; beaten++)
        {
            room.Manager.Enemies[0].Health!.Kill();
            room.Run(0.3f);
        }
        Assert.Equal(7, beaten);
    }

    [Theory]
    [InlineData("Risen", 4f, "Sink")]
    [InlineData("Risen", 14f, "Tall")]
    [InlineData("SwellOn", 4f, "Sink")]
    public void Whoever_lands_beside_the_chef_makes_him_sink(string state, float distance, string expected)
    {
        using var room = new AiRoom();
        var hero = room.AddHero(-distance, 0.65f);
        var chef = room.Add("EnemyBossSouffle", 0f, 1.5f);
        room.World.Until(() => chef.Brain!.CurrentState?.Name == state, 12d);
        Assert.Equal(4.7f, chef.Controller.Size.Y, 0.01f);

        hero.Position = chef.Position + new Vector2(-distance, 1.5f);
        room.Run(0.2f);
        hero.Position = hero.Position with { Y = 0.65f };

        room.World.Until(() => chef.Brain!.CurrentState?.Name is "Sink" or "Tall", 4d);
        Assert.Equal(expected, chef.Brain!.CurrentState!.Name);
    }

    [Fact]
    public void A_guest_who_keeps_to_a_ledge_does_not_stop_the_chef()
    {
        using var room = new AiRoom();
        AiRoom.Block(-7f, 2.5f, 4f, 1f);
        room.AddHero(-5f, 4.15f);
        var chef = room.Add("EnemyBossSouffle", 0f, 1.5f);

        room.World.Until(() => chef.Brain!.CurrentState?.Name == "Tall", 14d);
    }

    [Fact]
    public void A_hot_plate_glows_for_a_second_and_burns_both_sides_for_two()
    {
        using var room = new AiRoom();
        var (hero, fan) = (room.AddHero(0f, 0.65f), room.Add("EnemyFan", 8f, 0.8f));
        fan.SetBrainEnabled(false);
        Assets.Template("HotPlate")!.Copy(at: new(0f, 0f));
        Assets.Template("HotPlate")!.Copy(at: new(8f, 0f));

        room.Run(2.9f);
        Assert.Equal((hero.Health!.MaximumHealth, fan.Health!.MaximumHealth), (hero.Health.CurrentHealth, fan.Health.CurrentHealth));
        room.Run(0.3f);
        Assert.True(hero.Health.CurrentHealth < hero.Health.MaximumHealth && fan.Health.CurrentHealth < fan.Health.MaximumHealth);
        room.Run(1.9f);
        hero.Health.CurrentHealth = hero.Health.MaximumHealth;
        room.Run(3.7f);
        Assert.Equal(hero.Health.MaximumHealth, hero.Health.CurrentHealth);
    }

    [Fact]
    public void A_broken_cooker_stops_all_staff_and_soon_there_is_another()
    {
        using var range = new ShootingRange();
        var target = range.AddTarget("Behind", 7f);
        var cooker = Assets.Template("PressureCooker")!.Copy(at: new(3f, 0f));

        range.World.Until(() => target.IsStunned, 5d);

        Assert.Equal(0, range.Hits(target));
        Assert.False(cooker.Active);
        range.Hero.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(false);
        range.World.Until(() => cooker.Active, 20d);
        Assert.Equal(5, cooker.Get<Health>()!.CurrentHealth);
        Assert.True(cooker.Child("Whole")!.Active);
    }

    private static TestRun EnterStart()
    {
        var game = TestRun.ByHand("World_1_Start");
        game.World.Until(() => Time.Scale >= 1f);
        DrovaneLevelManager.Player!.FindAbility<CharacterAutoAimShoot>()!.SetAutoShoot(false);
        return game;
    }

    private static DrovaneCharacter Add(string id, Vector2 at)
    {
        var enemy = EnemySpawnHelpers.InstantiateDisabledEnemy(Assets.Template(id)!, TestRun.Room!.Object);
        EnemySpawnHelpers.ActivateEnemy(enemy, at, addToTotal: true, addToEnemies: true);
        return enemy.Require<DrovaneCharacter>();
    }
}
