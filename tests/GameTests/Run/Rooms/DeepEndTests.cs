using Drovane.GameTests.Run.Weapons;
using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Rooms;

/// <summary>What water, springs, slides and suds do to a hero.</summary>
public sealed class DeepEndTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public DeepEndTests() => _range.Hero.FindAbility<CharacterAutoAimShoot>()!.SetAiming(false);

    private DrovaneCharacter Hero => _range.Hero;

    public void Dispose() => _range.Dispose();

    [Theory]
    [InlineData(-4f, 15f, 20f, 0.2f, 0.5f)]
    [InlineData(15f, 4.5f, 6.5f, 0.55f, 0.8f)]
    public void Under_water_everybody_sinks_slowly_and_a_shot_gets_as_far_but_later(float surface, float leastSpeed, float mostSpeed,
        float leastTime, float mostTime)
    {
        Assets.Template("PoolWater")!.Copy(at: new Vector2(0f, surface));
        Hero.Position = new(0f, 12f);
        var fastest = 0f;
        for (var i = 0; i < 60 * 4; i++)
        {
            _range.Step();
            fastest = MathF.Max(fastest, -Hero.Controller.Speed.Y);
        }
        Assert.InRange(fastest, leastSpeed, mostSpeed);

        var shot = Assets.Template("TapShot")!.CopyInactive(at: new Vector2(-8f, 5f)).Get<DrovaneProjectile>()!;
        shot.SetOwner(Hero.Object);
        shot.Object.Active = true;
        var seconds = 0f;
        for (; seconds < 3f && shot.Object.Active; seconds += 1f / 60f)
            _range.Step();
        Assert.InRange(shot.Position.X + 8f, 6.5f, 7.5f);
        Assert.InRange(seconds, leastTime, mostTime);
    }

    [Theory]
    [InlineData("PoolSpring", 6f, 8f)]
    [InlineData("PoolSlide", 4f, 8f)]
    public void Springs_and_slides_throw_a_runner_up_to_the_second_height(string thing, float least, float most)
    {
        Assets.Template(thing)!.Copy(at: new Vector2(4f, 0f));
        _range.Input.PrimaryMovement = new(1f, 0f);
        var (highest, last) = (0f, 0f);
        for (var i = 0; i < 120; i++)
        {
            _range.Step();
            highest = MathF.Max(highest, Hero.Controller.Bottom.Y);
            last = Hero.Controller.State.IsGrounded ? last : Hero.Position.X;
        }
        Assert.InRange(highest, least, most);
        Assert.True(last > 9f, $"{last}");
    }

    [Fact]
    public void Nobody_stops_on_suds()
    {
        var dry = Slide();
        Assets.Template("SoapSuds")!.Copy().Get<ZoneEffect>()!.Spawn(new(1f, 0.4f));
        _range.World.Run(1);
        Assert.True(Slide() > dry + 0.5f, $"{dry}");
        _range.World.Run(7);
        Assert.Equal(1f, Hero.FindAbility<HorizontalMovement>()!.Grip);
    }

    /// <summary>How far one gets after letting go.</summary>
    private float Slide()
    {
        Hero.Position = new(0f, 0.63f);
        _range.Input.PrimaryMovement = new(1f, 0f);
        _range.World.Run(0.12);
        _range.Input.PrimaryMovement = default;
        var from = Hero.Position.X;
        _range.World.Run(0.8);
        return Hero.Position.X - from;
    }
}
