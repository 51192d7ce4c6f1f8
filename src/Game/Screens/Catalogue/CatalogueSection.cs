namespace Drovane.Screens.Catalogue;

/// <summary>One list of a tab.</summary>
public sealed class CatalogueSection(string id, Func<IEnumerable<CatalogueEntry>> read)
{
    public string TitleId { get; } = "Catalogue." + id;
    public bool IsSelected { get; set; }
    public Action<CatalogueSection>? Picked { get; set; }

    public List<CatalogueEntry> Read() => [.. read()];

    public void OnSelected() => Picked?.Invoke(this);
}
