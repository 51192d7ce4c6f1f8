namespace Drovane.Run.Rooms;

/// <summary>Dresses a room by its place in the run, so that no two in a row look alike whichever layouts were drawn.</summary>
public sealed class RoomScenery : Component
{
    private const int RoomsOfAFloor = 7;

    [Authored("What lies behind the rooms, in turns.", Required = true)] public List<SceneObject> Backs { get; init; } = [];

    [Authored("A palette for each floor, in turns. Left out: the room's own.")] public List<string> Lights { get; init; } = [];

    protected override void OnCreated()
    {
        var number = S.PlayerModel?.CoreGameModel?.CurrentRoomNumber ?? 0;
        if (Lights.Count > 0)
            Object.Palette = Lights[number / RoomsOfAFloor % Lights.Count];
        Backs[number % Backs.Count].Copy(Object);

        var blocks = new List<Block>();
        Object.GetAllBelow(blocks, inactive: true);
        foreach (var block in blocks)
            block.Pattern = number;
    }
}
