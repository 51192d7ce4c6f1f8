using Drovane.Model.Features;
using Drovane.Screens.Leagues;

namespace Drovane.Screens.Modes;

/// <summary>From a card to the screens of its league.</summary>
internal static class LeagueWays
{
    public static Task CheckAsync() => LeagueUiHelpers.CheckLeaguesStatus(checkBetterRanking: false);

    public static void OpenLeaderboard(string leagueId) => LeagueUiHelpers.OpenLeaderboardAsync(leagueId);

    /// <summary>True if it has opened.</summary>
    public static bool OpenShop(string shopType, int worldId)
    {
        if (!FeatureSwitch.IsEnabled(shopType + "Shop"))
        {
            NotificationViewHelpers.OpenGeneric("Feature.Shop", "Generic.ComingSoon", picture: "Large/Trolley");
            return false;
        }
        if (!RunStart.CheckOnline())
            return false;

        return Shop.ShopScreens.OpenForLeague(shopType, worldId) is not null;
    }
}
