using Drovane.GameTests.Run.Weapons;
using Drovane.Kit;
using Drovane.Run.Pawns;

namespace Drovane.GameTests.Run.Abilities;

public sealed class CompanionTests : IDisposable
{
    private readonly ShootingRange _range = new();

    public void Dispose() => _range.Dispose();

    [Fact]
    public void Pets_notice_walls_but_fly_on()
    {
        ShootingRange.Wall(3f);
        var o = new SceneObject("Pet") { Position = new(0f, 5f) };
        o.Add(new BoxCollider { Size = new(0.5f) });
        var pet = o.Add(new DrovanePetController { Gravity = 0f });
        var touched = 0;
        for (var i = 0; i < 90; i++)
        {
            pet.Displace(new(0.05f, 0f));
            _range.Step();
            touched += pet.State.IsCollidingRight ? 1 : 0;
        }
        Assert.Equal(4.5f, o.Position.X, 0.01f);
        Assert.InRange(touched, 5, 30);
    }

    [Theory]
    [InlineData(FixModes.OnSpawn, false)]
    [InlineData(FixModes.Always, true)]
    public void Allies_keep_to_their_hero_for_a_while_or_always(FixModes mode, bool expected)
    {
        var o = new SceneObject("Ally", active: false) { Position = new(9f, 9f) };
        o.Add(new BoxCollider { Size = new(0.5f) });
        o.Add(new Controller { Gravity = 0f });
        o.Add(new Character { CharacterType = CharacterType.AI });
        o.Add(new AllyFixOnPlayer { FixModes = mode, FixDuration = 0.5f, Offset = new(1f, 2f), InterpolatePosition = false });
        o.Active = true;
        _range.World.Run(0.25);
        Assert.Equal(_range.Hero.Position + new Vector2(1f, 2f), o.Position);
        _range.World.Run(0.5);
        _range.Hero.Position = new(-5f, 0.63f);
        _range.Step(2);
        Assert.Equal(expected, o.Position.X < -3f);
    }
}
