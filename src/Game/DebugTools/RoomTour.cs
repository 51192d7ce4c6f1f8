using Drovane.App;
using Drovane.Run.Flow;

namespace Drovane.DebugTools;

/// <summary>
/// Walks through all rooms of a world and saves a picture of each, named after it, in the folder "Rooms" beside the saves.
/// </summary>
public sealed class RoomTour : Component
{
    private const float SecondsUntilAllHaveCome = 2.5f;

    [Authored("The world whose rooms are shown.")] public int World { get; init; } = 1;

    [Authored("These rooms instead, by their ids, of whatever world.")] public List<string> Rooms { get; init; } = [];

    protected override void OnStart()
    {
        // The run it starts takes the place of this scene.
        Object.Keep();
        ShowAll().WrapErrors();
    }

    private async Task ShowAll()
    {
        await GameEntry.OpenAsync($"{World}");
        await Wait.Real(1f);
        var rooms = Rooms.Count > 0 ? Rooms : [.. S.GameData.Levels.Where(level => level.WorldId == World).Select(level => level.Id)];
        foreach (var room in rooms)
        {
            S.PoolManager?.DespawnAll();
            // The wing's backgrounds take turns by it.
            S.PlayerModel.CoreGameModel!.CurrentRoomNumber++;
            await ServiceLocator.Get<ILevelLoader>()!.ForceLoadLevel(room);
            await Wait.Seconds(SecondsUntilAllHaveCome);
            Screen.Save(Path.Combine(Machine.DataFolder, "Rooms", room + ".png"));
        }
        Machine.Quit();
    }
}
