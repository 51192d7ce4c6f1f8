using Drovane.GameTests.Kit;
using Drovane.GameTests.Run.Perks;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Weapons;

public sealed class ShotKindTests
{
    // Each leaves (6, 6) to the left. The hero stands at (0, 0.6).
    [Theory]
    [InlineData("""<CurvedProjectile Speed="31.4" Curvature="90"/>""", 4f, 4f)]
    [InlineData("""<HomingProjectile Speed="20" TrackingSpeed="9" Radius="2" TargetLayer="PlayerHitbox"/>""", 4f, 6f)]
    [InlineData("""<HomingProjectile Speed="20" TrackingSpeed="9" Radius="12" TargetLayer="PlayerHitbox"/>""", 4.5f, 4.7f)]
    [InlineData("""<HomingSeekerProjectile Speed="20" TrackingSpeed="9" Radius="2" TargetLayer="PlayerHitbox"/>""", 4.5f, 4.7f)]
    [InlineData("""
        <PatternProjectile Speed="20" FollowsShotDirection="true">
          <SpatialPatternParameters SineAmplitude="1" SineWavelength="4"/>
        </PatternProjectile>
        """, 4f, 5f)]
    [InlineData("""
        <PatternProjectile Speed="20"><SpatialPatternParameters SineAmplitude="1" SineWavelength="8" Invert="true"/></PatternProjectile>
        """, 4f, 6.9f)]
    public void After_a_second_a_shot_is_where_its_kind_takes_it(string kind, float x, float y)
    {
        using var room = new PerkRoom();
        var shot = Fire(room, kind);
        room.World.Run(1);
        Assert.True(Vector2.Distance(new(x, y), shot.Position) < 0.2f, $"{shot.Position}");
    }

    [Fact]
    public void A_cloaked_hero_is_not_followed()
    {
        using var room = new PerkRoom();
        room.Hero.StartCamoCloakPowerUp(5f);
        var shot = Fire(room, """<HomingProjectile Speed="20" TrackingSpeed="9" Radius="12" TargetLayer="PlayerHitbox"/>""");
        room.World.Run(1);
        Assert.Equal(-Vector2.UnitX, shot.Direction);
    }

    [Fact]
    public void A_trimerang_hurts_and_breaks_into_three()
    {
        using var room = new PerkRoom();
        var enemy = room.AddEnemy(6f);
        room.HoldFire();
        var whole = Assets.Template("TrimerangBulletFull")!.CopyInactive(at: new Vector2(2f, 1.5f));
        whole.Require<TrimerangProjectile>().SetOwner(room.Hero.Object);
        whole.Active = true;
        room.World.Until(() => enemy.Health!.CurrentHealth < enemy.Health.MaximumHealth, seconds: 2);
        List<TrimerangProjectile> parts = [];
        Scenes.FindAll(parts);
        Assert.Equal(3, parts.Count);
    }

    [Theory]
    [InlineData(0f, true)]
    [InlineData(3f, false)]
    public void A_slam_stuns_only_who_stands(float height, bool isStunned)
    {
        using var room = new PerkRoom();
        room.Hero.Position += new Vector2(0f, height);
        room.World.Step(3);
        new SceneObject("Iron").Add<StunWeapon>().WeaponUse();
        Assert.Equal(isStunned, room.Hero.IsStunned);
    }

    [Theory]
    [InlineData(2f, true)]
    [InlineData(9f, false)]
    public void A_slam_with_an_area_is_felt_only_there(float distance, bool isStunned)
    {
        using var room = new PerkRoom();
        var press = Assets.Template("IronPress")!.Copy(at: room.Hero.Position + new Vector2(distance, 0f)).Require<StunWeapon>();
        press.Initialization();
        press.WeaponUse();
        room.World.Step(3);
        Assert.Equal(isStunned, room.Hero.IsStunned);
    }

    [Theory]
    [InlineData(false, 5.63f)]
    [InlineData(true, 8f)]
    public void A_summoned_shot_appears_over_the_hero_and_clear_of_the_ceiling(bool hasCeiling, float y)
    {
        using var room = new PerkRoom();
        if (hasCeiling)
            TestHero.Block(-3f, 5f, 6f, 2f);
        Assets.Add("Tests/Summon.xml", """<Object Name="Summon"><SummonWeapon/><ObjectPooler Template="BallShot"/></Object>""");
        var weapon = Assets.Template("Tests/Summon")!.Copy(at: new Vector2(9f, 1f)).Require<SummonWeapon>();
        weapon.Initialization();
        weapon.WeaponUse();
        Assert.Equal(new(0f, y), Scenes.First<DrovaneProjectile>()!.Position, (a, b) => Vector2.Distance(a, b) < 0.1f);
    }

    private static DrovaneProjectile Fire(PerkRoom room, string kind)
    {
        room.HoldFire();
        var enemy = room.AddEnemy(15f);
        enemy.CurrentTarget = room.Hero;
        Assets.Add("Tests/Kind.xml", $"""<Picture Name="Kind" Base="BallShot"><Remove Class="DrovaneProjectile"/>{kind}</Picture>""");
        var shot = Assets.Template("Tests/Kind")!.CopyInactive(at: new Vector2(6f, 6f)).Require<DrovaneProjectile>();
        shot.SetOwner(enemy.Object);
        shot.Object.Active = true;
        shot.SetDirection(-Vector2.UnitX);
        return shot;
    }
}
