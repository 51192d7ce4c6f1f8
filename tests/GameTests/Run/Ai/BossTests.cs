using Drovane.Kit;
using Drovane.Run.Ai;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Ai;

/// <summary>Heads of staff, as the game ships them.</summary>
public sealed class BossTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData("EnemyBossBoilerKing", 100, "Rest")]
    [InlineData("EnemyBossBoilerKing", 45, "Rest")]
    [InlineData("EnemyBossBoilerKing", 20, "Chase")]
    [InlineData("EnemyBossLadyVarnish", 100, "Rest")]
    [InlineData("EnemyBossLadyVarnish", 45, "Paint")]
    [InlineData("EnemyBossLadyVarnish", 20, "Slide")]
    [InlineData("EnemyBossCentrepiece", 100, "Rest")]
    [InlineData("EnemyBossCentrepiece", 20, "Bounce")]
    [InlineData("EnemyBossMadamGale", 100, "Rest")]
    [InlineData("EnemyBossMadamGale", 45, "Hail")]
    [InlineData("EnemyBossMadamGale", 20, "Sneeze")]
    [InlineData("EnemyBossSouffle", 100, "Tall")]
    [InlineData("EnemyBossSouffle", 45, "HighEgg")]
    [InlineData("EnemyBossSouffle", 20, "Collapse")]
    public void They_change_their_ways_with_their_health(string id, int percent, string expected)
    {
        HangFrames();
        _room.AddHero(-12f);
        var boss = _room.Add(id, 8f, 2.5f);
        boss.Health!.CurrentHealth = boss.Health.MaximumHealth * percent / 100;
        _room.World.Until(() => boss.Brain!.CurrentState?.Name == expected, 16d);
    }

    [Theory]
    [InlineData(Facing.Right, "ContractFan")]
    [InlineData(Facing.Left, "ContractBlades")]
    public void Contracts_leave_from_the_hand_that_holds_them(Facing facing, string weapon)
    {
        var manager = _room.Add("CarbonCopy", 0f, 5f);
        manager.SetBrainEnabled(false);
        manager.Face(facing);
        manager.HandleWeapon!.ChangeWeapon(Assets.Get<Weapon>(weapon), weapon);
        _room.Run(0.1f);

        var hand = ((ProjectileWeapon)manager.HandleWeapon.CurrentWeapon!).SpawnPosition - manager.Position;

        Assert.InRange(hand.X * manager.FacingVector.X, 0.9f, 1.6f);
        Assert.InRange(hand.Y, -0.9f, 0.2f);
    }

    [Fact]
    public void The_lady_paints_two_doubles_who_go_with_her()
    {
        HangFrames();
        _room.AddHero(0f);
        var lady = _room.Add("EnemyBossLadyVarnish", 8f, 5f);
        lady.Health!.CurrentHealth = lady.Health.MaximumHealth / 3;
        _room.World.Until(() => _room.Manager.Enemies.Count == 3, 12d);
        _room.Run(4f);
        Assert.Equal(3, _room.Manager.Enemies.Select(e => e.Position).Distinct().Count());
        lady.Health.Kill();
        Assert.Empty(_room.Manager.Enemies);
    }

    [Fact]
    public void A_lady_who_slips_gives_up_when_she_is_caught()
    {
        HangFrames();
        var hero = _room.AddHero(-12f);
        var lady = _room.Add("EnemyBossLadyVarnish", 8f, 5f);
        lady.Health!.CurrentHealth = lady.Health.MaximumHealth / 5;
        _room.World.Until(() => lady.Brain!.CurrentState?.Name == "Slide", 12d);
        var health = hero.Health!.CurrentHealth;
        hero.Position = lady.Position;
        _room.World.Until(() => lady.Condition.Current == CharacterCondition.Dead, 3d);
        Assert.Equal(health, hero.Health.CurrentHealth);
    }

    [Fact]
    public void A_king_who_has_his_crown_again_bows_and_goes()
    {
        var hero = _room.AddHero(-3f);
        var king = _room.Add("EnemyBossBoilerKing", 8f, 2.5f);
        king.Health!.CurrentHealth = king.Health.MaximumHealth / 5;
        _room.World.Until(() => Scenes.First<LostThing>() is not null, 8d);
        Assert.False(king.CharacterModel!.Require<Figure>().Part("crown")!.Visible);
        // It slips from the hero's hands twice.
        for (var i = 0; i < 3; i++)
        {
            Assert.NotEqual("Bow", king.Brain!.CurrentState?.Name);
            hero.Position = Scenes.First<LostThing>()!.Position;
            _room.Run(0.1f);
            hero.Position = new(0f, 14f);
            _room.Run(1f);
        }
        _room.World.Until(() => king.Brain!.CurrentState?.Name == "Bow", 2d);
        Assert.True(king.CharacterModel.Require<Figure>().Part("crown")!.Visible);
        _room.World.Until(() => king.Condition.Current == CharacterCondition.Dead, 4d);
    }

    [Fact]
    public void The_index_rolls_to_the_other_side_of_the_hall_and_back()
    {
        _room.AddHero(-15f, 10f);
        var index = _room.Add("EnemyBossIndex", 6f, 2.8f);
        foreach (var side in new[] { -6f, 6f })
        {
            _room.World.Until(() => index.Brain!.CurrentState?.Name == "Roll", 12d);
            _room.World.Until(() => index.Brain!.CurrentState?.Name == "Think", 5d);
            _room.Run(0.5f);
            Assert.Equal(side, index.Position.X, 0.3f);
        }
    }

    private static void HangFrames()
    {
        for (var x = -10f; x <= 10f; x += 5f)
            Assets.Template("GiltFrame")!.Copy(at: new Vector2(x, 5f));
    }
}
