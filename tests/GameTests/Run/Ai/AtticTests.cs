using Drovane.Kit;
using Drovane.Run.Hazards;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Ai;

/// <summary>Weather indoors: what the staff of the attic does together, and what the wind does with everybody.</summary>
public sealed class AtticTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Lightning_joins_two_rods_hurts_who_stands_in_it_and_ends_with_either()
    {
        var (left, _) = (_room.Add("EnemyRod", -5f, 0.9f), _room.Add("EnemyRod", 5f, 0.9f));
        var (between, above) = (_room.AddHero(0f, 0.9f), _room.AddHero(0f, 4f));
        _room.Run(1.5f);
        Assert.Equal(between.Health!.MaximumHealth, between.Health.CurrentHealth);
        _room.Run(1f);
        Assert.True(between.Health.CurrentHealth < between.Health.MaximumHealth);
        Assert.Equal(above.Health!.MaximumHealth, above.Health.CurrentHealth);
        Assert.NotNull(Scenes.First<ProjectileTwinLinkBeam>());

        left.Health!.Kill();
        _room.Run(0.1f);
        Assert.Null(Scenes.First<ProjectileTwinLinkBeam>());
        var health = between.Health.CurrentHealth;
        _room.Run(6f);
        Assert.Equal(health, between.Health.CurrentHealth);
    }

    [Fact]
    public void It_rains_down_whichever_way_the_cloud_turns()
    {
        var hero = _room.AddHero(0f, 0.65f);
        _room.Add("EnemyCloud", -7f, 5f);
        var (shots, drops) = (new List<DrovaneProjectile>(), new HashSet<DrovaneProjectile>());
        for (var i = 0; i < 60 * 20; i++)
        {
            hero.Position = new(6f * MathF.Sin(i / 25f), 0.65f);
            hero.Health!.ResetHealthToMaxHealth();
            var before = shots.ToDictionary(shot => shot, shot => shot.Position.Y);
            _room.World.Step();
            shots.Clear();
            Scenes.FindAll(shots);
            drops.UnionWith(shots);
            Assert.DoesNotContain(shots, shot => before.TryGetValue(shot, out var y) && shot.Position.Y > y && shot.Position.Y < y + 2f);
        }
        Assert.NotEmpty(drops);
    }

    [Fact]
    public void A_spider_climbs_no_higher_than_one_can_see_it()
    {
        _room.Manager.Blackboard.IncreaseCounter("Shoot", 9);
        _room.AddHero(-10f, 0.65f);
        AiRoom.Block(8f, 0f, 2f, 14f);
        // As in every room the enemies' part ends before the wall.
        _room.Manager.EnemyBounds = new Box(-15f, 0f, 6.7f, 12f);
        var spider = _room.Add("EnemyDarkSpider", 2f, 0.5f);
        var highest = 0f;
        for (var i = 0; i < 60 * 20; i++)
        {
            _room.World.Step();
            highest = MathF.Max(highest, spider.Position.Y);
        }
        Assert.InRange(highest, 2f, 5.5f);
    }

    [Fact]
    public void A_gale_carries_umbrellas_and_hats_by_turns()
    {
        var cloakroom = Assets.Template("CloakroomThrow")!.Copy().Require<ObjectPooler>();
        var carried = Enumerable.Range(0, 4).Select(_ => cloakroom.Next()!.Name).ToList();
        Assert.Equal(["FlyingBrolly", "SailingHat"], carried.Take(2).Order());
        Assert.Equal(carried.Take(2), carried.Skip(2));
    }

    [Fact]
    public void Shots_from_below_glance_off_an_umbrella_and_others_do_not()
    {
        var umbrella = _room.Add("EnemyUmbrella", 0f, 6f);
        var shield = umbrella.Get<Drovane.Run.Effects.CharacterShield>()!;
        var shot = Assets.Template("BallShot")!.Copy(at: new Vector2(8f, 8f)).Require<DrovaneProjectile>();
        Assert.Equal([0, 100, 100], new[] { Vector2.UnitY, Vector2.UnitX,
            -Vector2.UnitY }.Select(way => shield.ApplyShield(shot, 100, way)));
    }

    [Fact]
    public void The_wind_turns_every_ten_seconds_and_leaves_the_rods_where_they_stand()
    {
        var rod = _room.Add("EnemyRod", 3f, 0.9f);
        var hero = _room.AddHero(0f, 8f);
        Assets.Template("AtticWind")!.Copy(at: new Vector2(0f, 8f));
        var ways = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            var from = hero.Position.X;
            _room.Run(5f);
            ways.Add(MathF.Sign(hero.Position.X - from));
        }
        Assert.Equal([1, 1, -1, -1], ways);
        Assert.Equal(3f, rod.Position.X, 0.1f);
    }

    [Fact]
    public void A_lace_spider_climbs_over_what_stands_in_its_way()
    {
        AiRoom.Block(2f, 0f, 3f, 6f);
        var spider = _room.Add("EnemyDarkSpider", -2f, 0.5f);
        var (highest, lowestAfter) = (0f, float.MaxValue);
        for (var i = 0; i < 60 * 40; i++)
        {
            _room.World.Step();
            highest = MathF.Max(highest, spider.Position.Y);
            if (highest > 4f)
                lowestAfter = MathF.Min(lowestAfter, spider.Position.Y);
        }
        Assert.True(highest > 4f && lowestAfter < 1f, $"up to {highest}, down to {lowestAfter}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_staff_switched_on_goes_with_the_last_of_them_unless_it_stays(bool stays)
    {
        var thing = new SceneObject("Thing", active: false);
        new SceneObject("Switch").Add(new SwitchedByStaff { Counter = "RoofOpen", Thing = thing, Stays = stays });
        var rod = _room.Add("EnemyRod", 5f, 0.9f);
        _room.Run(0.1f);
        Assert.False(thing.Active);
        _room.Manager.Blackboard.SetCounter("RoofOpen", 1);
        _room.Run(0.1f);
        Assert.True(thing.Active);

        rod.Health!.Kill();
        _room.Run(0.1f);

        Assert.Equal(stays, thing.Active);
    }
}
