using System.Text;
using Drovane.Model;
using Drovane.Model.Progression;

namespace Drovane.Services;

/// <summary>Where the player stands, as most events tell it. Empty until player and game data are loaded.</summary>
internal static class PlayerState
{
    private static PlayerModel? Player => Maybe.GameData is null ? null : Maybe.PlayerModel;

    public static (string Name, object? Value)[] Get()
    {
        if (Player is not { } player)
            return [];

        var (gameMode, eventId) = GetMode(player);
        return
        [
            ("session_id", player.BlackboardModel.GetCounter("Sessions")),
            ("bal_hc", player.CurrencyInventory.HardAmount),
            ("bal_sc", player.CurrencyInventory.SoftAmount),
            ("bal_energy", player.CurrencyInventory.Get(CurrencyType.Energy)?.Amount ?? 0),
            ("player_profile_level", player.PlayerLevelModel.Level),
            ("game_data_id", S.GameData.Id),
            ("game_mode", gameMode),
            ("event_id", eventId),
            .. GetPartial(),
        ];
    }

    public static (string Name, object? Value)[] GetPartial()
    {
        if (Player is not { } player)
            return [];

        var lastWorld = player.GetLastStoryWorldUnlockedId();
        return
        [
            ("equipment", GetEquipment(player)),
            ("current_world", GetCurrentWorld(player)),
            ("world_max", lastWorld),
            ("room_max", player.GetWorldCompletedLevels(player.PlayedWorld)),
            ("world_max_attempts", player.BlackboardModel.GetCounter($"WorldFailedTries{lastWorld}")),
        ];
    }

    private static string? GetPlayedEventId(PlayerModel player) =>
        player.LiveEventsModel.PlayedEventId ?? player.CoreGameModel?.LiveEventId;

    private static (string GameMode, string EventId) GetMode(PlayerModel player)
    {
        if (player.CoreGameModel?.TrialCoreGameModel is { } trial)
            return ("trials", $"{(int)trial.TrialDifficulty}");

        var league = S.LeagueService?.GetPlayedLeague();
        return (GetPlayedEventId(player) is not null ? "event" : league?.Id ?? "story",
            league?.GetCurrentCycleStartIsoTime() ?? "");
    }

    private static int GetCurrentWorld(PlayerModel player)
    {
        if (player.IsTowerModePlayed)
            return player.PlayedWorld + player.EndlessTowerModel.TowerFloor + 1;
        if (player.IsElementalTower)
            return player.PlayedWorld + (player.ElementalTowersModel.GetTowerModel(player.PlayedWorld)?.CurrentFloor + 1 ?? 0);

        return player.LiveEventsModel.Events.Get(GetPlayedEventId(player)) is { LiveEventData: { } row } played
            ? row.WorldId + played.Difficulty
            : player.PlayedWorld;
    }

    private static string GetEquipment(PlayerModel player)
    {
        var hero = player.CoreGameModel?.CharacterId is { Length: > 0 } inRun ? inRun : player.CurrentCharacter;
        var text = new StringBuilder($"{hero},{player.CharactersModel.Get(hero)?.Level ?? 0},0-");
        foreach (var (index, slot) in player.EquipmentModel.Slots.Index())
            if (slot is not (EquipmentType.Gloves or EquipmentType.Boots))
                text.Append(player.EquipmentModel.GetEquippedEquipment(index) is { } item
                    ? $"{item.Id.Replace("Weapon", "").Replace("Armor", "").Replace("Gear", "")},{item.Level},{item.Rarity}-"
                    : "Empty,0,0-");
        return text.ToString();
    }
}
