using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>The page of tasks. It brings in the new ones when their time has come.</summary>
public sealed class SeasonalPassTaskListView : ViewBase<SeasonalPassTaskListViewModel>
{
    public void OnTaskTimeEnded()
    {
        var pass = S.PlayerModel.SeasonalPassModel;
        var isNewDay = pass.CanStartNewDailyTasks();
        if (isNewDay || pass.CanStartNewSeasonTasks())
            S.ModelCommandManager.Execute(new SeasonalPassStartNewTasksCommand());
        if (isNewDay)
            ResetState("NewDailyTasks");
    }
}
