using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>A reward for playing often, and the piece of track that leads to it.</summary>
/// <param name="previous">The milestone before it.</param>
/// <param name="color1">Of the rays behind a reward that waits.</param>
/// <param name="color2">Of the glow behind them.</param>
public sealed class MiniGameEventMilestoneItemViewModel(MiniGameEventModel model, MiniGameEventMilestoneRewardData row,
    MiniGameEventMilestoneRewardData? previous, Color color1, Color color2) : ViewModelBase
{
    private readonly int _previousTarget = previous?.Target ?? 0;

    public MiniGameEventModel MiniGameEventModel => model;

    public MiniGameEventMilestoneRewardData RewardData => row;

    public RewardItemViewModel RewardItemViewModel { get; } = RewardItemViewModelFactory
        .CreateSummaryViewModel(new RewardItemModel(row.Reward));

    public int Target => row.Target;

    public Color Color1 => color1;

    public Color Color2 => color2;

    public bool Collected => model.MilestonesModel.IsRewardClaimed(row.Target);

    public bool Locked => model.MilestonesModel.Progress < row.Target;

    public bool CanCollect => !Locked && !Collected;

    public float Progress => row.Target == _previousTarget ? 0f
        : Math.Clamp((float)(model.MilestonesModel.Progress - _previousTarget) / (row.Target - _previousTarget), 0f, 1f);

    public string StepPalette => Locked ? "quietRibbon" : "gold";

    public void OnClickCollect()
    {
        if (CanCollect)
            CollectAsync().WrapErrors();
    }

    private async Task CollectAsync()
    {
        var kind = model.MiniGameEventData is { GamifiedGacha: true }
            ? MiniGameEventModelType.GamifiedGacha
            : MiniGameEventModelType.MiniGame;
        if (S.ModelCommandManager.Execute(new CollectMiniGameMilestoneCommand(kind, row.Target)) != ModelCommandErrorType.Ok)
            return;

        MiniGameEventFeatureEngagement.MilestoneUse(model, row.Target);
        if (OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject() is { } rewards)
            await rewards.WaitForPopupToCloseAsync();
        S.ViewManager.Get<MiniGameEventView>()?.ScrollToNextMilestone(instant: false);
    }
}
