namespace Drovane.Run.Rooms;

/// <summary>Dresses a room by its place in the run, so that no two in a row look alike whichever layouts were drawn.</summary>
public sealed class RoomScenery : Component
{
    [Authored("What lies behind the rooms, in turns.", Required = true)] public List<SceneObject> Backs { get; init; } = [];

    [Authored("So many of them belong to each palette, in its order. Left out: all to each.")] public int BacksOfALight { get; init; }

    [Authored("Palettes, in turns. Left out: the room's own.")] public List<string> Lights { get; init; } = [];

    [Authored("For so many rooms one palette holds; 7 are a floor.")] public int RoomsOfALight { get; init; } = 7;

    [Authored("The sheets of solid ground, one a palette. Rooms are built with the first.")] public List<Sprite> Grounds { get; init; } = [];

    internal void Light(SceneObject room, int number)
    {
        if (Lights.Count > 0)
            room.Palette = Lights[number / RoomsOfALight % Lights.Count];
    }

    protected override void OnCreated()
    {
        var number = Maybe.PlayerModel?.CoreGameModel?.CurrentRoomNumber ?? 0;
        var look = RoomRecast.Find() ?? this;
        look.Light(Object, number);
        look.AddBack(Object, number);

        var blocks = new List<Block>();
        Object.GetAllBelow(blocks, inactive: true);
        foreach (var block in blocks)
        {
            block.Pattern = number;
            if (look.Grounds.Count > 0 && block.Sprite == look.Grounds[0])
                block.Sprite = look.Grounds[number / look.RoomsOfALight % look.Grounds.Count];
        }
    }

    private void AddBack(SceneObject room, int number)
    {
        var count = BacksOfALight > 0 ? Math.Min(BacksOfALight, Backs.Count) : Backs.Count;
        var first = number / RoomsOfALight * count;
        var back = Backs[(first + number % count) % Backs.Count].Copy(room);
        // When all have had their turn they come again the other way round. Two are often each other's mirror already.
        if (count > 2 && number / count % 2 == 1)
            back.LocalScale *= new Vector2(-1f, 1f);
    }
}
