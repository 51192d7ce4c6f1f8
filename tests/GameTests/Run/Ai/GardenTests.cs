using Drovane.Kit;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.GameTests.Run.Ai;

/// <summary>The staff of the first wing, as the game ships them.</summary>
public sealed class GardenTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData("EnemyBeetle", -6f, 0.5f)]
    [InlineData("EnemyLampwasp", -5f, 4f)]
    [InlineData("EnemySpitter", -7f, 0.7f)]
    [InlineData("EnemyKettlesnail", 0.5f, 6f)]
    public void Gets_who_stands_still_but_never_without_a_warning(string id, float x, float y)
    {
        if (id == "EnemyKettlesnail")
            AiRoom.Block(-2f, 4.5f, 4f, 1f);
        var hero = _room.AddHero(id == "EnemyKettlesnail" ? 1f : 0f, 0.65f);
        var enemy = _room.Add(id, x, y);
        var (warnedAt, health) = (double.PositiveInfinity, hero.Health!);
        for (var i = 0; i < 60 * 15 && health.CurrentHealth == health.MaximumHealth; i++)
        {
            _room.World.Step();
            if (double.IsInfinity(warnedAt) && Scenes.First<WarnMark>() is not null)
                warnedAt = Time.Now;
        }
        Assert.True(health.CurrentHealth < health.MaximumHealth, enemy.Brain?.CurrentState?.Name);
        Assert.True(Time.Now - warnedAt >= 0.6d, $"hit {Time.Now - warnedAt} s after the first warning");
    }

    [Fact]
    public void Beetles_charge_one_after_the_other_and_a_fallen_one_gives_up_its_turn()
    {
        _room.AddHero(0f, 0.65f);
        var beetles = Enumerable.Range(0, 4).Select(i => _room.Add("EnemyBeetle", -8f + i * 5f, 0.5f)).ToList();
        bool IsCharging(DrovaneCharacter b) => b.Object.Active && b.Brain!.CurrentState?.Name is "Paw" or "Charge";
        for (var fallen = 0; fallen < 3; fallen++)
        {
            _room.World.Until(() => beetles.Exists(IsCharging), 8d);
            beetles.Find(IsCharging)!.Health!.Kill();
            for (var i = 0; i < 240; i++)
            {
                _room.World.Step();
                Assert.InRange(beetles.Count(IsCharging), 0, 1);
            }
        }
        _room.World.Until(() => beetles.Exists(IsCharging), 8d);
    }

    [Theory]
    [InlineData(100, "Rest")]
    [InlineData(45, "Rest")]
    [InlineData(20, "Chase")]
    public void The_king_changes_his_ways_with_his_health(int percent, string expected)
    {
        _room.AddHero(-3f);
        var king = _room.Add("EnemyBossBoilerKing", 8f, 2.5f);
        king.Health!.CurrentHealth = king.Health.MaximumHealth * percent / 100;
        _room.World.Until(() => king.Brain!.CurrentState?.Name == expected, 12d);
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
}
