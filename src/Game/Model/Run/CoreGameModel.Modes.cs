using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    private const string Titan = "Titan";
    private const string HordeMode = "HordeMode";
    private const string PetHorde = "PetHorde";

    [JsonIgnore] public bool IsTrialPlayed => TrialCoreGameModel is not null;

    [JsonIgnore] public bool IsArenaPvpMatch => EnemyPlayerCharacter is not null;

    [JsonIgnore] public bool IsArenaPvpDebugMatch => IsArenaPvpMatch && string.IsNullOrEmpty(ArenaPvpTournamentId);

    [JsonIgnore] public bool IsWorldFirstRoom => CurrentRoomNumber == 0;

    /// <summary>The quiet room before the first fight. Some modes have none.</summary>
    [JsonIgnore]
    public bool IsStartingWorldRoom => IsWorldFirstRoom && PlayedEvent?.Category is not (HordeMode or PetHorde or Titan);

    [JsonIgnore] public bool IsAngelRoom => CurrentRoomLevel?.Contains("angel", StringComparison.OrdinalIgnoreCase) == true;

    [JsonIgnore] public bool IsTitanMode => PlayedEvent is { Category: Titan };

    [JsonIgnore] public bool IsHordeMode => PlayedEvent is { Category: HordeMode or PetHorde };

    /// <summary>A horde of the player's own pets.</summary>
    [JsonIgnore] public bool IsPetHorde => PlayedEvent is { Category: PetHorde };

    private static LiveEventData? PlayedEvent => S.PlayerModel.LiveEventsModel.PlayedEventData;
}
