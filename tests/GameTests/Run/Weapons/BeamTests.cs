using Drovane.GameTests.Run.Perks;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Weapons;

public sealed class BeamTests
{
    [Fact]
    public void The_beam_between_two_shots_hurts_whom_both_miss()
    {
        using var room = new PerkRoom();
        var (gun, enemy) = (Hold(room, room.Hero, "WeaponTwinBeam"), room.AddEnemy(12f, y: 5f));
        room.HoldFire();
        room.Hero.Controller.GravityActive(false);
        room.Hero.Position = new(0f, 5f);
        room.World.Step(2);
        gun.WeaponUse();
        room.World.Run(4);
        Assert.InRange(Lost(enemy), 1, room.Hero.ProjectileBaseDamage * 3);
        Assert.Null(Scenes.First<ProjectileLinkBeam>());
    }

    [Theory]
    [InlineData("WeaponHarpoon", "Harpoon")]
    [InlineData("WeaponDevastator", "Devastator")]
    public void A_line_goes_on_hurting_whoever_comes_into_it_and_then_ends(string nozzle, string perk)
    {
        using var room = new PerkRoom();
        Hold(room, room.Hero, nozzle);
        room.Take(perk);
        var far = room.AddEnemy(8f);
        room.World.Until(() => Lost(far) > 0, seconds: 3);
        room.HoldFire();
        var between = room.AddEnemy(4f);
        room.World.Run(0.15);
        var first = Lost(between);
        room.World.Run(3);
        Assert.True(first > 0 && Lost(between) > first, $"{first}, then {Lost(between)}");
        Assert.Null(Scenes.First<ProjectileLinkBeam>());
    }

    [Fact]
    public void A_pointer_hurts_once_a_tick()
    {
        using var room = new PerkRoom();
        var gun = Hold(room, room.Hero, "WeaponSniper");
        room.HoldFire();
        var enemy = room.AddEnemy(6f);
        var hits = 0;
        enemy.Health!.OnHit += () => hits++;
        gun.Require<DrovaneLaserSight>().EnableLaserPointer(1f, 50);
        gun.Require<DrovaneLaserSight>().LaserActive(true);
        room.World.Run(3.5);
        Assert.Equal(3, hits);
    }

    [Theory]
    [InlineData("""LaserType="Single" """, -5f, 0.6f, false)]
    [InlineData("""LaserType="Single" """, 5f, 0.6f, true)]
    [InlineData("""LaserType="FourWay" """, -5f, 0.6f, true)]
    [InlineData("""LaserType="FourWay" """, -4f, 4.6f, false)]
    [InlineData("""LaserType="EightWay" """, -4f, 4.6f, true)]
    [InlineData("""LaserType="Custom" CustomAngles="40, -10" CustomOffsetAngle="5" """, 4f, 4.6f, true)]
    public void A_laser_hurts_along_its_beams_for_its_time(string layout, float x, float y, bool isHit)
    {
        using var room = new PerkRoom();
        room.HoldFire();
        var enemy = room.AddEnemy(10f, y: 0.6f);
        Assets.Add("Tests/Laser.xml", $"""<Object Name="Laser" Base="EnemyLaser"><LaserWeapon {layout}/></Object>""");
        var laser = Assets.Template("Tests/Laser")!.Copy(enemy.Object, enemy.Position).Require<LaserWeapon>();
        laser.SetOwner(enemy, null);
        laser.Initialization();
        enemy.ProjectileBaseDamage = 90;
        room.Hero.Controller.GravityActive(false);
        room.Hero.Position = new(10f + x, y + 0.05f);
        laser.WeaponUse();
        room.World.Run(0.6);
        Assert.Equal(isHit, Lost(room.Hero) > 0);
        Assert.Null(Scenes.First<DrovaneBeamDamageOnTouch>());
    }

    private static Weapon Hold(PerkRoom room, DrovaneCharacter fighter, string id)
    {
        fighter.HandleWeapon!.ChangeWeapon(Assets.Get<Weapon>(id), id);
        room.World.Step();
        return fighter.HandleWeapon.CurrentWeapon!;
    }

    private static int Lost(DrovaneCharacter fighter) => fighter.Health!.MaximumHealth - fighter.Health.CurrentHealth;
}
