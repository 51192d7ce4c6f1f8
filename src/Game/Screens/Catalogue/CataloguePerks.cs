using Drovane.Data;
using Drovane.Run.Perks;

namespace Drovane.Screens.Catalogue;

/// <summary>The catalogue's lists of perks, one for each type that has any.</summary>
public static class CataloguePerks
{
    private const string HeroPerk = "Hero perk";
    private const string Super = "Super";

    private static readonly string[] TabCategories = ["Basic", "Elemental", "Utility", Super, HeroPerk];

    public static CatalogueSection[] GetSections() =>
    [
        .. TabCategories.Where(static type => GetRows(type).Count > 0)
            .Select(static type => new CatalogueSection(type.Replace(" ", ""), () => GetRows(type).Select(OfRow))),
    ];

    /// <summary>Each hero's perk with its super form behind it; super forms without one come last.</summary>
    internal static List<PerksData> InHeroOrder(IReadOnlyList<PerksData> rows)
    {
        var ordered = new List<PerksData>();
        foreach (var row in rows.Where(row => row.Category != Super))
        {
            ordered.Add(row);
            if (rows.FirstOrDefault(other => other.Id == Super + row.Id) is { } super)
                ordered.Add(super);
        }

        return [.. ordered.Union(rows)];
    }

    // Rows that no run ever serves are rules of modes.
    private static List<PerksData> GetRows(string type)
    {
        var rows = S.GameData.Perks.FindAll(row => row.Type == type && row.MaxAmount > 0);
        return type == HeroPerk ? InHeroOrder(rows) : [.. rows.OrderBy(static row => row.OrderInList)];
    }

    private static bool IsLocked(PerksData row) => WaitsForWorld(row) || WaitsForAlbum(row);

    private static bool WaitsForWorld(PerksData row) => row.UnlockedAtWorld > S.PlayerModel.GetLastStoryWorldUnlockedId();

    private static bool WaitsForAlbum(PerksData row) => row.InventoryLocked && !S.PlayerModel.PerksInventory.HasItem(row.Id);

    private static CatalogueEntry OfRow(PerksData row) =>
        new(row.Id, PerksConverters.GetPerkName(row.Id), PerksConverters.GetPerkIcon(row.Id))
    {
        IsTrick = true,
        IsLocked = IsLocked(row),
        Describe = () => string.Join("\n\n", Describe(row)),
    };

    private static IEnumerable<string> Describe(PerksData row)
    {
        yield return PerksConverters.GetPerkDescription(row.Id);
        yield return Texts.Get("Popup.CataloguePerks.Copies", row.MaxAmount);
        if (string.Join(", ", row.Dependencies.Select(PerksConverters.GetPerkName)) is { Length: > 0 } needed)
            yield return Texts.Get("Popup.CataloguePerks.Requires{Perks}", needed);
        if (WaitsForWorld(row))
            yield return Texts.Get("Popup.CataloguePerks.Locked{World}", row.UnlockedAtWorld);
        if (WaitsForAlbum(row))
            yield return Texts.Get("Popup.CataloguePerks.FromAlbum");
    }
}
