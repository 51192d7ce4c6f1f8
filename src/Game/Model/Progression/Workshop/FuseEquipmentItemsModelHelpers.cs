namespace Drovane.Model.Progression;

/// <summary>Finds equipment that can be fused, and says which piece becomes the better one.</summary>
public static class FuseEquipmentItemsModelHelpers
{
    public const int NumberFuseItemsNeeded = 3;
    public const int NumberFuseItemsNeededDeluxe = 2;

    private const string Prefix = "FuseEquipmentItemsCommand:";

    private static EquipmentModel Equipment => S.PlayerModel.EquipmentModel;

    /// <summary>Kinds that can be fused now, each once.</summary>
    public static int GetNumberFusesAvailable() => GetFusable().Count() + GetFusableDeluxe().Count();

    /// <summary>Three alike, or null.</summary>
    public static int[]? GetNextFuseItems() => GetFusable().FirstOrDefault();

    /// <summary>Two deluxe pieces of a kind, or null.</summary>
    public static int[]? GetNextFuseDeluxeItems() => GetFusableDeluxe().FirstOrDefault();

    /// <summary>The piece that stays: the one of the highest level. -1, and why, when these can't be fused.</summary>
    public static (int Uid, string? Error) GetUiOfEquipmentToUpdateRarity(IReadOnlyList<int> equipmentUids)
    {
        if (FindMissing(equipmentUids) is { } missing)
            return (-1, missing);

        var items = equipmentUids.Select(uid => Equipment.GetEquipment(uid)!).ToList();
        if (items.Count == 0)
            return (-1, null);
        if (items.Exists(item => item.Rarity != items[0].Rarity))
            return (-1, $"{Prefix} not all equipment have same rarity");
        if (items[0].IsDeluxe || items.Exists(item => item.Id != items[0].Id))
            return (-1, $"{Prefix} {string.Join(", ", items)} make no better one");
        return (items.MaxBy(item => item.Level)!.Uid, null);
    }

    /// <summary>The same for two deluxe pieces: the rarer one stays, then the one of the higher level.</summary>
    public static (int Uid, string? Error) GetUiOfEquipmentToUpdateRarityDeluxe(IReadOnlyList<int> equipmentUids)
    {
        if (FindMissing(equipmentUids) is { } missing)
            return (-1, missing);

        var items = equipmentUids.Select(uid => Equipment.GetEquipment(uid)!).ToList();
        return items.Find(item => !item.IsDeluxe || item.Id != items[0].Id) is { } other
            ? (-1, $"{Prefix} can't fuse non-deluxe items {other.Uid}")
            : (items.OrderByDescending(item => item.Rarity).ThenByDescending(item => item.Level).First().Uid, null);
    }

    private static IEnumerable<int[]> GetFusable() => Equipment.EquipmentItems.Where(item => !item.IsDeluxe)
        .GroupBy(item => (item.Id, item.Rarity)).Where(same => same.Count() >= NumberFuseItemsNeeded)
        .Select(same => same.Take(NumberFuseItemsNeeded).Select(item => item.Uid).ToArray());

    // These need not be of one rarity.
    private static IEnumerable<int[]> GetFusableDeluxe() =>
        Equipment.EquipmentItems.Where(item => item is { IsDeluxe: true, IsMaxDeluxeRarity: false })
        .GroupBy(item => item.Id).Where(same => same.Count() >= NumberFuseItemsNeededDeluxe)
        .Select(same => same.Take(NumberFuseItemsNeededDeluxe).Select(item => item.Uid).ToArray());

    private static string? FindMissing(IReadOnlyList<int> equipmentUids)
    {
        foreach (var uid in equipmentUids)
            if (Equipment.GetEquipment(uid) is null)
                return $"{Prefix} could not find equipment with id {uid}";
        return equipmentUids.Distinct().Count() == equipmentUids.Count ? null : $"{Prefix} a piece can't be fused with itself";
    }
}
