using Drovane.Model.Features;

namespace Drovane.Social;

/// <summary>The leagues the player can take part in. Empty while the server can't be reached.</summary>
public sealed class LeagueService : IService
{
    /// <summary>In the order in which they were added.</summary>
    public OrderedDictionary<string, League> Leagues { get; } = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>The cycle of some league is over, or could not be settled: all must be read anew.</summary>
    public bool HasEndedLeague => Leagues.Values.Any(league => league.TournamentEnded || league.FailedResolveCycle);

    public League? GetLeague(string? leagueId) => leagueId is null ? null : Leagues.GetValueOrDefault(leagueId);

    /// <summary>The league that the run under way counts for.</summary>
    public League? GetPlayedLeague() =>
        GetEventLeague(S.PlayerModel.LiveEventsModel.PlayedEventId) ?? Leagues.Values.FirstOrDefault(league => league.IsCurrentlyPlayed);

    /// <summary>The league of an event that the player holds, also if the event has opened or come round again since the start.</summary>
    public League? GetEventLeague(string? eventId)
    {
        if (S.PlayerModel.LiveEventsModel.Events.Get(eventId) is not { LiveEventData.Leaderboard: not (null or "") } liveEvent
            || eventId == ArenaPvPLeague.LeagueId || !FeatureSwitch.IsEnabled("LiveEvents"))
            return GetLeague(eventId);

        if (GetLeague(eventId) is not { } league)
            AddLeague(new DrovaneLiveEventLeague(liveEvent.Id));
        else if (league.CurrentTournamentId is null
            && (league.CurrentCycleData is null || league.CurrentCycleStartTimeMilli != liveEvent.StartTime))
            league.Init(null);
        return GetLeague(eventId);
    }

    public void AddEventLeagues(string? except = null)
    {
        foreach (var liveEvent in S.PlayerModel.LiveEventsModel.Events.Items.FindAll(held => held.Id != except))
            GetEventLeague(liveEvent.Id);
    }

    /// <summary>Sets the league up from the account's notes. Without an account it is left out.</summary>
    public void AddLeague(League league)
    {
        if (Leagues.ContainsKey(league.Id))
            return;

        if (S.Nakama?.Metadata is not { } notes)
        {
            LeagueLog.Add("AL1-");
            return;
        }

        league.Init(LeagueRepairs.ReadEntry(league, notes));
        Leagues[league.Id] = league;
    }

    public void UpdateAllLeaguesMetadata()
    {
        foreach (var league in Leagues.Values)
            league.UpdateScoreMetadata();
    }

    public void Reload() { }

    public void Destroy() { }
}
