using Drovane.Model;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Modes;

/// <summary>What the statistics hear of the arena's card.</summary>
internal static class ArenaEngagement
{
    private const string Source = "arena_pvp_view";

    public static void View(string prefix) =>
        FeatureEngagement.View(Source, FeatureEngagement.Category.ArenaPvP, prefix + ArenaPvPLeague.GetArenaId());

    public static void Use(string prefix, CurrencyType currency) =>
        FeatureEngagement.Use(Source, FeatureEngagement.Category.ArenaPvP, prefix + ArenaPvPLeague.GetArenaId(), currency);
}
