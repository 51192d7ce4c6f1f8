namespace Drovane.Model.Run;

// How much harder a castle's enemies are, in hundredths of a percent.
public sealed partial class ElementalTowersModel
{
    public int GetTowerEnemyHpIncreasePercent(int worldId) => GetFloor(worldId) * (GetRow(worldId)?.EnemyHpIncrease ?? 0);

    public int GetTowerEnemyDamageIncreasePercent(int worldId) => GetFloor(worldId) * (GetRow(worldId)?.EnemyDamageIncrease ?? 0);

    /// <summary>Each season completed makes it harder.</summary>
    public int GetTowerDifficultyBonusPercent(int worldId) =>
        (Towers.GetValueOrDefault(worldId)?.Tier ?? 0) * S.GameDataLoader.GameData.GetConfig("ElementalTower.TierDifficultyIncrease", 4000);

    private int GetFloor(int worldId) => Towers.GetValueOrDefault(worldId)?.CurrentFloor ?? 0;

    private static Data.ElementalTowerData? GetRow(int worldId) => S.GameDataLoader.GameData.ElementalTowers.Find(row => row.Id == worldId);
}
