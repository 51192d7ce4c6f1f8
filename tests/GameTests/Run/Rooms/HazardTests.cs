using Drovane.Data;
using Drovane.GameTests.Run.Ai;
using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;

namespace Drovane.GameTests.Run.Rooms;

public sealed class HazardTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Steam_lets_everybody_stand_for_five_seconds_and_then_lifts_them_seven_units()
    {
        Assets.Template("SteamVent")!.Copy(at: new Vector2(-5f, 0f));
        var beetle = _room.Add("EnemyBeetle", -5f, 0.45f);
        var (before, highest) = (0f, 0f);
        for (var i = 0; i < 60 * 6; i++)
        {
            // It would walk away otherwise.
            beetle.Position = beetle.Position with { X = -5f };
            _room.World.Step();
            var feet = beetle.Controller.Bottom.Y;
            highest = MathF.Max(highest, feet);
            before = i < 60 * 5 ? highest : before;
        }

        Assert.InRange(before, 0f, 0.2f);
        Assert.InRange(highest, 6.5f, 7.3f);
    }

    [Fact]
    public void Who_hides_is_found_until_somebody_is_hit()
    {
        var hero = _room.AddHero(-15f);
        var enemy = AddHouseCall();

        _room.Run(14f);
        Assert.Equal(1000, hero.Health!.CurrentHealth);
        _room.Run(2f);
        Assert.Equal(880, hero.Health.CurrentHealth);
        enemy.Health!.Damage(10, null);
        _room.Run(10f);
        Assert.Equal(880, hero.Health.CurrentHealth);
    }

    [Fact]
    public void Who_never_takes_a_step_gets_wet_even_if_the_fight_goes_well()
    {
        var hero = _room.AddHero(-15f);
        var enemy = AddHouseCall(idlePatience: 9f);

        for (var second = 0; second < 8; second++)
        {
            _room.Run(1f);
            enemy.Health!.Damage(1, null);
        }
        Assert.Equal(1000, hero.Health!.CurrentHealth);
        hero.Position += new Vector2(3f, 0f);
        _room.Run(4f);
        // A hop is no step.
        hero.Position += new Vector2(0f, 2.5f);
        _room.Run(0.2f);
        hero.Position -= new Vector2(0f, 2.5f);
        _room.Run(3.8f);
        Assert.Equal(1000, hero.Health.CurrentHealth);
        _room.Run(3f);
        Assert.Equal(880, hero.Health.CurrentHealth);

        // Small steps to and fro are enough.
        for (var second = 0; second < 12; second++)
        {
            hero.Position += new Vector2(second % 2 == 0 ? 0.7f : -0.7f, 0f);
            _room.Run(1f);
            enemy.Health!.Damage(1, null);
        }
        Assert.Equal(880, hero.Health.CurrentHealth);
    }

    [Theory]
    [InlineData(1f, true)]
    [InlineData(3f, false)]
    public void Who_hops_about_in_a_corner_stays_dry_when_he_uses_more_than_half_of_it(float step, bool isWet)
    {
        var hero = _room.AddHero(-15f);
        var enemy = AddHouseCall(idlePatience: 3f, cornerPatience: 2f);

        for (var second = 0; second < 9; second++)
        {
            hero.Position += new Vector2(second % 2 == 0 ? step : -step, 0f);
            _room.Run(1f);
            enemy.Health!.Damage(1, null);
        }
        Assert.Equal(isWet, hero.Health!.CurrentHealth < 1000);
    }

    [Fact]
    public void Who_never_takes_a_step_pays_more_each_time()
    {
        var hero = _room.AddHero(-15f);
        AddHouseCall(idlePatience: 4f, rise: 0.5f);

        _room.Run(5.5f);
        Assert.Equal(880, hero.Health!.CurrentHealth);
        _room.Run(5f);
        Assert.Equal(700, hero.Health.CurrentHealth);
    }

    [Theory]
    [InlineData(0f, true)]
    [InlineData(1f, true)]
    [InlineData(6f, false)]
    public void Beetles_leap_up_to_who_stays_in_one_corner(float step, bool isHit)
    {
        AiRoom.Block(-18f, 3f, 14f, 0.5f);
        var hero = _room.AddHero(-15f, 4f);
        AddHouseCall(cornerPatience: 2f);
        _room.Add("EnemyBeetle", -3f, 0.45f);

        for (var second = 0; second < 8; second++)
        {
            hero.Position += new Vector2(second % 2 == 0 ? step : -step, 0f);
            _room.Run(1f);
        }
        Assert.Equal(isHit, hero.Health!.CurrentHealth < 1000);
    }

    [Fact]
    public void Who_hides_with_his_toes_on_an_edge_is_found_too()
    {
        AiRoom.Block(-15f, 0f, 4f, 4f);
        var hero = _room.AddHero(-10.8f, 4.7f);
        hero.Controller.GravityActive(true);
        AddHouseCall();

        _room.Run(16f);
        Assert.True(hero.Position.Y > 4f);
        Assert.Equal(880, hero.Health!.CurrentHealth);
    }

    [Fact]
    public void A_bell_pull_brings_the_chandelier_down_on_all_below_it_and_only_once_until_it_hangs_again()
    {
        S.GameData.LevelObjects.Add(new LevelObjectData { Id = "Chandelier", Damage = 2200 });
        S.GameData.LevelObjects.Add(new LevelObjectData { Id = "ChandelierOnStaff", Damage = 10000 });
        Assets.Template("Chandelier")!.Copy(at: Vector2.Zero);
        var beetle = _room.Add("EnemyBeetle", 1.4f, 0.45f);
        _room.Run(1f);
        Assert.True(beetle.Health!.CurrentHealth > 0);

        beetle.Position = new(1.4f, 0.45f);
        var hero = _room.AddHero(-0.8f, 0.9f);
        for (var i = 0; i < 90; i++)
        {
            beetle.Position = beetle.Position with { X = 1.4f };
            _room.World.Step();
        }
        Assert.Equal(0, beetle.Health.CurrentHealth);
        Assert.Equal(780, hero.Health!.CurrentHealth);
        _room.Run(3f);
        Assert.Equal(780, hero.Health.CurrentHealth);
    }

    [Fact]
    public void Thin_ice_breaks_at_the_third_landing_and_grows_back()
    {
        var ice = Assets.Template("IceThin")!.Copy(at: new Vector2(0f, 5f));
        var hero = _room.AddHero(0f, 7f);
        hero.Controller.GravityActive(true);
        for (var landing = 1; landing <= 3; landing++)
        {
            hero.Position = new(0f, 7f);
            _room.Run(0.6f);
            Assert.Equal(landing < 3, hero.Controller.Bottom.Y > 4f && ice.Get<Collider>()!.Enabled);
        }

        _room.Run(1f);
        Assert.Equal(0f, hero.Controller.Bottom.Y, 0.1f);
        _room.Run(6f);
        Assert.True(ice.Get<Collider>()!.Enabled);
    }

    // For a hero on the left. The enemy stands behind a wall.
    private DrovaneCharacter AddHouseCall(float idlePatience = float.PositiveInfinity, float rise = 0f,
        float cornerPatience = float.PositiveInfinity)
    {
        S.GameData.LevelObjects.Add(new LevelObjectData { Id = "HotWater", Damage = 1200 });
        var enemy = _room.Add("EnemySpitter", 15f, 0.7f);
        AiRoom.Block(0f, 0f, 1f, 15f);
        var call = new SceneObject("Call", active: false);
        var water = Assets.Template("HotWater")!.CopyInactive(call);
        call.Add(new HouseCall { Blow = water.Get<MarkedBlow>(), IdlePatience = idlePatience, Rise = rise,
            CornerPatience = cornerPatience });
        call.Active = true;
        return enemy;
    }
}
