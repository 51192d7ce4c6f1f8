using Drovane.Autoplay;
using Drovane.GameTests.Run.Flow;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;
using Drovane.Run.Weapons;

namespace Drovane.GameTests.Run.Rooms;

/// <summary>All rooms as the game ships them, played from the start to the door.</summary>
public sealed class EveryRoomTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(11)]
    [InlineData(12)]
    public void The_bot_beats_everybody_and_leaves_every_room(int world)
    {
        using var game = new TestRun();
        var data = S.GameData;
        data.GetRandomEncounter("GoldenPiggy")!.Probability = 5000;
        // Nobody comes to a later wing as he came to the first: this much health stands for levels, stars and gear.
        if (world > 1)
            S.PlayerModel.CharactersModel.Get(S.PlayerModel.CurrentCharacter)!.Level = (world - 1) * 20;
        game.Start(world);

        foreach (var level in data.Levels.Where(level => level.WorldId == world))
        {
            var room = game.Enter(level.Id);
            AssertFair(game, level.Id, room);
            for (var left = 150 * 60; TestRun.Room == room; left--)
            {
                Assert.True(left > 0, $"stuck in {level.Id} at {DrovaneLevelManager.Player?.Position}, "
                    + $"with {string.Join(", ", room.Enemies.Select(e => $"{e.Id} {e.Position}"))}");
                DrovaneLevelManager.Player?.Health?.GetHealth(1000);
                game.World.Step();
            }
        }
        Assert.Empty(game.World.Errors);
    }

    [Theory]
    [InlineData("World_5_B5", 4.6f, -5.3f, false)]   // on a wheel, against a ledge
    [InlineData("World_4_C3", 3.6f, -3.2f, true)]    // hangs on a wall
    [InlineData("World_11_C3", 4.2f, -6.37f, false)] // in the place of broken coal, under another one
    public void The_bot_finds_out_of_any_place_to_the_door(string id, float x, float y, bool hangs)
    {
        using var game = new TestRun();
        game.Start(5);
        var room = game.Enter(id);
        game.World.Until(() =>
        {
            room.DebugKillAllEnemies();
            return room.IsLevelCompleted;
        });
        if (Scenes.First<LethalWhenMoving>() is { } wheel)
            wheel.Position = new(4.4f, -6.5f);
        Scenes.Named("Coal3")?.GetBelow<Health>()!.Kill();
        var hero = DrovaneLevelManager.Player!;
        hero.Position = new(x, y);
        if (hangs)
        {
            var walk = hero.FindAbility<HorizontalMovement>()!;
            walk.CanClimbWalls = true;
            Input.Source = game.World.Input;
            game.World.Input.Hold("Right");
            game.World.Until(() => walk.IsClimbing);
            game.World.Input.ReleaseAll();
            Input.Source = new Bot();
        }
        game.World.Until(() => TestRun.Room != room, seconds: 20);
    }

    // If moving well is not enough to live for a wave, a room is unfair.
    private static void AssertFair(TestRun game, string id, DrovaneLevelManager room)
    {
        if (room.TotalEnemies == 0)
            return;

        var (hero, gun) = (DrovaneLevelManager.Player!, DrovaneLevelManager.Player!.FindAbility<CharacterAutoAimShoot>()!);
        gun.SetAutoShoot(false);
        game.World.Run(seconds: 15);
        Assert.True(hero.Health!.CurrentHealth > 0, $"without a shot nobody survives {id}");
        gun.SetAutoShoot(true);
    }
}
