using System.Text;

namespace Drovane.Screens.Guilds;

public sealed class GuildSelectRegionView : ViewBase<GuildSelectRegionViewModel>;

/// <summary>What is no country comes first, and then the countries under their letters.</summary>
public sealed class GuildSelectRegionViewModel : ViewModelBase
{
    public GuildSelectRegionViewModel(bool includeRegionAny, string current)
    {
        var (any, world) = (GuildHelpers.RegionName(CountriesService.AnyCode), GuildHelpers.RegionName(CountriesService.InternationalCode));
        var regions = S.CountriesService.CountriesNames.Where(name => includeRegionAny || name != any)
            .Select(name => new GuildSelectRegionItemViewModel(this, name, name == any || name == world, isCurrent: name == current))
            .ToLookup(static region => region.IsInternationalorAny);
        Items =
        [
            .. regions[true],
            .. CategoryModel.Flatten(regions[false].GroupBy(static region => LetterOf(region.Region))
                .Select(static letter => new CategoryModel(letter.Key, letter))),
        ];
    }

    public IReadOnlyList<object> Items { get; }
    public string? Selected { get; set; }

    // Austria stands under O in German, as in any atlas.
    private static string LetterOf(string name) => name.Normalize(NormalizationForm.FormD)[..1];
}

public sealed class GuildSelectRegionItemViewModel(
    GuildSelectRegionViewModel list, string region, bool isInternationalOrAny, bool isCurrent)
{
    public string Region => region;
    public bool IsInternationalorAny => isInternationalOrAny;
    public string RowPalette => isCurrent ? "stripOn" : "";

    public void OnClick()
    {
        list.Selected = region;
        list.View?.Close();
    }
}
