using Drovane.Model.LiveOps;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// Nothing here is saved: it is built again whenever the run starts or goes on after a restart.
public sealed partial class CoreGameModel
{
    [JsonIgnore] public StatsCalculator? StatsCalculator { get; set; }

    [JsonIgnore] public StatsCalculator? PetCharacterStatsCalculator { get; set; }

    [JsonIgnore] public List<GachaRule> GachaRules { get; set; } = [];

    /// <summary>The hero's perks were switched on in the scene.</summary>
    [JsonIgnore] public bool IsPerksLoaded { get; set; }

    [JsonIgnore] public bool IsPetPerksLoaded { get; set; }

    /// <summary>Healing at the start of the present room.</summary>
    [JsonIgnore] public int StartRoomHealing { get; set; }

    [JsonIgnore] public int EnemiesSpawnedInRoom { get; set; }

    [JsonIgnore] public bool IsDebugInfiniteHealth { get; set; }

    [JsonIgnore] public StatsCalculator? EnemyPlayerStatsCalculator { get; set; }

    [JsonIgnore] public StatsCalculator? EnemyPlayerPetStatsCalculator { get; set; }

    [JsonIgnore] public int EnemyPlayerBaseDamage { get; set; }

    [JsonIgnore] public int EnemyPlayerBaseAttackSpeed { get; set; }

    [JsonIgnore] public int EnemyPlayerPetBaseDamage { get; set; }

    [JsonIgnore] public int EnemyPlayerPetBaseAttackSpeed { get; set; }

    [JsonIgnore] public List<string> EnemyPlayerPetPerks { get; set; } = [];

    [JsonIgnore] public PetCorePerkModel? EnemyPlayerPetCorePerkModel { get; set; }

    /// <summary>After anything that makes the hero stronger or weaker.</summary>
    public void UpdateStatsCalculator() => StatsCalculator?.Rebuild();

    public void UpdatePetStatsCalculator() => PetCharacterStatsCalculator?.Rebuild();

    [JsonIgnore] public bool IsArenaPvpMatch => EnemyPlayerCharacter is not null;
}
