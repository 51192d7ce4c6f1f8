using Drovane.GameTests.Kit;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Weapons;

public sealed class FlightTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public FlightTests() => _range.Hero.FindAbility<CharacterAutoAimShoot>()!.SetAiming(false);

    public void Dispose() => _range.Dispose();

    [Theory]
    [InlineData(180f)]
    [InlineData(9000f)]     // far in one frame
    public void However_fast_a_shot_hits_the_first_in_its_way_once(float speed)
    {
        var (near, far) = (_range.AddTarget("Near", 5f), _range.AddTarget("Far", 8f));
        Fire().Speed = speed;
        _range.Step(60);
        Assert.Equal((1, 0), (_range.Hits(near), _range.Hits(far)));
        Assert.Empty(_range.Shots);
    }

    [Fact]
    public void Piercing_it_hits_each_once_and_gets_weaker_up_to_a_limit()
    {
        var targets = Enumerable.Range(0, 4).Select(i => _range.AddTarget($"{i}", 3f + 2f * i)).ToArray();
        var shot = Fire();
        _range.Step();
        shot.EnablePiercing(-2000, 2);
        for (var i = 0; i < 4; i++)
        {
            _range.World.Until(() => _range.Hits(targets[i]) > 0, seconds: 1);
            Assert.Equal(i switch { 0 => -2000, _ => -3600 }, shot.ProjectileDamageModifier);
        }
        Assert.All(targets, target => Assert.Equal(1, _range.Hits(target)));
    }

    // The last value is the modifier after all bounces. A threshold of −4000 ends it before the third.
    [Theory]
    [InlineData(1, false, -9000, "0 1", -2000)]
    [InlineData(3, true, -9000, "0 1 2 0", -4880)]
    [InlineData(3, false, -9000, "0 1 0 1", -4880)]
    [InlineData(9, false, -4000, "0 1 0", -4880)]
    public void Bouncing_it_flies_from_one_to_the_next(int most, bool isNeverBack, int threshold, string expected, int modifier)
    {
        var targets = new[] { _range.AddTarget("0", 5f), _range.AddTarget("1", 7f, 4f), _range.AddTarget("2", 12f, 5f) };
        var order = new List<int>();
        var shot = Fire();
        _range.Step();
        shot.DeathModifierThreshold = threshold;
        shot.EnableBouncing(new(Radius: 20f, most, -2000, isNeverBack));
        foreach (var (target, index) in targets.Select((t, i) => (t, i)))
            target.Health!.OnHit += () => order.Add(index);
        _range.World.Run(2);
        Assert.Equal(expected, string.Join(' ', order));
        Assert.Equal(modifier, shot.ProjectileDamageModifier);
        Assert.Empty(_range.Shots);
    }

    // Between two walls 9 apart, just before the second bounce and at its end.
    [Theory]
    [InlineData(0, false, 0, 0)]
    [InlineData(3, false, 3, -1000)]
    [InlineData(3, true, 1, -1000)]     // back to its owner at once
    public void Walls_throw_it_back(int most, bool isBoomerang, int expectedBounces, int modifier)
    {
        ShootingRange.Wall(5f);
        ShootingRange.Wall(-5f);
        _range.Hero.Position = new(0f, 0.63f);
        var shot = Fire();
        _range.Step();
        shot.EnableRicochet(new(most, -1000, isBoomerang), []);
        var (bounces, before) = (0, shot.Direction);
        for (var i = 0; i < 200 && shot.Object.Active; i++)
        {
            _range.Step();
            if (shot.Object.Active && Vector2.Dot(shot.Direction, before) < 0f)
                (bounces, before) = (bounces + 1, shot.Direction);
            Assert.InRange(shot.Position.X, -4.5f, 5f);
        }
        Assert.Equal((expectedBounces, modifier), (bounces, shot.ProjectileDamageModifier));
        Assert.False(shot.Object.Active);
    }

    [Theory]
    [InlineData("Platforms")]
    [InlineData("OneWayPlatforms")]
    public void What_a_hit_sends_on_starts_there_whatever_lies_between(string layer)
    {
        ShootingRange.Wall(3f).Layer = Layers.Index(layer);
        var (between, next) = (_range.AddTarget("Between", 5f), _range.AddTarget("Next", 9f));
        _range.Weapon.SpawnExtraProjectile(new(7f, _range.Weapon.SpawnPosition.Y), Vector2.UnitX);
        _range.World.Run(0.5);
        Assert.Equal((0, 1), (_range.Hits(between), _range.Hits(next)));
    }

    [Fact]
    public void A_kettle_shot_hurts_all_around_where_it_bursts()
    {
        using var range = new ShootingRange("WeaponBazooka");
        var (hit, beside, away) = (range.AddTarget("Hit", 5f), range.AddTarget("Beside", 6.1f), range.AddTarget("Away", 8f));
        range.World.Run(0.9);
        Assert.Equal((2, 1, 0), (range.Hits(hit), range.Hits(beside), range.Hits(away)));
    }

    [Fact]
    public void Splinters_of_a_burst_leave_the_wall()
    {
        ShootingRange.AddPool("Shrapnel");
        ShootingRange.Wall(5f);
        var shot = Fire();
        _range.Step();
        shot.EnableFragBullets(-5000, 0, isSuper: false, scaleModifier: 0);
        _range.World.Until(() => !shot.Object.Active, seconds: 1);
        Assert.Equal(2, _range.Shots.Count);
        Assert.All(_range.Shots, splinter => Assert.True(splinter.Direction.X < -0.4f
            && splinter is { IsShrapnel: true, ProjectileDamageModifier: -5000 }));
    }

    [Fact]
    public void A_seeker_finds_a_target_beside_its_way()
    {
        using var range = new ShootingRange("WeaponSeeker");
        var target = range.AddTarget("High", 9f, 5f);
        range.World.Run(0.2);
        target.Position = new(9f, 2f);
        range.World.Run(1);
        Assert.True(range.Hits(target) > 0);
    }

    [Fact]
    public void A_shot_with_a_sight_flies_exactly_where_that_pointed()
    {
        TestHero.Block(6f, -50f, 1f, 100f);
        TestHero.Block(-50f, 10f, 100f, 1f);
        Assets.Add("Tests/Sighted.xml", """
            <Object Name="Sighted"><ProjectileWeapon/><ObjectPooler Template="Tests/SightedShot"/>
              <DrovaneLaserSight LaserSightVisualization="EnemySight" LaserCollisionMask="Platforms"
                MaxBounces="1" IsShown="true"/></Object>
            """);
        Assets.Add("Tests/SightedShot.xml", """
            <Object><CircleCollider Radius="0.1"/><Health InitialHealth="1"/>
              <DrovaneDamageOnTouch TargetLayerMask="Platforms" DamageTakenNonDamageable="1"/>
              <EnemyBouncingProjectile Speed="170" DamageReductionPercentage="-2500"/></Object>
            """);
        var weapon = Assets.Template("Tests/Sighted")!.Copy(at: new Vector2(0f, 5f)).Require<ProjectileWeapon>();
        weapon.Initialization();
        weapon.Rotation = UtilsMath.DegreesOf(new(2f, 1f));
        _range.Step();
        weapon.WeaponUse();
        var shot = Assert.Single(_range.Shots);
        _range.World.Until(() => shot.Direction.X < 0f, seconds: 1);
        Assert.Equal(-2500, shot.ProjectileDamageModifier);
        var (last, way) = (shot.Position, UtilsMath.Unit(new(-2f, 1f)));
        while (shot.Object.Active)
        {
            // On the line that leaves the corner at (6, 8).
            Assert.Equal(0f, UtilsMath.Cross(way, shot.Position - new Vector2(6f, 8f)), 0.01f);
            last = shot.Position;
            _range.Step();
        }
        Assert.Equal(new Vector2(2f, 10f), last, (a, b) => Vector2.Distance(a, b) < 0.3f);
    }

    [Fact]
    public void A_pooled_shot_remembers_nothing()
    {
        ShootingRange.Wall(3f);
        var shot = Fire();
        _range.Step();
        shot.EnableRicochet(new(5, 0, false), []);
        shot.EnablePiercing(0, 5);
        shot.IsHealingBullet = shot.IsFirefly = true;
        shot.ReduceLifetime(9000, 0f);
        shot.IncreaseInitialScale(3f);
        _range.World.Until(() => !shot.Object.Active, seconds: 2);
        DrovaneProjectile again;
        do
        {
            again = Fire();
            _range.World.Run(0.3);
        }
        while (again != shot);
        Assert.False(shot.Object.Active, "it bounced");
        Assert.False(shot.IsPiercing || shot.IsHealingBullet || shot.IsFirefly);
        Assert.Equal((3f, Vector2.One), (shot.LifeTime, Vector2.Round(shot.Object.LocalScale)));
    }

    [Theory]
    [InlineData(5000, 1f, 1.5f)]
    [InlineData(5000, 2f, 2f)]
    [InlineData(5000, 9f, 3f)]      // never longer, but from now on
    public void Its_time_can_be_cut(int percent, float least, float expected)
    {
        var shot = Fire();
        shot.Speed = 1f;
        _range.World.Run(1);
        shot.ReduceLifetime(percent, least);
        _range.World.Run(expected - 0.05);
        Assert.True(shot.Object.Active);
        _range.World.Run(0.1);
        Assert.False(shot.Object.Active);
    }

    [Fact]
    public void Flying_costs_no_memory()
    {
        var pooler = _range.Weapon.ObjectPooler!;
        for (var i = 0; i < 300; i++)
        {
            var o = pooler.Next()!;
            o.Position = new(0f, 5f + i * 0.01f);
            o.Active = true;
            o.Require<DrovaneProjectile>().Speed = 1f;
        }
        _range.Step(10);
        var bytes = 0L;
        for (var i = 0; i < 60; i++)
        {
            _range.Step();
            bytes += Perf.StepBytes;
        }
        Assert.Equal(0L, bytes);
    }

    /// <summary>A single shot to the right.</summary>
    private DrovaneProjectile Fire() =>
        _range.Weapon.SpawnExtraProjectile(_range.Weapon.SpawnPosition, Vector2.UnitX)[0].Require<DrovaneProjectile>();
}
