namespace Drovane.Screens.Catalogue;

/// <summary>All that the game holds, to read about: five tabs of a few lists each, and one entry in full. It changes nothing.</summary>
public sealed class CatalogueViewModel : ViewModelBase
{
    public CatalogueViewModel() => ChangeViewByIndex(0);

    public enum TabType
    {
        CatalogueHeroes,
        CatalogueEquipment,
        CataloguePerks,
        CatalogueResources,
        CatalogueUpgrades,
    }

    public int TabIndex { get; private set; }
    public IReadOnlyList<CatalogueSection> Sections { get; private set; } = [];
    public IReadOnlyList<CatalogueEntry> Entries { get; private set; } = [];
    public CatalogueEntry? Selected { get; private set; }

    public void ChangeViewByIndex(int index)
    {
        TabIndex = index;
        Sections = (TabType)index switch
        {
            TabType.CatalogueHeroes => CatalogueHeroes.GetSections(),
            TabType.CatalogueEquipment => CatalogueEquipment.GetSections(),
            TabType.CataloguePerks => CataloguePerks.GetSections(),
            TabType.CatalogueResources => CatalogueGoods.GetResources(),
            _ => CatalogueGoods.GetUpgrades(),
        };
        foreach (var section in Sections)
            section.Picked = Show;
        Show(Sections[0]);
    }

    private void Show(CatalogueSection shown)
    {
        foreach (var section in Sections)
            section.IsSelected = section == shown;
        Entries = shown.Read();
        foreach (var entry in Entries)
            entry.Picked = Select;
        Select(Entries.ElementAtOrDefault(0));
        (View as CatalogueView)?.ResetScrollPosition();
    }

    private void Select(CatalogueEntry? entry)
    {
        Selected?.IsSelected = false;
        Selected = entry;
        Selected?.IsSelected = true;
    }
}
