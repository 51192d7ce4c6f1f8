using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using static Drovane.Foundation.TimeHelpers;
using static Drovane.Model.LiveOps.LiveEventModel;

namespace Drovane.Social;

/// <summary>The league of an event with a leaderboard. Whatever it counts, the higher score is the better.</summary>
public sealed class DrovaneLiveEventLeague(string id) : LiveEventLeague(id)
{
    public const string DarkTowerId = "DarkTower";
    public const long GauntletScoreOffset = 10_000_000;

    private const long RoomScore = 1_000_000;

    public override string LeagueName => DrovaneLiveEventConverters.FinalizeEventName(Row, base.LeagueName);

    private LiveEventData Row => LiveEventData ?? new LiveEventData { Id = Id };

    private bool CountsTime => Row.Leaderboard is LeaderboardTypeTime or LeaderboardTypeTimeProgress;

    /// <summary>The sooner the last boss falls, the more.</summary>
    public static long GetGauntletScore(long milliseconds) => GauntletScoreOffset - Math.Clamp(milliseconds, 1, GauntletScoreOffset - 1);

    /// <summary>More rooms first, then less time.</summary>
    public static long GetTimeProgressScore(int roomNumber, long milliseconds) =>
        roomNumber * RoomScore - Math.Min(milliseconds, RoomScore);

    public override int GetPlayerPower() => S.PlayerModel.Power;

    public override long GetPlayerScoreForCoreGameRun()
    {
        if (S.PlayerModel.CoreGameModel is not { } run)
            return 0;
        if (GauntletHelpers.IsGauntletEvent(Row))
            return GauntletHelpers.WasBossDefeated(run) ? GetGauntletScore(run.GauntletRunModel!.BossClearTimeMs) : 0;

        return Row.Leaderboard switch
        {
            LeaderboardTypeTime => Math.Min(run.TimeInRun, int.MaxValue),
            LeaderboardTypeTimeProgress => GetTimeProgressScore(run.CurrentRoomNumber, run.TimeInRun),
            LeaderboardTypeCollectable => run.RoomToRoomState.CollectablesReceived,
            LeaderboardTypeEnemiesKilled => run.EnemiesKilled,
            LeaderboardTypeDamageDealt => run.DamageCountdownEventModel?.DamageDealt ?? 0,
            _ => run.CurrentRoomNumber - 1,
        };
    }

    public override long GetPlayerTotalScore() => Row switch
    {
        { Leaderboard: LeaderboardTypeMeta } => LiveEventModel?.Score ?? 0,
        { BestHeroesNumber: 0 } => GetPlayerScoreForCoreGameRun(),
        _ => LiveEventModel?.BestCharactersScore?.Values.Sum() ?? 0,
    };

    public override string GetFormattedScore(long score, bool totalScore) => Row switch
    {
        _ when GauntletHelpers.IsGauntletEvent(Row) => AsTime(FormatTimeWatchWithMilliseconds(score < 1 ? 0 : GauntletScoreOffset - score)),
        { LeaderboardOption: LeaderboardOptionReachEndTime, Category: CategorySpeedRun } =>
            AsTime(FormatTimeWatchWithMilliseconds(GetTimeInMilliSecondsInTimeProgress(score))),
        { LeaderboardOption: LeaderboardOptionReachEndTime } => AsTime(FormatTimeWatch(GetTimeInMilliSecondsInTimeProgress(score))),
        { Leaderboard: LeaderboardTypeDamageDealt } =>
            Texts.Get("Leaderboard.Score.DamageDealt{Damage}", LiveEventHelpers.FormatDamageValue(score, 0, 2)),
        { BestHeroesNumber: not 0 } when totalScore => AsScore(CountsTime ? FormatTimeWatch(score) : score.FormatN0()),
        { Leaderboard: LeaderboardTypeTimeProgress } => Texts.Get("Popup.League.LiveEvent.RoomTime{room}{time}",
            GetRoomNumberInTimeProgress(score), FormatTimeWatch(GetTimeInMilliSecondsInTimeProgress(score))),
        { Leaderboard: LeaderboardTypeTime } => Texts.Get("Popup.League.LiveEvent.Time{time}", FormatTimeWatch(score)),
        { Leaderboard: LeaderboardTypeCollectable or LeaderboardTypeEnemiesKilled or LeaderboardTypeMeta } => AsScore(score.FormatN0()),
        _ => Texts.Get("Popup.League.LiveEvent.RoomScore{room}", score.FormatN0()),
    };

    public override IEnumerable<long> GetResidentLadder() => ResidentLadders.OfEvent(Row);

    public override bool CanOpenEndOfCyclePopups(string viewName, string? currentTab) => base.CanOpenEndOfCyclePopups(viewName, currentTab)
        || (Id == DarkTowerId && WorldId == ElementalTowersModel.DarkCastleWorldId
        && (viewName, currentTab) is (ModesView, "ElementalTowers"));

    private static string AsTime(string time) => Texts.Get("Leaderboard.Score.Time{Time}", time);

    private static string AsScore(string score) => $"{Texts.Get("Generic.Score")} {score}";
}
