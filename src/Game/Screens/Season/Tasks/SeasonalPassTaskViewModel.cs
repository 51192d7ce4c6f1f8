using Drovane.Data;
using Drovane.Model.Achievements;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

public enum SeasonalPassTaskType
{
    Daily = 0,
    Season = 1,
}

/// <summary>One task of the day or the season.</summary>
public sealed class SeasonalPassTaskViewModel : ViewModelBase
{
    private AchievementData? _row;

    public SeasonalPassTaskViewModel(SeasonalPassTaskType taskType, string taskId, bool isLocked = false, int taskIndex = -1)
    {
        TaskType = taskType;
        IsLocked = isLocked;
        TaskIndex = taskIndex;
        Init(taskId);
    }

    public SeasonalPassTaskType TaskType { get; }

    public string TaskId { get; private set; } = "";

    /// <summary>Its place among the daily tasks; -1 for a task of the season.</summary>
    public int TaskIndex { get; }

    public bool IsLocked { get; }

    public string Name { get; private set; } = "";

    public IReadOnlyList<RewardItemViewModel> Rewards { get; private set; } = [];

    public string Icon => IsLocked ? "Glyphs/Lock" : _row?.BlackBoard switch
    {
        "KillEnemy" or "KillGround" => "Glyphs/Skull",
        "KillFlying" => "Glyphs/Wing",
        "KillBoss" => "Glyphs/Crown",
        "GetPerk" => "Glyphs/Lever",
        "TalkAngel" => "Glyphs/Soup",
        "ClearRoomsNoDamage2" => "Glyphs/Shield",
        "BpSpendEnergy" => "Glyphs/Bolt",
        "PlayRun" => "Glyphs/Boot",
        _ => "Glyphs/Target",
    };

    public bool IsSPExclusive => TaskType == SeasonalPassTaskType.Daily
        && TaskIndex >= Pass.NumberDailyTasks - Pass.NumberDailyTasksExclusive;

    public int TargetValue => _row is null || IsYesOrNo ? 1 : _row.Value;

    public int CurrentValue => _row is null || IsLocked ? 0
        : CanCollect || IsCollected ? TargetValue
        : IsYesOrNo ? (Achievements.GetProgress(_row) <= _row.Value ? 1 : 0)
        : Math.Min(Achievements.GetProgress(_row), TargetValue);

    public float Progress => TargetValue > 0 ? Math.Clamp((float)CurrentValue / TargetValue, 0f, 1f) : 0f;

    public string ProgressText => $"{CurrentValue} / {TargetValue}";

    public bool IsCollected => !IsLocked && Achievements.IsAchievementCollected(TaskId);

    public bool CanCollect => !IsLocked && Achievements.IsAchievementCompleted(TaskId);

    public bool IsFaded => IsCollected || IsLocked;

    public bool ShowButtonSPExclusive => IsSPExclusive && !Pass.Paid;

    public bool ShowCollectButton => CanCollect && !ShowButtonSPExclusive;

    public bool ShowRerollButton =>
        TaskType == SeasonalPassTaskType.Daily && !IsCollected && !CanCollect && !ShowButtonSPExclusive && !Pass.IsSeasonFinished();

    public string Palette => ShowCollectButton ? "stripGold" : "";

    private bool IsYesOrNo => _row?.Comparison == "<=";

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    private static AchievementManagerModel Achievements => S.PlayerModel.AchievementManagerModel;

    public void OnClickCollect()
    {
        if (ShowButtonSPExclusive)
            SeasonPassConfirmPurchaseView.Open();
        else if (S.ModelCommandManager.Execute(new CollectAchievementCommand(TaskId,
            storeInLastGachaResult: true)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showRewardsView: false);
    }

    /// <summary>The day may have ended during the ad: then the task is gone already.</summary>
    public void Reroll()
    {
        if (!ShowRerollButton || Pass.DailyTasks.ElementAtOrDefault(TaskIndex) != TaskId)
            return;

        S.ModelCommandManager.Execute(new SeasonalPassTaskRerollCommand(TaskIndex), updateUiBinders: false);
        Init(Pass.DailyTasks[TaskIndex]);
        UiBinder.UpdateAllBinders();
    }

    private void Init(string taskId)
    {
        TaskId = taskId;
        _row = Achievements.GetAchievementData(taskId);
        if (_row is null)
            S.Log.Error($"SeasonalPassTaskViewModel: cannot find achievement with id '{taskId}'");

        Name = _row?.NameWithExtraData() ?? "";
        Rewards = _row is { GachaBox: not "" } ? S.PlayerModel.GachaModel.GetGachaRewards(_row.GachaBox).CreateSummaryViewModels() : [];
    }
}
