using Drovane.Data;

namespace Drovane.Screens.Catalogue;

/// <summary>The perks of one kind at a time, and one of them in full.</summary>
public sealed class CataloguePerksViewModel : ViewModelBase
{
    private const string HeroPerk = "Hero perk";
    private const string SuperCategory = "Super";
    private const string SuperPrefix = "Super";

    private static readonly string[] TabCategories = ["Basic", "Elemental", "Utility", HeroPerk];

    public CataloguePerksViewModel() => SetTabIndex(0);

    public int SelectedTabIndex { get; private set; }

    public IReadOnlyList<CataloguePerk> PerkList { get; private set; } = [];

    /// <summary>The one that is shown in full.</summary>
    public CataloguePerk? Selected { get; private set; }

    public void SetTabIndex(int index)
    {
        SelectedTabIndex = index;
        var type = TabCategories[index];
        var rows = S.GameData.Perks.Where(row => row.Type == type && row.MaxAmount > 0).OrderBy(row => row.OrderInList).ToList();
        PerkList = [.. (type == HeroPerk ? InHeroOrder(rows) : rows).Select(row => new CataloguePerk(row, this))];
        Selected = PerkList.Count > 0 ? PerkList[0] : null;
    }

    public void Select(CataloguePerk perk)
    {
        Selected = perk;
        View?.UpdateBindings();
    }

    /// <summary>Each hero's perk with its super form behind it; super forms without one come last.</summary>
    internal static List<PerksData> InHeroOrder(IReadOnlyList<PerksData> rows)
    {
        var ordered = new List<PerksData>();
        foreach (var row in rows.Where(row => row.Category != SuperCategory))
        {
            ordered.Add(row);
            if (rows.FirstOrDefault(other => other.Id == SuperPrefix + row.Id) is { } super)
                ordered.Add(super);
        }
        return [.. ordered.Union(rows)];
    }
}
