using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Effects;
using Drovane.Run.Flow;

namespace Drovane.GameTests.Run.Perks;

public sealed class ShieldTests : IDisposable
{
    private readonly PerkRoom _room = new();

    private PlayerShieldManager Shields => _room.Hero.Shields!;

    private bool IsInvulnerable => _room.Hero.Health!.Invulnerable;

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_doorman_keeps_everybody_out_at_first()
    {
        _room.Take("PersonalShield");
        Bus.Raise(new GameEvent("LevelStarted"));
        Assert.True(IsInvulnerable);
        _room.World.Run(3.9);
        Assert.True(IsInvulnerable);
        _room.World.Run(0.2);
        Assert.False(IsInvulnerable);
    }

    [Fact]
    public void An_egg_cosy_takes_one_hit_and_comes_back_after_enough_kills()
    {
        var enemy = _room.AddEnemy(15f);
        _room.Take("ShieldAura");
        var health = _room.Hero.Health!;
        _room.HurtHero(enemy);
        Assert.Equal((health.MaximumHealth, false), (health.CurrentHealth, Shields.IsShieldAuraActive));
        _room.World.Run(1.2);
        _room.HurtHero(enemy);
        Assert.True(health.CurrentHealth < health.MaximumHealth);
        for (var i = 0; i < 12; i++)
        {
            Assert.False(Shields.IsShieldAuraActive);
            _room.AddEnemy(-5f).Health!.Kill();
            _room.World.Step();
        }
        Assert.True(Shields.IsShieldAuraActive);
    }

    [Fact]
    public void Only_the_most_important_shield_is_seen_but_all_protect()
    {
        Shields.StartReviveShield(2f);
        Shields.StartSkillShield(1f);
        Assert.Equal((true, false), (Shields.SkillShield.Look.Active, Shields.ReviveShield.Look.Active));
        _room.World.Run(1.1);
        Assert.Equal((false, true, true), (Shields.SkillShield.IsActive, Shields.ReviveShield.Look.Active, IsInvulnerable));
        _room.World.Run(1);
        Assert.False(IsInvulnerable);
    }

    [Fact]
    public void A_cloak_comes_and_goes()
    {
        Shields.InitStealthCloakShield(seconds: 3, rest: 7);
        _room.World.Run(0.5);
        var seen = new List<int>();
        for (var second = 0; second < 30; second++)
        {
            if (IsInvulnerable)
                seen.Add(second);
            _room.World.Run(1);
        }
        Assert.Equal([7, 8, 9, 17, 18, 19, 27, 28, 29], seen);
    }

    [Fact]
    public void A_cloak_that_becomes_a_ward_keeps_its_rhythm()
    {
        Shields.InitStealthCloakShield(seconds: 3, rest: 7);
        _room.World.Run(6);
        Shields.ActivateShieldWard(mobDamage: 1, bossDamage: 1, seconds: 3, rest: 7);
        _room.World.Run(1.5);
        Assert.True(IsInvulnerable);
    }

    [Fact]
    public void A_new_cloak_rests_first_in_later_rooms_too_and_an_old_one_goes_on()
    {
        GoOn();
        _room.Take("StealthCloak");
        _room.World.Run(1);
        Assert.False(IsInvulnerable);
        _room.World.Run(5);
        GoOn();
        _room.World.Run(4.5);
        Assert.True(IsInvulnerable);
    }

    [Theory]
    [InlineData(DrovaneCharacterContextType.Player)]
    [InlineData(DrovaneCharacterContextType.EnemyPlayer)]
    public void A_ward_hurts_the_other_side_only(DrovaneCharacterContextType role)
    {
        _room.HoldFire();
        _room.Hero.Role = role;
        Shields.ActivateShieldWard(mobDamage: 300, bossDamage: 300, seconds: 3, rest: 0);
        var (red, blue) = (_room.AddEnemy(9f), _room.AddEnemy(-9f));
        blue.Object.Layer = Layers.Index("Player");
        (red.Position, blue.Position) = (new(1f, 0.5f), new(-1f, 0.5f));
        _room.World.Run(1);
        var isPlayers = role == DrovaneCharacterContextType.Player;
        Assert.Equal((isPlayers, !isPlayers), (IsHurt(red), IsHurt(blue)));

        static bool IsHurt(DrovaneCharacter fighter) => fighter.Health!.CurrentHealth < fighter.Health.MaximumHealth;
    }

    private void GoOn()
    {
        new CoreGameState(new SceneObject("State")).SaveRoomToRoomState();
        _room.GoOn();
    }
}
