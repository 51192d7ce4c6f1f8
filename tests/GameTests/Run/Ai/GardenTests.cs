using Drovane.Kit;
using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Ai;

/// <summary>The staff of the first wing, as the game ships them.</summary>
public sealed class GardenTests : IDisposable
{
    private readonly AiRoom _room = new();

    public void Dispose() => _room.Dispose();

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
