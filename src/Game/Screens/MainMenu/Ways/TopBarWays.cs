using Drovane.App;
using Drovane.Screens.Catalogue;
using Drovane.Screens.Options;

namespace Drovane.Screens.MainMenu;

/// <summary>The small buttons that the top bar has over the lobby.</summary>
public static class TopBarWays
{
    public const string SettingsId = "Settings";

    public static IReadOnlyList<LobbyWay> BesidePlayer { get; } =
    [
        new("LevelRewards", "Glyphs/Rosette")
        {
            Feature = "PlayerLevelProgressionMultiPage",
            Dot = static () => S.PlayerModel.PlayerProgressionLevelRewardsModel.ShowNotification(),
            Open = static () =>
                S.ViewManager.Open<Progress.PlayerProgressionLevelRewardsView>(new Progress.PlayerProgressionLevelRewardsViewModel()),
        },
        new("League", "Glyphs/Trophy")
        {
            Feature = "League",
            When = static () => S.LeagueService?.GetLeague("EoC") is { IsUnlocked: true, CurrentCycleData: not null }
                && !S.PlayerModel.IsTowerLocked(),
            Open = static () => Leagues.LeagueGreeting.OnLeagueClicked().WrapErrors(),
        },
        new("Update", "Glyphs/Rise")
        {
            When = static () => GameConfig.GetStoreUrl() != "" && S.PlayerPrefs.GetBool(VersionSteps.UpdateAvailablePreference),
            Dot = static () => true,
            Open = static () => Machine.Open(GameConfig.GetStoreUrl()),
        },
    ];

    public static IReadOnlyList<LobbyWay> Corner { get; } =
    [
        new("News", "Glyphs/Gazette")
        {
            Open = static () => S.ViewManager.Open<NewsView>(new NewsViewModel()),
        },
        new("Inbox", "Glyphs/Envelope")
        {
            Feature = "Inbox",
            Count = static () => S.PlayerModel.InboxModel.GetUnreadNumber(),
            Dot = static () => S.PlayerModel.InboxModel.HasUnreadOrUnclaimedRewardMessage(),
            Open = static () => S.ViewManager.Open<Inbox.InboxView>(new Inbox.InboxViewModel()),
        },
        new("Catalogue", "Glyphs/Book")
        {
            Open = static () => S.ViewManager.Open<CatalogueView>(new CatalogueViewModel()),
        },
        new(SettingsId, "Glyphs/Gear")
        {
            Open = static () => S.ViewManager.Open<SettingsView>(new SettingsViewModel()),
        },
    ];

    /// <summary>The player's portrait, with the badge that they wear.</summary>
    public static LobbyWay Badges { get; } = new("Badges", "Glyphs/Rosette")
    {
        Open = static () => S.ViewManager.Open<Progress.BadgesView>(new Progress.BadgesViewModel()),
    };
}
