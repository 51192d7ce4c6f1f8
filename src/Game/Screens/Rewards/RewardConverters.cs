using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

public static class RewardConverters
{
    /// <summary>For the items of a list.</summary>
    [Converter] public static List<RewardItemViewModel> GetRewardCells(RewardListModel? rewards) => rewards.CreateSummaryViewModels();
}
