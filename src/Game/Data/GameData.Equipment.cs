/*
 * Finds gear, keepsakes and upgrades by scanning their tables; a key without a row gives null,
 * which the caller must handle, except where GetStatValue and GetKeepsakeSetRarity put a number in
 * its place.
 */
namespace Drovane.Data;

public sealed partial class GameData
{
    public EquipmentData? GetEquipment(string? id) => Equipments.Find(row => row.Id == id);

    public EquipmentUpgradesData? GetEquipmentUpgrade(int level) => EquipmentUpgrades.Find(row => row.Level == level);

    public EquipmentRaritesData? GetEquipmentRarities(int rarity) => EquipmentRarities.Find(row => row.Rarity == rarity);

    public int GetEquipmentRaritiesCount() => EquipmentRarities.Count;

    /// <summary>The main value of a piece of gear; 0 beyond what its curve lists.</summary>
    public int GetStatValue(EquipmentData? equipmentData, int rarity, int level)
    {
        if (equipmentData is null)
            return 0;

        // PERF: the bars of skills ask in every frame.
        var type = equipmentData.Type;
        // A filled override replaces the piece's own type in the search below; one that names no
        // member of the enum ends in 0.
        if (equipmentData.CurveStatTypeOverride is not "" and var other && !Enum.TryParse(other, out type))
            return 0;

        // Rarity is the position in Values: with three values, 0 to 2 find one and 3 gives 0. It
        // must not be negative.
        foreach (var row in EquipmentStatsCurves)
            if (row.Level == level && row.Type == type)
                return rarity < row.Values.Count ? row.Values[rarity] : 0;
        return 0;
    }

    public KeepsakesData? GetKeepsake(string? id) => Keepsakes.Find(row => row.Id == id);

    public KeepsakeSetData? GetKeepsakeSet(string? id) => KeepsakeSets.Find(row => row.Id == id);

    /// <summary>
    /// -1 keeps an unknown set apart from one of rarity 0.
    /// </summary>
    public int GetKeepsakeSetRarity(string? id) => GetKeepsakeSet(id)?.Rarity ?? -1;

    public List<string> GetUpgradeUniqueIds() => Upgrades.Select(row => row.Id).Distinct().ToList();

    public UpgradesData? GetUpgradeData(string id, int level) => Upgrades.Find(row => row.Id == id && row.Level == level);

    public UpgradeMasteryEconomyData? GetUpgradeMasteryEconomyData(int masteryLevel) =>
        UpgradeMasteryEconomy.Find(row => row.MasteryLevel == masteryLevel);
}
