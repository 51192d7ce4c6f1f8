/*
 * Runs the daily tasks of the pass. UpdateDailyTasks starts a new day once the old one is over and
 * nothing waits: InitDailyTasks stores the old day in PastDays, then draws tasks or takes up known
 * ones. DailyTaskStartTime is the key of the stored day, the seed of the draw and the start of the
 * countdown.
 */
using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// Tasks are drawn from the date, so that every device of a player draws the same.
public sealed partial class SeasonalPassModel
{
    private const string DailyTaskType = "PassDaily";
    private const string SeasonTaskType = "PassSeason";
    private const int ShuffleKeys = 1000;

    [JsonIgnore] public int NumberDailyTasks => S.GameData.GetConfig("SeasonalPass.NumberDailyTasks", 4);

    /// <summary>The last of the daily tasks count only for those who paid.</summary>
    [JsonIgnore] public int NumberDailyTasksExclusive => S.GameData.GetConfig("SeasonalPass.NumberDailyTasksExclusive", 1);

    [JsonIgnore] public string DailyTasksDuration => S.GameData.GetConfig("SeasonalPass.DailyTasksDuration", "1d");

    public void UpdateDailyTasks()
    {
        if (CanStartNewDailyTasks())
            InitDailyTasks();
    }

    /// <summary>The day is over, and nothing done in it waits to be collected.</summary>
    public bool CanStartNewDailyTasks() => GetDailyTaskTimeLeft() == 0 && GetTimeLeft() > 0
        && !Enumerable.Range(0, DailyTasks.Count).Any(IsDailyTaskCompletedAndCanBeCollected);

    /// <summary>
    /// 0 also when no day was started yet, which lets CanStartNewDailyTasks begin one.
    /// </summary>
    public long GetDailyTaskTimeLeft() => SeasonalPassData is null || DailyTaskStartTime == 0
        ? 0
        : ModelTimeHelpers.TimeLeftInRange(DailyTaskStartTime, DailyTasksDuration);

    public void InitDailyTasks()
    {
        if (SeasonalPassData is not { } row)
            return;

        // Has to come before the new start time and the reset below, as it needs the old key and
        // the old marks.
        var achievements = S.PlayerModel.AchievementManagerModel;
        if (achievements.GetCollectedOfType(DailyTaskType) is { Count: > 0 } collected)
            PastDays.Keep(DailyTaskType, $"{DailyTaskStartTime}", new DailyTasksProgress([.. DailyTasks], collected));

        var length = ModelTimeHelpers.GetDurationInMilliseconds(DailyTasksDuration);
        // Days count from the season's start: 2.5 days in, two are over, and the third began at
        // StartTime plus two days. 0 means that no day can run.
        DailyTaskStartTime = length <= 0 || !IsUnderWay(row) ? 0
            : ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(row.StartTime)
                + ModelTimeHelpers.GetIntervalsPassed(row.StartTime, DailyTasksDuration) * length;
        if (DailyTaskStartTime == 0)
            return;

        // A clock set back can lead to a day that was kept. Its tasks and collected marks then
        // come back instead of a new draw.
        var known = PastDays.Resume(DailyTaskType, $"{DailyTaskStartTime}");
        achievements.ResetAchievementOfType(DailyTaskType);
        DailyTasks = known?.Tasks ?? Draw(row.DailyTasks, CreateRandom(DailyTaskStartTime), NumberDailyTasks);
        DailyTasks.ForEach(achievements.StartManualAchievement);
        achievements.MarkCollected(known?.Collected ?? []);
        S.PlayerModel.NewItemsModel.Add(NewItemsType, DailyTask);
    }

    /// <summary>Puts another task in the place of one. Keeps it when there is no other.</summary>
    public void RerollDailyTask(int taskIndex)
    {
        if (SeasonalPassData is not { } row || taskIndex < 0 || taskIndex >= DailyTasks.Count)
            return;

        // Twice the usual number: with 4 different tasks under way, at least 4 of 8 different
        // candidates are new.
        var candidates = Draw(row.DailyTasks, CreateRandom(ModelTimeHelpers.GetTimeNow()), 2 * NumberDailyTasks);
        if (candidates.Find(id => !DailyTasks.Contains(id)) is not { } task)
            return;

        DailyTasks[taskIndex] = task;
        S.PlayerModel.AchievementManagerModel.ResetAchievement(task);
        S.PlayerModel.AchievementManagerModel.StartManualAchievement(task);
    }

    /// <summary>
    /// With 4 tasks and 1 exclusive, indexes 0 to 2 are open to everybody and 3 needs Paid.
    /// </summary>
    public bool IsDailyTaskCompletedAndCanBeCollected(int index) => index >= 0 && index < DailyTasks.Count
        && S.PlayerModel.AchievementManagerModel.IsAchievementCompleted(DailyTasks[index])
        && (Paid || index < NumberDailyTasks - NumberDailyTasksExclusive);

    public int GetTasksNumberToCollect() => Enumerable.Range(0, DailyTasks.Count).Count(IsDailyTaskCompletedAndCanBeCollected)
        + SeasonTasks.Count(S.PlayerModel.AchievementManagerModel.IsAchievementCompleted);

    public bool HasCollectedAllTasks() => GetTasksNumberToCollect() == 0;

    private static SeededRandom CreateRandom(long time) => new((uint)time ^ (uint)(time >> 32));

    private static List<string> Draw(List<string> tasks, SeededRandom random, int count)
    {
        // One key for each task in list order, so a changed list changes the draw. Equal keys keep
        // the list's order, as OrderBy is stable.
        var keys = tasks.ConvertAll(_ => random.Next(ShuffleKeys));
        return [.. Enumerable.Range(0, tasks.Count).OrderBy(index => keys[index]).Take(count).Select(index => tasks[index])];
    }
}
