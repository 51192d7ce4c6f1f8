using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;

namespace Drovane.Run.Combat;

/// <summary>What makes the enemies of a room stronger than their rows say. All increases are hundredths of a percent.</summary>
internal sealed record RoomDifficulty
{
    public int HealthIncrease { get; init; }

    public int DamageIncrease { get; init; }

    /// <summary>Of the mode; 0 for none.</summary>
    public float ModeMultiplier { get; init; }

    /// <summary>Each wave is stronger than the one before.</summary>
    public bool IsHorde { get; init; }

    public int Wave { get; init; }

    public int RoomNumber { get; init; }

    public LiveEventData? Event { get; init; }

    public int EventDifficulty { get; init; }

    public int TowerHealthIncrease { get; init; }

    public int TowerDamageIncrease { get; init; }

    public int TowerBonus { get; init; }

    public int AlternateHealthChange { get; init; }

    public int TrialHealthChange { get; init; }

    public int TrialDamageChange { get; init; }

    /// <summary>That of the room being played.</summary>
    public static RoomDifficulty Present()
    {
        var (player, data) = (Maybe.PlayerModel, Maybe.GameData);
        if (player?.CoreGameModel is not { } run || data is null)
            return new RoomDifficulty();

        var row = FindRoom(player, data, run.CurrentRoomNumber);
        var played = player.LiveEventsModel.PlayedEventData;
        var model = played is null ? null : player.LiveEventsModel.Events.Get(played.Id);
        var isTower = player.IsElementalTower;
        return new RoomDifficulty
        {
            HealthIncrease = row?.EnemyHpIncrease ?? 0,
            DamageIncrease = row?.EnemyDamageIncrease ?? 0,
            ModeMultiplier = GetModeMultiplier(player, model is null ? null : played),
            IsHorde = played is { Category: "HordeMode" or "PetHorde" },
            Wave = DrovaneLevelManager.Instance?.DrovaneLevel?.CurrentWave ?? 0,
            RoomNumber = run.CurrentRoomNumber,
            Event = model is null ? null : played,
            EventDifficulty = model?.Difficulty ?? 0,
            TowerHealthIncrease = isTower ? player.ElementalTowersModel.GetTowerEnemyHpIncreasePercent(player.PlayedWorld) : 0,
            TowerDamageIncrease = isTower ? player.ElementalTowersModel.GetTowerEnemyDamageIncreasePercent(player.PlayedWorld) : 0,
            TowerBonus = isTower ? player.ElementalTowersModel.GetTowerDifficultyBonusPercent(player.PlayedWorld) : 0,
            AlternateHealthChange = GetAlternateHealthChange(data, run.AlternateDifficultyLevel),
            TrialHealthChange = run.TrialCoreGameModel?.EnemyHealthModifier ?? 0,
            TrialDamageChange = run.TrialCoreGameModel?.EnemyDamageModifier ?? 0,
        };
    }

    /// <summary>Health of an enemy. The goldenHealth replaces everything but the trial, for those that have one.</summary>
    public int GetHealth(int baseHealth, int? goldenHealth)
    {
        var health = ScaleByRoom(baseHealth, HealthIncrease, Wave);
        if (Event is { } e)
        {
            var rate = GetStage(e.RoomEnemyHpIncrease, e.RoomEnemyHpIncrease2, e.RoomEnemyHpIncrease3, e.RoomEnemyHpIncrease4);
            var increase = health.ApplyPercentage(Pick(e.EnemyHpIncrease)) + health.ApplyPercentage((long)rate * EventSteps);
            health += increase;
        }
        health += health.ApplyPercentage(TowerHealthIncrease);
        health += health.ApplyPercentage(TowerBonus);
        health = goldenHealth ?? health + health.ApplyPercentage(AlternateHealthChange);
        return health + health.ApplyPercentage(TrialHealthChange);
    }

    public int GetContactDamage(int baseDamage) => GetDamage(baseDamage, Wave);

    // Shots are one wave ahead.
    public int GetProjectileDamage(int baseDamage) => GetDamage(baseDamage, Wave + 1);

    /// <summary>The event's rate for this room: later stages replace earlier ones, unless they are 0.</summary>
    public int GetStage(int first, int second, int third, int fourth)
    {
        if (first == 0 || Event is not { } e)
            return 0;

        var rate = first;
        if (second != 0 && RoomNumber >= e.RoomIncrease2AfterRoomNumber)
            rate = second;
        if (third != 0 && RoomNumber >= e.RoomIncrease3AfterRoomNumber)
            rate = third;
        if (fourth != 0 && RoomNumber >= e.RoomIncrease4AfterRoomNumber)
            rate = fourth;
        return rate;
    }

    public int Pick(List<int> byDifficulty) =>
        byDifficulty.Count == 0 ? 0 : byDifficulty[Math.Clamp(EventDifficulty, 0, byDifficulty.Count - 1)];

    private int EventSteps => Event is { EndlessWaves: true } ? Wave : RoomNumber;

    private int GetDamage(int baseDamage, int wave)
    {
        var damage = ScaleByRoom(baseDamage, DamageIncrease, wave);
        if (Event is { } e)
        {
            damage += damage.ApplyPercentage(Pick(e.EnemyDamageIncrease));
            var rate = GetStage(e.RoomEnemyDamageIncrease, e.RoomEnemyDamageIncrease2, e.RoomEnemyDamageIncrease3,
                e.RoomEnemyDamageIncrease4);
            damage += damage.ApplyPercentage((long)rate * EventSteps);
        }
        damage += damage.ApplyPercentage(TowerDamageIncrease);
        damage += damage.ApplyPercentage(TowerBonus);
        return damage + damage.ApplyPercentage(TrialDamageChange);
    }

    // A mode's multiplier counts for the increase, not for the whole.
    private int ScaleByRoom(int value, int increase, int wave)
    {
        if (IsHorde)
            increase *= wave;
        return value + value.ApplyPercentage(ModeMultiplier == 0f ? increase : (int)(ModeMultiplier * increase));
    }

    private static RoomConfigurationData? FindRoom(PlayerModel player, GameData data, int roomNumber) =>
        Maybe.EnvironmentConfigurationManager?.ActiveConfiguration.IsDevelopmentBuild == true
            && S.PlayerPrefs.GetInt("TestWorldLevelForEnemyIncrease") > 0
            ? data.GetRoomData(player.GetLastStoryWorldUnlockedId(), 11)
            : data.GetRoomData(player.PlayedWorld, roomNumber);

    private static float GetModeMultiplier(PlayerModel player, LiveEventData? played) => player switch
    {
        { IsSpeedRunModePlayed: true } => LiveEventHelpers.GetSpeedrunMultiplier(),
        _ when played is { Category: "Gauntlet" } => LiveEventHelpers.GetGauntletMultiplier(),
        _ when played is { TabId: "Weekly" } => LiveEventHelpers.GetWeeklyDungeonMultiplier(),
        { IsGemEventPlayed: true } => LiveEventHelpers.GetGemEventsMultiplier(),
        { IsTowerModePlayed: true } => LiveEventHelpers.GetEndlessTowerDifficultyMultiplier(),
        { IsDamageCountdownPlayed: true } => LiveEventHelpers.GetDamageEventMultiplier(),
        _ => 0f,
    };

    private static int GetAlternateHealthChange(GameData data, int level)
    {
        var changes = data.GetConfigArray<int>("Core.AlternateDifficulties.HitpointModifier", "-2500;-3500");
        return level < 1 || changes.Length == 0 ? 0 : changes[Math.Min(level, changes.Length) - 1];
    }
}
