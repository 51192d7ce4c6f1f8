using System.Text.RegularExpressions;
using Drovane.Data;

namespace Drovane.Views;

public static partial class WorldsConverter
{
    [Converter] public static string GetWorldName(int worldId) => Texts.Get($"Worlds.{worldId}.Name");

    [Converter] public static string GetWorldNameNoDigits(int worldId) => Numbering().Replace(GetWorldName(worldId), "");

    /// <summary>In an event, the name of the event.</summary>
    public static string GetPlayedWorldName() => S.PlayerModel.LiveEventsModel.PlayedEventData is { } liveEvent
        ? LiveEventsConverters.GetLiveEventName(liveEvent)
        : GetWorldName(S.PlayerModel.PlayedWorld);

    public static string GetPlayedWorldNameNoDigits() => Numbering().Replace(GetPlayedWorldName(), "");

    [Converter] public static string GetWorldDescription(int worldId) => Texts.Get($"Worlds.{worldId}.Description");

    [Converter] public static Sprite? GetIcon(int worldId) => AssetRepositoryConverters.Find($"WorldIcon{worldId}");

    /// <summary>The start room doesn't count.</summary>
    [Converter]
    public static string GetElementalTowerFloorRoomsInfo(ElementalTowerData tower) =>
        Texts.Get("Popup.ElementalTower.FloorsInfo{Floors}{Rooms}", tower.Floors, S.GameData.GetRoomNumber(tower.Id) - 1);

    [GeneratedRegex(@"\d+. ")]
    private static partial Regex Numbering();
}
