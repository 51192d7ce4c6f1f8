using static Drovane.Views.AssetRepositoryConverters;

namespace Drovane.Views;

/// <summary>How badges are called and shown. Those without texts of their own are named after the contest and the rank.</summary>
public static class BadgeConverters
{
    private const string Top10 = "Top10";
    private const string Top100 = "Top100";

    [Converter]
    public static string GetName(string badgeId) => Texts.Find("Badge." + badgeId) ?? FromTemplate("Badge.NameTemplate", badgeId);

    [Converter]
    public static string GetTooltip(string badgeId) =>
        Texts.Find("Tooltip.Badge." + badgeId) ?? FromTemplate("Tooltip.BadgeTemplate", badgeId);

    [Converter]
    public static Sprite? GetIcon(string badgeId) => (badgeId.Contains('#') ? null : Find(badgeId)) ?? Find(badgeId.Split('#')[0])
        ?? Find(badgeId.Contains(Top10) ? "BadgeGenericTop10" : "BadgeGenericFirst");

    /// <summary>No table lists badges, but each has a picture.</summary>
    public static IEnumerable<string> ListAll() => Assets.All("Sprite")
        .Where(static id => id.StartsWith("Icons/", StringComparison.Ordinal))
        .Select(static id => id[(id.LastIndexOf('/') + 1)..]).Where(static name => name.StartsWith("Badge", StringComparison.Ordinal));

    private static string FromTemplate(string template, string badgeId)
    {
        var rank = badgeId.Contains(Top100) ? Top100 : badgeId.Contains(Top10) ? Top10 : "";
        var contest = rank == "" ? badgeId : badgeId.Replace(rank, "");
        return Texts.Get(template + rank + "{Name}", Texts.Find("Badge.Tpl." + contest) ?? "");
    }
}
