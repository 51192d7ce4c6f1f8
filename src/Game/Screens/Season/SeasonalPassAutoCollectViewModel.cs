using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

public sealed class SeasonalPassAutoCollectViewModel : KeptRewardsViewModel
{
    public SeasonalPassAutoCollectViewModel()
    {
        var season = S.PlayerModel.SeasonalPassModel.Season;
        Title = Texts.Get("Popup.SeasonalPassAutoCollect.Title{Season}", season);
        Message = Texts.Get("Popup.SeasonalPassAutoCollect.Info{Season}", season);
        Waiting = [.. new SeasonalPassTrackViewModel().Waiting];

        // Boosts have ended with their season.
        var rewards = new RewardListModel();
        foreach (var stamp in Waiting.Where(stamp => !stamp.NeedsChoice && !stamp.Text.StartsWith("Boost", StringComparison.Ordinal)))
            rewards.AddReward(new RewardItemModel(stamp.Text), combineSameRewards: true);
        RewardItemViewModels = rewards.CreateSummaryViewModels();
    }

    public IReadOnlyList<PassStampViewModel> Waiting { get; }
}
