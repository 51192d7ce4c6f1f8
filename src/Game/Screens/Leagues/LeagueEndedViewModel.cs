using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>How a cycle has ended for the player.</summary>
public sealed class LeagueEndedViewModel : ViewModelBase
{
    public LeagueEndedViewModel(League league, bool rankingLoaded)
    {
        League = league;
        TitleText = LeagueConverters.GetLeagueEndedTitle(league);
        ScoreTitleText = Texts.Find($"Popup.LeagueEnded.{league.Id}.ScoreTitle") ?? Texts.Get("Popup.LeagueEnded.ScoreTitle");
        if (rankingLoaded)
            OnRankingLoaded();
    }

    public League League { get; }

    public string TitleText { get; }

    public string ScoreTitleText { get; }

    public bool RankingLoaded { get; private set; }

    public int Rank { get; private set; }

    public string Result { get; private set; } = "";

    /// <summary>The chest's picture, where the reward is shown as one.</summary>
    public string? RewardId { get; private set; }

    public List<RewardItemViewModel> RewardItemViewModels { get; private set; } = [];

    public int MinimumRankToGetReward { get; private set; }

    public bool HasReward => RewardId is not null || RewardItemViewModels.Count > 0;

    public bool RankingLoadedAndReward => RankingLoaded && HasReward;

    public bool RankingLoadedAndNoReward => RankingLoaded && !HasReward;

    public string ButtonTextId => HasReward ? "Button.Claim" : "League.GoOn";

    public void OnRankingLoaded()
    {
        RankingLoaded = true;
        Rank = League.CurrentPlayerRanking;
        Result = League.GetFormattedScore(League.CurrentPlayerScore, totalScore: true);
        MinimumRankToGetReward = League.RewardsArray?.Length ?? 0;
        var box = League.GetPlayerRewardId();
        RewardId = League.Id == DrovaneLiveEventLeague.DarkTowerId ? S.GameData.GetGachaBoxChestInfo(box).Icon : null;
        RewardItemViewModels = RewardId is null ? LeaguePlayerViewModel.Preview(box).CreateSummaryViewModels() : [];
    }
}
