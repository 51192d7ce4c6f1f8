using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using static Drovane.Model.LiveOps.LiveEventModel;

namespace Drovane.Social;

/// <summary>
/// The scores among which the server picks for the hotel's staff, from a poor one to a very good one. They follow from the game data
/// alone, so all players name the same, and each is one that a run could really end with.
/// </summary>
public static class ResidentLadders
{
    private const int Rungs = 193;
    private const long Minute = 60_000;

    // The best of the staff just pass an event's last milestone.
    private const double BeyondLastMilestone = 1.15;

    public static IEnumerable<long> OfTower()
    {
        var rooms = Math.Max(2, S.GameData.GetRoomNumber(PlayerModel.TowerModeWorldId));
        var floors = Math.Clamp(LiveEventHelpers.GetEndlessTowerDifficultyDataCount(), 1,
            S.GameData.GetConfig("League.Staff.TowerFloors", 40));
        return Climb(share =>
        {
            var cleared = Math.Max(1, (int)(share * (floors * rooms - 1)));
            var room = Math.Max(1, cleared % rooms);
            return EoCLeague.ComputeCompositeScore(EoCLeague.GetTowerScore(cleared / rooms, room),
                room * (24_000 + cleared * 7919 % 14_000));
        });
    }

    public static IEnumerable<long> OfArena() => UpTo(S.GameData.GetConfig("League.Staff.ArenaPoints", 70));

    public static IEnumerable<long> OfEvent(LiveEventData row)
    {
        var rooms = Math.Max(2, S.GameData.GetRoomNumber(row.WorldId));
        var heroes = Math.Max(1, row.BestHeroesNumber);
        var milestones = LiveEventModelDetails.GetDetailsData(row.Id).Where(detail => detail.Type == "Reward")
            .Select(detail => long.Parse(detail.Detail, System.Globalization.CultureInfo.InvariantCulture)).ToList();
        return row switch
        {
            _ when GauntletHelpers.IsGauntletEvent(row) =>
                Climb(share => DrovaneLiveEventLeague.GetGauntletScore(Between(4 * Minute, Minute / 2, share))),
            { LeaderboardOption: LeaderboardOptionReachEndTime } =>
                OfRace(rooms, milestones.Count > 0 ? milestones.Min() * 1000 : rooms * 12_000L),
            { Leaderboard: LeaderboardTypeTimeProgress } => Climb(share =>
                heroes * DrovaneLiveEventLeague.GetTimeProgressScore(1 + (int)(share * (rooms - 1)),
                    Between(Minute / 2, rooms * 20_000L, share))),
            { Leaderboard: LeaderboardTypeTime } => UpTo(Best(5 * Minute)),
            { Leaderboard: LeaderboardTypeDamageDealt } => UpTo(Best(500_000)),
            { Leaderboard: LeaderboardTypeCollectable or LeaderboardTypeEnemiesKilled or LeaderboardTypeMeta } => UpTo(Best(rooms * 12L)),
            _ => UpTo(row.Endless ? Best(60) : heroes * (rooms - 1)),
        };

        long Best(long forOneHero) => milestones.Count > 0 ? (long)(milestones.Max() * BeyondLastMilestone) : heroes * forOneHero;
    }

    private static IEnumerable<long> OfRace(int rooms, long fastTime) =>
        Climb(share => DrovaneLiveEventLeague.GetTimeProgressScore(rooms, Math.Min(999_000, Between(fastTime * 3, fastTime, share))));

    private static IEnumerable<long> UpTo(long best) => Climb(share => Between(1, best, share));

    private static long Between(long from, long to, double share) => from + (long)((to - from) * share);

    private static IEnumerable<long> Climb(Func<double, long> scoreAt) =>
        Enumerable.Range(1, Rungs).Select(rung => scoreAt((double)rung / Rungs)).Order();
}
