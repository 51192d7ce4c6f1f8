using Drovane.GameTests.Run.Flow;
using Drovane.Kit;
using Drovane.Run;

namespace Drovane.GameTests.Run.Rooms;

public sealed class ShelfTests
{
    [Fact]
    public void Shelves_slide_as_the_next_wave_comes_and_carry_who_stands_there()
    {
        using var game = TestRun.ByHand("World_6_A1");
        game.World.Until(() => Time.Scale >= 1f);
        var (hero, shelf) = (DrovaneLevelManager.Player!, Scenes.First<MovingPlatform>()!);
        var from = shelf.Position;
        hero.Position = from + new Vector2(0f, 1f);
        game.World.Run(2);
        Assert.Equal(from, shelf.Position);

        TestRun.Room!.DebugKillAllEnemies();
        game.World.Until(() => shelf.Moved != default, seconds: 5);
        game.World.Until(() => shelf.Moved == default, seconds: 5);

        Assert.True(Vector2.Distance(from, shelf.Position) >= 3f);
        Assert.Equal(shelf.Position.X, hero.Position.X, 0.5f);
    }
}
