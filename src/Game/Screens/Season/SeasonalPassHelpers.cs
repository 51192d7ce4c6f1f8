using Drovane.Model.Achievements;

namespace Drovane.Screens.Season;

public static class SeasonalPassHelpers
{
    /// <summary>After the time of year in the middle of it.</summary>
    public static string GetSeasonName()
    {
        if (S.PlayerModel.SeasonalPassModel.SeasonalPassData is not { } season)
            return Texts.Get("Generic.SeasonalPass.Name");

        var middle = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(season.StartTime)
            + ModelTimeHelpers.GetDurationInMilliseconds(season.Duration) / 2;
        return Texts.Get($"Season.Name.{(DateTimeOffset.FromUnixTimeMilliseconds(middle).Month - 1) / 3}");
    }

    /// <summary>
    /// One banner after the other for the tasks just completed, and for what has paid without being asked.
    /// Cancelling lets the one on screen finish.
    /// </summary>
    /// <param name="cancellation">Null to show them all.</param>
    /// <param name="shown">Takes each whose banner has opened.</param>
    public static async Task ShowCompletedTasksAsync(CancellationTokenSource? cancellation = null, List<string>? shown = null)
    {
        var (pass, achievements) = (S.PlayerModel.SeasonalPassModel, S.PlayerModel.AchievementManagerModel);
        var paid = achievements.AchievementsJustCompleted.Where(id => achievements.GetAchievementData(id) is { AutoCollect: true });
        foreach (var id in pass.DailyTasks.Concat(pass.SeasonTasks).Where(achievements.IsAchievementJustCompleted).Concat(paid).ToList())
        {
            if (cancellation is { IsCancellationRequested: true } || S.ReloadManager is { IsReloading: true })
                return;

            if (S.ViewManager.OpenIfNotOpen<TaskCompletedHudView>(new TaskCompletedHudViewModel(id)) is not { } banner)
                continue;

            shown?.Add(id);
            await banner.WaitForPopupToCloseAsync();
        }
    }

    /// <summary>For whatever may complete a task outside a run.</summary>
    public static async Task ShowCompletedTasksAndAchievementHandling(CancellationTokenSource? cancellation = null)
    {
        S.ModelCommandManager.Execute(new UpdateActiveAchievementsCommand());
        if (S.PlayerModel.AchievementManagerModel.AchievementsJustCompleted.Count == 0)
            return;

        await ShowCompletedTasksAsync(cancellation);
        if (S.ReloadManager is not { IsReloading: true })
            S.ModelCommandManager.Execute(new ResetAchievementsJustCompleted());
    }
}
