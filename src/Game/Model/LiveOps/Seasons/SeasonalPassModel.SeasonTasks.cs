using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// The tasks of the season open one by one from a list, or some at a time from four pools.
public sealed partial class SeasonalPassModel
{
    [JsonIgnore] public int NumberSeasonTasks => S.GameData.GetConfig("SeasonalPass.NumberSeasonTasks", 4);

    [JsonIgnore] public int SeasonTasksBatchNumber => S.GameData.GetConfig("SeasonalPass.SeasonTasksBatchNumber", 4);

    [JsonIgnore] public int SeasonTasksFirstUnlockNumber => S.GameData.GetConfig("SeasonalPass.SeasonTasks.FirstUnlockNumber", 4);

    [JsonIgnore] public string SeasonTasksUnlockTime => S.GameData.GetConfig("SeasonalPass.SeasonTasks.SeasonTasksUnlockTime", "1d");

    private bool IsTaskList => GetSeasonTasksNumber() > 0;

    private bool HasLockedTasks =>
        IsTaskList ? SeasonTasks.Count < GetSeasonTasksNumber() : CurrentSeasonTaskBatch < SeasonTasksBatchNumber;

    private string SeasonTaskInterval => IsTaskList ? SeasonTasksUnlockTime : SeasonalPassData!.SeasonTasksDurationBeforeNextBatch;

    /// <summary>0 when the tasks come from the pools.</summary>
    public int GetSeasonTasksNumber() => SeasonalPassData?.SeasonTasksList.TakeWhile(id => !string.IsNullOrEmpty(id)).Count() ?? 0;

    public bool CanStartNewSeasonTasks() =>
        SeasonalPassData is not null && HasLockedTasks && GetSeasonTaskTimeLeftBeforeNextBatch() == 0 && GetTimeLeft() > 0;

    /// <summary>After a clock that was ahead, the interval under way may lie in the future. It is waited for all the same.</summary>
    public long GetSeasonTaskTimeLeftBeforeNextBatch() => SeasonalPassData is null || SeasonTaskStartTime == 0 || !HasLockedTasks
        ? 0
        : Math.Max(0, SeasonTaskStartTime + ModelTimeHelpers.GetDurationInMilliseconds(SeasonTaskInterval) - ModelTimeHelpers.GetTimeNow());

    /// <summary>Opens what became due since the last time, however long ago that was.</summary>
    public void UpdateSeasonTasks()
    {
        var most = IsTaskList ? GetSeasonTasksNumber() : SeasonTasksBatchNumber;
        for (var i = 0; i < most && CanStartNewSeasonTasks(); i++)
            InitSeasonTasks();
    }

    public void InitSeasonTasks()
    {
        if (SeasonalPassData is not { } row || !HasLockedTasks)
            return;

        var isFirst = IsTaskList ? SeasonTasks.Count == 0 : CurrentSeasonTaskBatch == 0;
        if (isFirst)
            BeginSeasonTasks(row);
        else
            SeasonTaskStartTime += ModelTimeHelpers.GetDurationInMilliseconds(SeasonTaskInterval);

        var count = IsTaskList ? (isFirst ? SeasonTasksFirstUnlockNumber : 1) : isFirst ? NumberSeasonTasks : row.SeasonTasksToUnlock;
        for (var i = 0; i < count && GetNextTask(row) is { } task; i++)
            UnlockTask(task);
        if (!IsTaskList)
            CurrentSeasonTaskBatch = NumberSeasonTasks == 0 ? 0 : SeasonTasks.Count / NumberSeasonTasks;
        S.PlayerModel.NewItemsModel.Add(NewItemsType, SeasonTask);
    }

    private void BeginSeasonTasks(SeasonalPassData row)
    {
        S.PlayerModel.AchievementManagerModel.ResetAchievementOfType(SeasonTaskType);
        SeasonTasks.Clear();
        SeasonTaskStartTime = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(row.StartTime);
        if (IsTaskList)
            return;

        var random = CreateRandom(SeasonTaskStartTime);
        List<string>[] pools = [row.SeasonTasks1, row.SeasonTasks2, row.SeasonTasks3, row.SeasonTasks4];
        SeasonTasksLocked = [.. pools.Take(SeasonTasksBatchNumber).SelectMany(pool => Draw(pool, random, NumberSeasonTasks))];
    }

    private string? GetNextTask(SeasonalPassData row) => IsTaskList
        ? SeasonTasks.Count < GetSeasonTasksNumber() ? row.SeasonTasksList[SeasonTasks.Count] : null
        : SeasonTasksLocked.FirstOrDefault();

    private void UnlockTask(string task)
    {
        SeasonTasksLocked.Remove(task);
        SeasonTasks.Add(task);
        var achievements = S.PlayerModel.AchievementManagerModel;
        if (achievements.GetAchievementData(task) is { RecordStartValue: false } row)
            Achievements.AchievementManagerModel.ResetAchievementCounters(row);
        achievements.StartManualAchievement(task);
    }
}
