using Drovane.Model.Run;

namespace Drovane.Run.Flow;

// What a room is called.
public sealed partial class CoreGameLoader
{
    public string? GetStartRoomNotificationString()
    {
        if (CurrentRun is not { } run)
            return null;

        var player = S.PlayerModel;
        var texts = S.Localization;
        var played = player.LiveEventsModel.PlayedEventData;
        // The run counts on as soon as a room is cleared, while the hero is still in it.
        var room = DrovaneLevelManager.Instance is { IsLevelCompleted: true } ? run.LatestRoomStarted : run.CurrentRoomNumber;
        if (room == 0)
            return played is null ? null : texts.GetTextWithDefaultValue("Core.FirstRoomNotification." + played.Id, "");

        var rooms = S.GameData.GetRoomNumber(player.PlayedWorld) - 1;
        var world = WorldsConverter.GetPlayedWorldNameNoDigits();
        if (player.PlayedWorld == ElementalTowersModel.DarkCastleWorldId)
            return texts.GetText("Core.EnterRoomElementalDarkTower{Name}{Room}", world, room);
        if (player.IsElementalTower)
            return texts.GetText("Core.EnterRoomElementalTower{Name}{Floor}{Room}{NumberRooms}",
                world, player.ElementalTowersModel.GetCurrentTowerFloor() + 1, room, rooms);
        if (player.IsTowerModePlayed)
            return texts.GetText("Core.EnterRoomTower{Floor}{Room}{NumberRooms}", player.EndlessTowerModel.GetNormalisedTowerFloor() + 1,
                room, rooms);
        if (run.IsTrialPlayed)
            return texts.GetText("Core.EnterRoomTrial{World}{Room}{NumberRooms}", world, room, rooms);
        if (played is null)
            return texts.GetText("Core.EnterRoom{World}{Room}{NumberRooms}", world, room, rooms);

        var ownKey = $"Core.EnterRoomEvent.{played.Id}{{Event}}{{Room}}{{NumberRooms}}";
        if (texts.TextExist(ownKey))
            return texts.GetText(ownKey, world, room, rooms);
        return played.Endless
            ? texts.GetText("Core.EnterRoomEvent{Event}{Room}", world, room)
            : texts.GetText("Core.EnterRoomEvent{Event}{Room}{NumberRooms}", world, room, rooms);
    }

    private void AddStartRoomNotification()
    {
        if (GetStartRoomNotificationString() is { Length: > 0 } text)
            ServiceLocator.Get<ICoreGameNotifications>()?.AddInfo(text, "", 0, 0f);
    }
}
