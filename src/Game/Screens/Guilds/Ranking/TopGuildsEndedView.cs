using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

/// <summary>The guild's final rank. However it is closed, the reward is given.</summary>
public sealed class TopGuildsEndedView : ViewBase<TopGuildsEndedViewModel>
{
    public override void OnClose()
    {
        var result = Context!;
        base.OnClose();
        if (S.ModelCommandManager.Execute(new CollectTopGuildsRewardCommand(result.RewardId, result.Rank,
            result.CycleEnd)) == ModelCommandErrorType.Ok
            && result.RewardId is not null)
            OpenRewardsViewHelper.ShowRewards(currenciesStartTransform: MainButton);
    }
}

public sealed class TopGuildsEndedViewModel(TopGuildLeaderboardData? entry, long cycleEnd) : ViewModelBase
{
    public long CycleEnd => cycleEnd;
    public int Rank => entry?.Rank ?? 0;
    public bool RankingLoaded => Rank > 0;
    public string Result => $"{Texts.Get("Generic.Score")} {(entry?.Score ?? 0).FormatN0()}";
    public string? RewardId => S.PlayerModel.TopGuildsModel.GetRewardForRank(Rank);
    public List<RewardItemViewModel> RewardItemViewModels => Preview(Rank);
    public bool RankingLoadedAndNoReward => RankingLoaded && RewardId is null;
    public string CloseText => Texts.Get(RewardId is null ? "Button.Ok" : "Button.Claim");
    public int MinimumRankToGetReward => S.PlayerModel.TopGuildsModel.GetRewardsAsArray()?.Length ?? 0;
    public GuildEmblemViewModel Emblem { get; } = new(GuildHelpers.Own?.Emblem);

    public void OnRetryLoadingRanking() => ReloadAsync().WrapErrors();

    public void OnClickShowResults() => TopGuildsRankingView.OpenNow(cycleEnd).WrapErrors();

    internal static List<RewardItemViewModel> Preview(int rank) => S.PlayerModel.TopGuildsModel.GetRewardForRank(rank) is { } box
        ? S.PlayerModel.GachaModel.GetGachaRewards(box.Trim(), GenerationType.Visualization).CreateSummaryViewModels()
        : [];

    private async Task ReloadAsync()
    {
        entry = await GuildHelpers.BehindLoadingAsync(() => GuildHelpers.Service.GetTopGuildsGuildInfo(cycleEnd));
        View?.UpdateBindings();
    }
}
