namespace Drovane.Run.Rooms;

/// <summary>
/// Gives a borrowed layout the colours of the world that borrows it, also where the room has a background of its own. In a trial the rules
/// hang on the wall.
/// </summary>
public sealed class RoomRecast : Component
{
    /// <summary>
    /// The scenery of the template Recast&lt;world&gt;, for the world that is played or else the one that lends the room. Null where
    /// rooms look as they were drawn.
    /// </summary>
    public static RoomScenery? Find() => Maybe.PlayerModel is { CoreGameModel: { } run } player
        ? Find(player.PlayedWorld) ?? Find(S.GameData.Levels.Find(row => row.Id == run.CurrentRoomLevel)?.WorldId)
        : null;

    protected override void OnCreated()
    {
        Find()?.Light(Object, S.PlayerModel.CoreGameModel!.CurrentRoomNumber);
        if (Maybe.PlayerModel?.CoreGameModel is { IsTrialPlayed: true })
            Assets.Template("HouseRules")!.Copy(Object);
    }

    private static RoomScenery? Find(int? world)
    {
        var id = $"Recast{world}";
        return Assets.Has("Template/" + id) ? Assets.Template(id)?.Get<RoomScenery>() : null;
    }
}
