using Drovane.GameTests.Run.Flow;
using Drovane.Run;

namespace Drovane.GameTests.Run.Rooms;

public sealed class RoomCuesTests
{
    [Fact]
    public void A_hard_hit_on_the_hero_stops_the_room_longer_than_a_scratch_and_shakes_it()
    {
        using var game = TestRun.ByHand("World_1_A1");
        var health = DrovaneLevelManager.Player!.Health!;
        var camera = TestRun.Room!.CameraController!;
        game.World.Run(1d);

        var scratch = CountStill(health.MaximumHealth / 50);
        Assert.InRange(scratch, 2, 4);
        Assert.True(camera.IsShaking);
        game.World.Run(1d);
        Assert.True(CountStill(health.MaximumHealth / 2) > scratch);

        int CountStill(int damage)
        {
            var trap = new SceneObject("Trap");
            trap.Add<Drovane.Run.Combat.LevelObjectInstigator>().Damage = damage;
            health.Damage(damage, trap);
            var still = 0;
            for (var i = 0; i < 10; i++)
            {
                game.World.Step();
                if (Time.Delta == 0f)
                    still++;
            }
            return still;
        }
    }

    [Fact]
    public void Only_the_fall_of_the_last_one_slows_the_room()
    {
        using var game = TestRun.ByHand("World_1_A1");
        var room = TestRun.Room!;
        game.World.Until(() => room.Enemies.Count > 1);
        room.Enemies[0].Health!.Kill();
        Assert.Equal(0, CountSlow());

        game.World.Until(() =>
        {
            room.DebugKillAllEnemies();
            return room.IsLevelCompleted;
        });
        Assert.InRange(CountSlow(), 15, 30);

        int CountSlow()
        {
            var slow = 0;
            for (var i = 0; i < 40; i++)
            {
                game.World.Step();
                if (Time.Delta < Time.Step * 0.9f)
                    slow++;
            }
            return slow;
        }
    }
}
