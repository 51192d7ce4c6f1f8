using Drovane.Screens.Modes;

namespace Drovane.Screens;

public enum LinkType
{
    None = 0,
    Internal = 1,
    External = 2,
}

/// <summary>Follows the link of a letter or a promotion: to a screen of the game, or to the web.</summary>
public sealed class LinkOpener
{
    private const string Character = "Character/";
    private const string Equipment = "Equipment/";
    private const string LiveEvents = "LiveEvents";
    private const int TowersTab = 4;

    /// <summary>The last link led to a hero, a piece of equipment or the towers.</summary>
    public bool Found { get; private set; }

    public LinkType Type { get; private set; }

    public void SetLinkType(string url) => Type = url == LiveEvents ? LinkType.Internal : LinkType.External;

    public void OpenUrl(string url)
    {
        Found = OpenUrlGameSpecific(url);
        if (Found)
            return;

        if (url == LiveEvents)
            ScreenLinks.Current.OpenLiveEvents?.Invoke();
        else
            Machine.Open(url == "AppStore" ? GameConfig.GetStoreUrl() : url);
    }

    private static bool OpenUrlGameSpecific(string url)
    {
        var links = ScreenLinks.Current;
        if (IdAfter(Character, url) is { } hero && S.GameData.Characters.Exists(row => row.Id == hero))
            links.OpenHero?.Invoke(hero, false);
        else if (IdAfter(Equipment, url) is { } item && S.GameData.Equipments.Exists(row => row.Id == item))
            links.PreviewEquipment?.Invoke(item);
        else if (url == "ElementalTowers")
            S.ViewManager.Open<WorldSelectionView>(new WorldSelectionViewModel(TowersTab));
        else
            return false;

        return true;
    }

    private static string? IdAfter(string prefix, string url) =>
        url.StartsWith(prefix, StringComparison.Ordinal) ? url.Replace(prefix, "") : null;
}
