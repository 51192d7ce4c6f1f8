/*
 * Empties the equipment store and fills it with chosen, graded or random items, through debug
 * commands. Rarities gives the valid rarity numbers and keeps the bulk entries within them.
 * GiveEquipments covers whole rarities, while GiveEquipment gives one item by id and also serves
 * the Uzi list, the sorting test and the random gift.
 */
using Drovane.Model.Progression;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Fills and empties the wardrobe.</summary>
public static class DebugMenuEquipment
{
    /// <summary>
    /// Runs from 0 to TotalNumberRarities - 1, so the last value is the highest valid rarity.
    /// </summary>
    private static IEnumerable<int> Rarities => Enumerable.Range(0, EquipmentItemModel.TotalNumberRarities);

    [DebugMenu("Progression/Equipment/Empty", true, true)]
    [DebugMenu("Progression/Equipment/Empty Not Equipped", false, true)]
    [DebugMenu("Progression/Equipment/Empty & Keep Components", true, false)]
    [DebugMenu("Progression/Equipment/Empty Not Equipped & Keep Components", false, false)]
    public static void EmptyEquipment(bool eraseEquipped, bool eraseComponents) =>
        Execute(new EmptyEquipmentDebugCommand(eraseEquipped, eraseComponents));

    [DebugMenu("Progression/Equipment/Give materials of each kind", AutoClose = true)]
    [DebugMenu("Progression/Equipment/Give 10 000 materials of each kind", 10_000, AutoClose = true)]
    public static void GiveMaterials(int amount) => Execute(new GiveMaterialsDebugCommand { Amount = amount });

    /// <summary>
    /// The same rarity is passed as lowest and highest, which narrows the range to that one.
    /// </summary>
    [DebugMenu("Progression/Equipment/Give 1 Equipments Rarity")]
    public static IEnumerable<DebugChoice> AllOfRarity() => DebugChoice.Each(Rarities, rarity => GiveEquipments(rarity, rarity));

    [DebugMenu("Progression/Equipment/Give 1 Uzi Rarity")]
    public static IEnumerable<DebugChoice> UziOfRarity() => DebugChoice.Each(Rarities, rarity => GiveEquipment("WeaponUzi", rarity, 1));

    /// <summary>
    /// Both bounds are included, and rarities that do not exist are dropped. If there were 12
    /// rarities, 8 to 16 would give 8, 9, 10 and 11, with one command for each.
    /// </summary>
    [DebugMenu("Progression/Equipment/Give 1 equipment of each type & rarity", 0, 7)]
    [DebugMenu("Progression/Equipment/Give 1 equipment of each type & deluxe plus rarity", 8, 16)]
    public static void GiveEquipments(int lowest, int highest)
    {
        foreach (var rarity in Rarities.Where(rarity => rarity >= lowest && rarity <= highest))
            Execute(new GiveEquipmentItemsDebugCommand(rarity, level: 1, amount: 1, equip: false, equipmentItems: null));
    }

    [DebugMenu("Progression/Equipment/Give WeaponUzi", "WeaponUzi", 0, 1, AutoClose = true)]
    public static void GiveEquipment(string id, int rarity, int level) =>
        Execute(new GiveEquipmentItemDebugCommand(id, rarity, level, equip: false));

    [DebugMenu("Progression/Equipment/Sorting Test")]
    public static void SortingTest()
    {
        // Two ids at the same level but different rarities give a sort something to order.
        // Math.Min holds each rarity to the highest one: with nine rarities, 0 to 8, the 9 becomes
        // 8.
        foreach (var (id, rarity) in new[] { ("GearDmgToGround", 9), ("GearDmgToGround", 8), ("GearDmgToGround", 7), ("GearDmgToFlying", 8),
            ("GearDmgToFlying", 7) })
            GiveEquipment(id, Math.Min(rarity, Rarities.Last()), level: 80);
    }

    [DebugMenu("Progression/Equipment/Give 100 Random Equipments")]
    public static void GiveRandomEquipments()
    {
        // Each round draws its item afresh, so an id may come up repeatedly. The upper bound is
        // the smaller of 10 and the number of rarities, which keeps the draw among the lower ones
        // when there are more.
        for (var i = 0; i < 100; i++)
            GiveEquipment(Rng.Pick(S.GameData.Equipments).Id, Rng.Range(0, Math.Min(10, Rarities.Count())), level: 1);
    }
}
