using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>Pays for the tokens beyond the last tier.</summary>
public sealed class SeasonalPassBonusRewardView : ViewBase<SeasonalPassBonusRewardViewModel>
{
    public void OnClickCollect() => Close();

    /// <summary>Every way out collects: the next season waits for it.</summary>
    public override void Close(bool closedWithCloseButton)
    {
        if (IsClosing)
            return;

        base.Close(closedWithCloseButton);
        if (S.PlayerModel.SeasonalPassModel.BonusRewardCanCollect
            && S.ModelCommandManager.Execute(new SeasonalPassCollectBonusRewardCommand()) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewards(showRewardsView: false, MainButton);
    }
}

public sealed class SeasonalPassBonusRewardViewModel : ViewModelBase
{
    public IReadOnlyList<RewardItemViewModel> RewardItemViewModels { get; } =
        GachaModel.GetGachaRewardFromCurrency(Pass.BonusRewardCurrency, Pass.BonusRewardAmount).CreateSummaryViewModels();

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;
}
