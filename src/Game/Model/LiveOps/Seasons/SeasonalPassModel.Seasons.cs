using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// A season that is over stays until everything earned in it is collected.
public sealed partial class SeasonalPassModel : ICalendarPart
{
    public const string BoostOwner = "Pass";
    public const string NewSeasonNewItemId = "PassNewSeason";
    public const string DailyTask = "DailyTask";
    public const string SeasonTask = "SeasonTask";

    internal const string NewItemsType = "SeasonalPass";

    private const int NoSeason = -1;

    /// <summary>Null between seasons, and until the date is sure.</summary>
    [JsonIgnore] public SeasonalPassData? SeasonalPassData { get; private set; }

    [JsonIgnore] public bool NoActiveSeason => Season == NoSeason;

    [JsonIgnore] public bool IsNewSeason => S.PlayerModel.NewItemsModel.IsNewItem(NewItemsType, NewSeasonNewItemId);

    [JsonIgnore] public bool HasSuperVersion => SeasonalPassData is null or { SuperPrice: not 0 };

    [JsonIgnore] public bool AllPassPurchased => HasSuperVersion ? PaidSuper : Paid;

    private static List<SeasonalPassData> Seasons => S.GameData.SeasonalPass;

    void ICalendarPart.Refresh() => UpdateSeason();

    public void UpdateSeason()
    {
        if (!OnlineState.IsClockConfirmed || !FeatureSwitch.IsUnlocked("SeasonalPass"))
            return;

        SeasonalPassData = GetCurrentSeason();
        if (!NoActiveSeason && IsSeasonFinished() && !(HasCollectedAllTasks() && HasCollectedAllPassRewards()))
            StopSeason();
        if (!NoActiveSeason && SeasonalPassData?.Season != Season)
            RememberSeason();
        if (SeasonalPassData is null)
        {
            Season = NoSeason;
            StopSeason();
        }
        else if (SeasonalPassData.Season != Season)
            BeginSeason(SeasonalPassData.Season);
        else
        {
            if (!IsSeasonFinished())
                GoOn();
            UpdateDailyTasks();
            UpdateSeasonTasks();
        }
    }

    public SeasonalPassData? GetCurrentSeason()
    {
        var own = NoActiveSeason ? null : Seasons.Find(row => row.Season == Season);
        return own is not null && !CanSwitchToNewSeason(own) ? own : Seasons.Find(IsUnderWay);
    }

    public bool CanSwitchToNewSeason() => CanSwitchToNewSeason(SeasonalPassData);

    public bool CanSwitchToNewSeason(SeasonalPassData? row) => NoActiveSeason || ((row is null || IsSeasonFinished(row))
        && HasCollectedAllTasks() && HasCollectedAllPassRewards() && !(BonusRewardCanCollect && BonusRewardAmount > 0));

    public bool IsSeasonFinished() => SeasonalPassData is not { } row || IsSeasonFinished(row);

    public static bool IsSeasonFinished(SeasonalPassData row) => GetTimeLeft(row) == 0;

    public long GetTimeLeft() => SeasonalPassData is { } row ? GetTimeLeft(row) : 0;

    public static long GetTimeLeft(SeasonalPassData row) => ModelTimeHelpers.TimeLeftInRange(row.StartTime, row.Duration);

    /// <summary>Milliseconds; 0 while a season runs, and when none is to come.</summary>
    public static long GetNextSeasonStartTime()
    {
        var next = Seasons.Find(row => IsUnderWay(row) || ModelTimeHelpers.TimeLeftUntill(row.StartTime) > 0);
        return next is null || IsUnderWay(next) ? 0 : ModelTimeHelpers.TimeLeftUntill(next.StartTime);
    }

    private static bool IsUnderWay(SeasonalPassData row) => ModelTimeHelpers.IsCurrentTimeInRange(row.StartTime, row.Duration);

    private static void StopSeason()
    {
        var player = S.PlayerModel;
        player.AchievementManagerModel.PauseAchievementOfType(SeasonTaskType);
        player.AchievementManagerModel.PauseAchievementOfType(DailyTaskType);
        TakeBackBoosts(player);
    }

    // It was stopped by a clock that was ahead.
    private static void GoOn()
    {
        var player = S.PlayerModel;
        player.AchievementManagerModel.ResumeAchievementOfType(SeasonTaskType);
        player.AchievementManagerModel.ResumeAchievementOfType(DailyTaskType);
        if (!player.BoostsModel.Items.Exists(static boost => boost.Owner == BoostOwner))
            BuySeasonalPassCommand.RestoreBoosts(player);
    }

    private static void TakeBackBoosts(PlayerModel player)
    {
        player.BoostsModel.RemoveAllFromOwner(BoostOwner);
        player.ResetSeasonalPass();
    }

    private void RememberSeason() => PastSeasons[Season] = new PastSeasonModel
    {
        Tokens = Tokens,
        Paid = Paid,
        PaidSuper = PaidSuper,
        BonusRewardPaid = BonusRewardPaid,
        NumberTimesSkipped = NumberTimesSkipped,
        ChosenHeroCurrencyType = ChosenHeroCurrencyType,
        FreeRewardsCollected = [.. FreeRewardsCollected],
        PaidRewardsCollected = [.. PaidRewardsCollected],
        PaidSuperRewardsCollected = [.. PaidSuperRewardsCollected],
        TasksCollected = S.PlayerModel.AchievementManagerModel.GetCollectedOfType(SeasonTaskType),
    };

    private void Resume(PastSeasonModel season)
    {
        TokensInventoryItem.Set(season.Tokens);
        Paid = season.Paid;
        PaidSuper = season.PaidSuper;
        BonusRewardPaid = season.BonusRewardPaid;
        NumberTimesSkipped = season.NumberTimesSkipped;
        ChosenHeroCurrencyType = season.ChosenHeroCurrencyType;
        FreeRewardsCollected = season.FreeRewardsCollected;
        PaidRewardsCollected = season.PaidRewardsCollected;
        PaidSuperRewardsCollected = season.PaidSuperRewardsCollected;
    }

    private void BeginSeason(int season)
    {
        var player = S.PlayerModel;
        Season = season;
        TakeBackBoosts(player);
        Resume(PastSeasons.Remove(season, out var past) ? past : new PastSeasonModel());
        BuySeasonalPassCommand.RestoreBoosts(player);
        InitDailyTasks();
        SeasonTasks.Clear();
        (CurrentSeasonTaskBatch, SeasonTaskStartTime) = (0, 0);
        UpdateSeasonTasks();
        player.AchievementManagerModel.MarkCollected(past?.TasksCollected ?? []);
        InitBonusReward();
        player.NewItemsModel.Add(NewItemsType, NewSeasonNewItemId);
    }
}
