/*
 * Hands out and removes castle keys, skips floors of the tower being played and sets the tier of
 * seasonal towers. Keys are addressed by element name, with "EKey" put in front to form the item
 * id. Tiers take two steps: SelectedTowerTier is chosen first and stays in this class, then one of
 * the apply entries writes it to one tower or to all those in Towers. SkipFloors works only during
 * a run in a tower, as it ends by completing the current world.
 */
using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Keys, floors and tiers of the castles.</summary>
public static class DebugMenuElementalTowers
{
    /// <summary>
    /// The castle with this id is left out of Towers, and so out of both tier entries.
    /// </summary>
    private const int DarkCastle = 7900;
    /// <summary>
    /// Eight names separated by single spaces, each the tail of a key's item id. "Life" is not
    /// here, so the removal below adds it by itself.
    /// </summary>
    private const string Elements = "Black Metal Magic Fire Ice Poison Lightning Void";

    /// <summary>
    /// Counts from 1, as the menu shows it; SetTowerTier converts it to the stored form.
    /// </summary>
    [DebugMenu("Progression/Elemental Towers/Tier/Selected Tier", 1, 2, 3, 4, 5, 6, 7, 8, 9, 10)]
    public static int SelectedTowerTier { get; set; } = 1;

    private static IEnumerable<ElementalTowerData> Towers => S.GameData.ElementalTowers.Where(row => row.Id != DarkCastle);

    /// <summary>
    /// Each name gets the full amount: "Black" with 3 gives three EKeyBlack, and the Elements entry
    /// gives ten of each of its eight keys.
    /// </summary>
    [DebugMenu("Progression/Elemental Towers/Unlock & Fill Dark Keys", "Black", 3, Order = -1)]
    [DebugMenu("Progression/Elemental Towers/Unlock & Fill 10 Keys for each castle", Elements, 10, Order = -1)]
    [DebugMenu("Progression/Elemental Towers/Add Keys/Add 10 Metal Keys", "Metal", 10)]
    [DebugMenu("Progression/Elemental Towers/Add Keys/Add 10 Fire Keys", "Fire", 10)]
    [DebugMenu("Progression/Elemental Towers/Add Keys/Add 10 Ice Keys", "Ice", 10)]
    [DebugMenu("Progression/Elemental Towers/Add Keys/Add 10 Magic Keys", "Magic", 10)]
    [DebugMenu("Progression/Elemental Towers/Add Keys/Add 10 Void Keys", "Void", 10)]
    public static void AddKeys(string elements, int amount) =>
        Array.ForEach(elements.Split(' '), element => Give("EKey" + element, amount));

    [DebugMenu("Progression/Elemental Towers/Remove Keys for each castle")]
    public static void RemoveKeysForAllCastles() =>
        Array.ForEach([.. Elements.Split(' '), "Life"], element => Player.CurrencyInventory.RemoveItem("EKey" + element));

    [DebugMenu("Progression/Elemental Towers/Skip 1 floor", 1, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 8 floors", 8, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 10 floors", 10, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 20 floors", 20, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 30 floors", 30, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 38 floors", 38, AutoClose = true)]
    [DebugMenu("Progression/Elemental Towers/Skip 39 floors", 39, AutoClose = true)]
    public static async Task SkipFloors(int floors)
    {
        if (Player.CoreGameModel is not { } run || Player.ElementalTowersModel.GetCurrentTowerModel() is not { } tower)
        {
            S.Log.Error("You need to call it in the core game ");
            return;
        }

        // Starts at 1 because the last floor is left to CompleteWorld below. Skipping 10 floors
        // completes nine here, and skipping 1 completes none.
        for (var i = 1; i < floors; i++)
            tower.FloorCompleted(ElementalTowersModel.GetTowerData(Player.PlayedWorld));
        // Read after the loop, so the reward belongs to the floor reached by skipping, and stored
        // before the world is completed.
        run.ETowerFloorRewards = ElementalTowersModel.GetTowerFloorReward(Player.PlayedWorld, tower.CurrentFloor, GenerationType.Reward);
        await DebugMenuRooms.CompleteWorld();
    }

    /// <summary>
    /// The callback reads SelectedTowerTier when a tower is picked, so a tier chosen after the list
    /// was built still counts.
    /// </summary>
    [DebugMenu("Progression/Elemental Towers/Tier/Apply To Tower", Order = -1)]
    public static IEnumerable<DebugChoice> SeasonalTowerList() =>
        Towers.Select(row => new DebugChoice(WorldsConverter.GetWorldName(row.Id), () => SetTowerTier(row.Id, SelectedTowerTier)));

    [DebugMenu("Progression/Elemental Towers/Tier/Apply To All Towers")]
    public static void ApplySelectedTierToAllTowers() => Towers.ToList().ForEach(row => SetTowerTier(row.Id, SelectedTowerTier));

    private static void SetTowerTier(int worldId, int tier)
    {
        // A castle without tiers is logged and left unchanged; when all towers are set, the
        // remaining ones still get their turn.
        if (!ElementalTowersModel.IsSeasonalCastle(worldId))
        {
            S.Log.Error($"Elemental tower '{worldId}' does not support tiers.");
            return;
        }

        // Tiers are stored from zero: a selected 1 is saved as 0 and 10 as 9. A tower that has no
        // model yet gets one here.
        Player.ElementalTowersModel.GetOrCreateTowerModel(worldId).Tier = tier - 1;
        S.Log.Info($"Set elemental tower '{WorldsConverter.GetWorldName(worldId)}' tier to {tier}.");
    }
}
