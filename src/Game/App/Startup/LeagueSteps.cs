using Drovane.Model.Features;
using Drovane.Screens.Leagues;
using Drovane.Social;

namespace Drovane.App;

/// <summary>The load step of the leagues and the arena. Nobody waits for it.</summary>
internal static class LeagueSteps
{
    public static void Register()
    {
        ServiceLocator.Register(static () => new LeagueService());
        ServiceLocator.Register(static () => new ArenaPvPMatchmakingService());
        LeagueScreens.Register();
        InitLeagues(GameTemplateLoader.IsInternetConfirmed).WrapErrors();
    }

    public static async Task InitLeagues(bool internetConfirmed)
    {
        if (!internetConfirmed || !FeatureSwitch.IsEnabled("Backend") || S.LeagueService is not { } leagues)
            return;

        // These first: a run that was cut short is settled as soon as the start-up ends, and its score needs its league.
        leagues.AddEventLeagues(except: DrovaneLiveEventLeague.DarkTowerId);
        leagues.AddLeague(new EoCLeague(EoCLeague.LeagueId));
        if (FeatureSwitch.IsEnabled("LiveEvents") && S.GameData.GetLiveEvent(ArenaPvPLeague.LeagueId) is not null)
            leagues.AddLeague(new ArenaPvPLeague(ArenaPvPLeague.LeagueId));

        if (FeatureSwitch.IsEnabled("LeagueResetIfLeaderboardNotFound"))
            await LeagueRepairs.DropLostLeaguesAsync();
        if (S.LeagueService == leagues)
            leagues.AddEventLeagues();
    }
}
