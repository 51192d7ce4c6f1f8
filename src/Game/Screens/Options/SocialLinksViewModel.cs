using Drovane.Model.Features;

namespace Drovane.Screens.Options;

/// <summary>The game's pages on the web, as far as the settings give addresses for them.</summary>
public sealed class SocialLinksViewModel
{
    private const string Wiki = "Wiki";

    private static readonly string[] Pages = ["Facebook", "Twitter", "Reddit", "Discord", "Youtube", Wiki];

    public IReadOnlyList<SocialPage> Links { get; } = [.. Pages
        .Where(page => page != Wiki || FeatureSwitch.IsEnabled("ShowWiki"))
        .Select(page => new SocialPage(page, Settings.Get(page + "PageUrl")))
        .Where(page => page.Address != "")];

    public bool ShowSocialMediaBar => Links.Count > 0;
}

public sealed record SocialPage(string Name, string Address)
{
    public void Open() => Machine.Open(Address);
}
