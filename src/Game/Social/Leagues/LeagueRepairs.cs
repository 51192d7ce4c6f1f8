using Drovane.Model.Features;

namespace Drovane.Social;

/// <summary>Brings the save and the server into agreement at the start.</summary>
public static class LeagueRepairs
{
    internal const string NotFound = "NotFound";

    /// <summary>Forgets leagues that are over, or whose tournament the server doesn't know.</summary>
    public static async Task DropLostLeaguesAsync()
    {
        var player = S.PlayerModel;
        foreach (var (id, record) in player.LeaguesModel.Leagues.ToList())
        {
            var isDarkTower = id == DrovaneLiveEventLeague.DarkTowerId;
            if (id == EoCLeague.LeagueId || record is null || (!isDarkTower && player.LiveEventsModel.Events.HasItem(id))
                || !await IsLost(record))
                continue;

            await League.Call(isDarkTower ? "reset_player_cycle" : "remove_leaderboard", new() { ["leagueId"] = id });
            if (isDarkTower)
                record.TournamentId = null;
            else
                player.LeaguesModel.Leagues.Remove(id);
        }
    }

    /// <summary>The league's entry in the account's notes. One that is lost is made again from the save.</summary>
    internal static LeagueEntry? ReadEntry(League league, string notes)
    {
        var stored = LeagueJson.Parse(notes)?[league.Id];
        LeagueLog.Add(stored is null ? "AL3-" : "AL2-");
        var entry = stored is null ? Rebuild(league, notes) : LeagueJson.Read<LeagueEntry>(stored);
        var isBelowLowest = entry?.Division < 0 && FeatureSwitch.IsEnabled("FixLeagueDivisionMinus1");
        if (isBelowLowest)
            entry!.Division = 0;
        if (entry is not null && (stored is null || isBelowLowest))
            S.Nakama?.EditMetadata(league.Id, entry.ToNote()).WrapErrors();
        return entry?.TournamentId is null ? FindUnpaidResult(league) ?? entry : entry;
    }

    // The server has settled the cycle, but the game was closed or the answer lost before it was paid. Asked again, it says the same.
    private static LeagueEntry? FindUnpaidResult(League league)
    {
        if (!FeatureSwitch.IsEnabled("ResetLeagueBackup")
            || league.GetLeagueModel is not { CycleId: not SetCurrentLeagueCommand.None, TournamentId.Length: > 0 } record)
            return null;

        var cycle = S.GameData.GetLeagueCycleData(league.Id, record.CycleId);
        return (league.GetCurrentCycleStartIsoTime(cycle), league.GetCurrentCycleStartDuration(cycle)) is ({ } start, { } duration)
            && ModelTimeHelpers.HasPassedTime(start, duration) ? EntryOf(record) : null;
    }

    private static LeagueEntry? Rebuild(League league, string notes)
    {
        var mayRebuild = FeatureSwitch.IsEnabled("FixLeagueNoMetadata")
            && (notes is "" or "{}" || !FeatureSwitch.IsEnabled("FixLeagueNoMetadataOnlyEmptyMetadata"));
        if (!mayRebuild || league.GetLeagueModel is not { CycleId: not SetCurrentLeagueCommand.None, TournamentId.Length: > 0 } record)
            return null;

        LeagueLog.Add($"AL4-{record.CycleId}-");
        return EntryOf(record);
    }

    private static LeagueEntry EntryOf(LeagueModel record) =>
        new() { CycleId = record.CycleId, Division = record.Division, TournamentId = record.TournamentId };

    private static async Task<bool> IsLost(LeagueModel record) => record.TournamentId is { } tournament
        ? await League.Call("leaderboard_leaderboardExists", new() { ["Id"] = tournament }) == NotFound
        : record is { Division: 0, CycleId: SetCurrentLeagueCommand.None };
}
