namespace Drovane.Screens.Guilds;

public sealed class GuildSelectRegionView : ViewBase<GuildSelectRegionViewModel>;

public sealed class GuildSelectRegionViewModel : ViewModelBase
{
    public GuildSelectRegionViewModel(bool includeRegionAny)
    {
        var (any, world) = (GuildHelpers.RegionName(CountriesService.AnyCode), GuildHelpers.RegionName(CountriesService.InternationalCode));
        Items = [.. S.CountriesService.CountriesNames.Where(name => includeRegionAny || name != any)
            .Select(name => new GuildSelectRegionItemViewModel(this, name, name == any || name == world))];
    }

    public IReadOnlyList<GuildSelectRegionItemViewModel> Items { get; }
    public string? Selected { get; set; }
}

public sealed class GuildSelectRegionItemViewModel(GuildSelectRegionViewModel list, string region, bool isInternationalOrAny)
{
    public string Region => region;
    public bool IsInternationalorAny => isInternationalOrAny;

    public void OnClick()
    {
        list.Selected = region;
        list.View?.Close();
    }
}
