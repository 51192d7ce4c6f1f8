using Drovane.GameTests.Run.Flow;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Effects;

namespace Drovane.GameTests.Run.Rooms;

/// <summary>What moves in the rooms of the laundry, with a hero who only stands or jumps.</summary>
public sealed class LaundryTests
{
    private const float Floor = -7f;

    [Theory]
    [InlineData(0, 2f)]
    [InlineData(2, 4f)]
    [InlineData(-1, -2f)]
    public void A_belt_carries_the_hero_as_the_staff_has_set_it(int gear, float speed)
    {
        using var game = TestRun.ByHand("World_4_A1");
        var hero = Put(new(0f, Floor + 0.7f));
        game.World.Until(() => TestRun.Room!.Enemies.Count > 0);
        TestRun.Room!.Blackboard.SetCounter("Belts", gear);
        var from = hero.Position.X;
        game.World.Run(0.5);
        Assert.Equal(speed * 0.5f, hero.Position.X - from, 0.1f);
    }

    [Fact]
    public void A_bump_from_below_lets_a_bubble_out_of_the_soap()
    {
        using var game = TestRun.ByHand("World_4_Start");
        var hero = Put(Scenes.First<Drovane.Run.Events.BonusBlockMagicBubble>()!.Position with { Y = Floor + 0.7f });
        game.World.Run(0.2);
        Assert.Null(Scenes.First<MagicBubbleWithGravity>());
        hero.FindAbility<JumpAbility>()!.JumpStart();
        game.World.Run(0.4);
        Assert.NotNull(Scenes.First<MagicBubbleWithGravity>());
    }

    private static Drovane.Run.Combat.DrovaneCharacter Put(Vector2 at)
    {
        var hero = DrovaneLevelManager.Player!;
        hero.Position = at;
        return hero;
    }
}
