using System.Globalization;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Weapons;

public sealed class ShotPatternTests : IDisposable
{
    private readonly ShootingRange _range = new();

    // High up, where no floor is in the way of the lower rows.
    public ShotPatternTests() => _range.Hero.Position = new(0f, 5f);

    public void Dispose() => _range.Dispose();

    // Degrees from the aim, and behind @ the distance to its left where there are several rows.
    [Theory]
    [InlineData(1, 0, 0, false, "0")]
    [InlineData(2, 0, 0, false, "0@-0.2 0@0.2")]
    [InlineData(3, 0, 0, false, "0@-0.3 0 0@0.3")]
    [InlineData(4, 0, 0, false, "0@-0.225 0@-0.075 0@0.075 0@0.225")]
    [InlineData(1, 1, 0, false, "-45 0 45")]
    [InlineData(2, 1, 0, false, "-45@0.2 0@-0.2 0@0.2 45@0.2")]
    [InlineData(1, 3, 0, false, "-135 -55 -27.5 0 27.5 55 135")]
    [InlineData(1, 4, 0, false, "-150 -120 -65 -43.33 -21.67 0 21.67 43.33 65 120 150")]
    [InlineData(1, 5, 0, false, "-55 -27.5 0 27.5 55")]
    [InlineData(1, 0, 2, true, "-90 0 90 180")]
    public void Each_counter_adds_its_shots(int front, int diagonal, int side, bool back, string expected)
    {
        var weapon = _range.Weapon;
        weapon.FrontShots = front;
        weapon.DiagonalShots = diagonal;
        weapon.SideShots = side;
        weapon.IsBackShot = back;
        weapon.WeaponUse();
        Assert.Equal(expected, Describe());
    }

    [Theory]
    [InlineData("WeaponRifle", 2)]
    [InlineData("WeaponRifle", 3)]
    [InlineData("WeaponBazooka", 3)]
    public void Rows_of_a_hero_on_the_floor_all_fly(string weapon, int rows)
    {
        using var range = new ShootingRange(weapon);
        range.Weapon.FrontShots = rows;
        range.Weapon.WeaponUse();
        range.World.Run(0.2);
        Assert.Equal(rows, range.Shots.Count(shot => shot.Position.X > 2f));
    }

    [Fact]
    public void Magnetism_turns_all_into_rows()
    {
        var weapon = _range.Weapon;
        weapon.DiagonalShots = 1;
        weapon.SideShots = 1;
        weapon.IsBackShot = true;
        weapon.IsSuperMagnetism = true;
        weapon.WeaponUse();
        Assert.Equal("0@-0.45 0@-0.27 0@-0.09 0@0.09 0@0.27 0@0.45", Describe());
    }

    [Fact]
    public void One_use_repeats_as_often_as_it_should_and_repeats_start_no_others()
    {
        var weapon = _range.Weapon;
        (weapon.MultiShots, weapon.TimeBetweenMultiShots) = (2, 0.25f);
        weapon.WeaponUse();
        foreach (var uses in new[] { 1, 2, 3, 3, 3 })
        {
            Assert.Equal(uses, weapon.WeaponUseCount);
            _range.World.Run(0.26);
        }
    }

    [Fact]
    public void Splinters_flank_the_front_shot()
    {
        var weapon = _range.Weapon;
        weapon.SidewinderShots = 2;
        ShootingRange.AddPool("Shrapnel");
        weapon.WeaponUse();
        Assert.Equal("0@-0.15 0 0@0.15", Describe());
        _range.Step(3);
        Assert.Equal(5, _range.Shots.Count);
    }

    [Fact]
    public void A_splinter_forgets_the_pace_of_the_shot_it_flew_along_with()
    {
        var splinter = Assets.Template("Shrapnel")!.Copy().Require<DrovaneProjectile>();
        splinter.SpeedMultiplierCurve = Curve.Constant(-1f);
        splinter.Destroy();
        Assert.Null(splinter.SpeedMultiplierCurve);
    }

    [Theory]
    [InlineData("WeaponRifle", 3)]
    [InlineData("WeaponUzi", 7)]
    [InlineData("WeaponRepeatingCrossbow", 3)]
    public void Nozzles_keep_their_pace(string weapon, int shotsASecond)
    {
        using var range = new ShootingRange(weapon);
        range.AddTarget("Far", 15f);
        range.Step(10);
        var before = range.Weapon.WeaponUseCount;
        range.World.Run(10);
        Assert.InRange(range.Weapon.WeaponUseCount - before, shotsASecond * 10 - 1, shotsASecond * 10 + 1);
    }

    private string Describe()
    {
        var aim = _range.Weapon.AimDirection;
        var aside = UtilsMath.Rotate(aim, 90f);
        return string.Join(' ', _range.Shots
            .Select(shot => (
                Angle: MathF.Atan2(UtilsMath.Cross(aim, shot.Direction), Vector2.Dot(aim, shot.Direction)) * (180f / MathF.PI),
                Row: Vector2.Dot(shot.Position - _range.Weapon.SpawnPosition, aside)))
            .Select(shot => shot with { Angle = shot.Angle < -179.9f ? 180f : shot.Angle })
            .OrderBy(shot => MathF.Round(shot.Angle)).ThenBy(shot => shot.Row)
            .Select(shot => Text(shot.Angle) + (MathF.Abs(shot.Row) < 0.001f ? "" : "@" + Text(shot.Row))));
    }

    private static string Text(float value) =>
        MathF.Round(value + 0f, value > 1f || value < -1f ? 2 : 3).ToString("0.###", CultureInfo.InvariantCulture);
}
