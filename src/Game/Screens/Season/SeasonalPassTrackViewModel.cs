using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>The tiers of one season.</summary>
public sealed class SeasonalPassTrackViewModel : ViewModelBase
{
    public SeasonalPassTrackViewModel()
    {
        var tiers = S.GameData.SeasonalPassRewards.FindAll(row => row.Season == Pass.Season);
        SeasonalPassTrackPartViewModels = [.. tiers.Select((_, index) => new SeasonalPassTrackPartViewModel(tiers, index))];
        Items = Pass.SeasonalPassData is { BonusRewardAmount: not 0 } season
            ? [.. SeasonalPassTrackPartViewModels, new SeasonalPassBonusPartViewModel(season)]
            : [.. SeasonalPassTrackPartViewModels];
    }

    public IReadOnlyList<SeasonalPassTrackPartViewModel> SeasonalPassTrackPartViewModels { get; }

    /// <summary>The tiers, and the bonus after them.</summary>
    public IReadOnlyList<object> Items { get; }

    public IEnumerable<PassStampViewModel> Waiting =>
        SeasonalPassTrackPartViewModels.SelectMany(tier => tier.Stamps).Where(stamp => stamp.CanCollect);

    public SeasonalPassTrackPartViewModel? NextTier => SeasonalPassTrackPartViewModels.FirstOrDefault(tier => !tier.IsReached);

    /// <summary>The first tier with something to collect, else the one being earned, else the end.</summary>
    public object? CenterOnViewModel =>
        SeasonalPassTrackPartViewModels.FirstOrDefault(tier => tier.CanCollect) ?? NextTier ?? (Items is [.., var last] ? last : null);

    public bool PassPaid => Pass.Paid;

    public bool PassPaidSuper => Pass.PaidSuper;

    public bool HasSuperVersion => Pass.HasSuperVersion;

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    public void OnClickActivate() => SeasonPassConfirmPurchaseView.Open();
}
