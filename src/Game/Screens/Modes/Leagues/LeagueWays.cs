using Drovane.Model.Features;

namespace Drovane.Screens.Modes;

/// <summary>From a card to the screens of its league.</summary>
internal static class LeagueWays
{
    public static Task CheckAsync() => Task.CompletedTask; //CHECK

    public static void OpenLeaderboard(string leagueId) => S.Log.Info(leagueId); //BOARD

    /// <summary>True if it has opened.</summary>
    public static bool OpenShop(string shopType, int worldId)
    {
        if (!FeatureSwitch.IsEnabled(shopType + "Shop"))
        {
            NotificationViewHelpers.OpenGeneric("Feature.Shop", "Generic.ComingSoon");
            return false;
        }
        if (!RunStart.CheckOnline())
            return false;

        S.Log.Info($"{worldId}"); //SHOP
        return true;
    }
}
