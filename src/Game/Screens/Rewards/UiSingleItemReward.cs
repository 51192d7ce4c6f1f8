using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>A reward as tables write it: "Soft:100", or the id of a box, which is shown as its chest.</summary>
public sealed class UiSingleItemReward
{
    public UiSingleItemReward(string? reward) => UpdateReward(reward);

    public string? RewardIcon { get; private set; }

    public RewardItemViewModel? RewardItemViewModel { get; private set; }

    public string? BoxId { get; private set; }

    public void UpdateReward(string? reward)
    {
        var isItem = reward?.Contains(':') == true;
        RewardItemViewModel = isItem ? RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel(reward!)) : null;
        BoxId = isItem || string.IsNullOrEmpty(reward) ? null : reward;
        RewardIcon = BoxId is null ? null : S.GameData.GetGachaBoxChestInfo(BoxId).Icon;
    }
}
