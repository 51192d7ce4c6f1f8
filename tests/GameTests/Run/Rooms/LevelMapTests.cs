using Drovane.GameTests.Run.Ai;
using Drovane.Kit;
using Drovane.Run.Rooms;

namespace Drovane.GameTests.Run.Rooms;

public sealed class LevelMapTests : IDisposable
{
    private static readonly Box Room = new(-10f, 0f, 10f, 12f);

    private readonly Headless _world = new();

    public LevelMapTests() => new SceneObject("Start") { Position = new(-9f, 1.8f) }.Add(new Checkpoint());

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Finds_what_can_be_stood_on_and_reached()
    {
        AiRoom.Block(-12f, -1f, 24f, 2f);               // the floor, top at 1
        AiRoom.Block(-1f, 1f, 2f, 1f);                  // a crate on it
        AiRoom.Block(3f, 4f, 0.9f, 1f);                 // too narrow
        AiRoom.Block(-8f, 5f, 3f, 1f).Tag = "PreventSpawning";
        AiRoom.Block(5f, 5f, 4f, 1f);                   // a cell without a door, and a ledge in it
        AiRoom.Block(5f, 10f, 4f, 1f);
        AiRoom.Block(4.5f, 5f, 0.5f, 6f);
        AiRoom.Block(9f, 5f, 0.5f, 6f);

        var tops = new LevelMap(Room, ignoreNextLevelArea: false).PlatformTops.OrderBy(top => top.Left.X).ToList();
        Assert.Equal([(-10f, -1.01f, 1f), (-1f, 1f, 2f), (1.01f, 10f, 1f), (5f, 9f, 11f)],
            tops.Select(top => (top.Left.X, MathF.Round(top.Right.X, 2), top.Left.Y)));
    }

    [Fact]
    public void Keeps_the_place_before_the_door_free()
    {
        AiRoom.Block(-12f, -1f, 24f, 2f);
        var door = new SceneObject("Door") { Position = new(8f, 2f) };
        door.Add(new BoxCollider());
        door.Add(new GoToNextLevel());
        var map = new LevelMap(Room, ignoreNextLevelArea: false);
        for (var i = 0; i < 50; i++)
        {
            var place = map.GetPointOverPlatform(0.5f)!.Value;
            Assert.InRange(place.X, -10f, 5f);
            Assert.Equal(1.5f, place.Y);
        }
    }
}
