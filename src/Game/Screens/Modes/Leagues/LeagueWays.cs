using Drovane.Model.Features;
using Drovane.Screens.Leagues;
using Drovane.Screens.Shop;

namespace Drovane.Screens.Modes;

/// <summary>From a card to the screens of its league.</summary>
internal static class LeagueWays
{
    public static Task CheckAsync() => LeagueUiHelpers.CheckLeaguesStatus(checkBetterRanking: false);

    public static void OpenLeaderboard(string leagueId) => LeagueUiHelpers.OpenLeaderboardAsync(leagueId);

    /// <summary>True if it has opened.</summary>
    public static bool OpenShop(string feature, Func<ShopView?> open)
    {
        if (!FeatureSwitch.IsEnabled(feature))
        {
            NotificationViewHelpers.OpenGeneric("Feature.Shop", "Generic.ComingSoon");
            return false;
        }
        return RunStart.CheckOnline() && open() is not null;
    }
}
