namespace Drovane.Run.Effects;

/// <summary>Where nothing is thrown and nothing shakes: rooms of rest, and the first one unless the fight begins there.</summary>
internal static class QuietRooms
{
    public static bool IsHere => Maybe.PlayerModel?.CoreGameModel is not { } run || run.IsAngelRoom
        || (run.IsWorldFirstRoom
            && S.PlayerModel.LiveEventsModel.PlayedEventData?.Category is not ("HordeMode" or "PetHorde" or "Titan" or "ArenaPvP"));
}
