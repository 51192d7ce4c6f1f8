namespace Drovane.Run.Rooms;

/// <summary>Gives a borrowed layout the colours of the world that borrows it, also where the room has a background of its own.</summary>
public sealed class RoomRecast : Component
{
    /// <summary>The scenery of the template Recast&lt;world&gt;. Null where rooms look as they were drawn.</summary>
    public static RoomScenery? Find()
    {
        if (S.PlayerModel is not { CoreGameModel: { } run } player)
            return null;

        var world = player.IsTowerModePlayed ? player.PlayedWorld : S.GameData.Levels.Find(row => row.Id == run.CurrentRoomLevel)?.WorldId;
        var id = $"Recast{world}";
        return Assets.Has("Template/" + id) ? Assets.Template(id)?.Get<RoomScenery>() : null;
    }

    protected override void OnCreated() => Find()?.Light(Object, S.PlayerModel.CoreGameModel!.CurrentRoomNumber);
}
