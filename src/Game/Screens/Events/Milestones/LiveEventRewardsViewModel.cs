using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.Screens.Events;

/// <summary>The milestones of an event: a free line of rewards and, in some, a second one to be bought.</summary>
public sealed class LiveEventRewardsViewModel : ViewModelBase
{
    internal const string AnalyticsSource = "live_event_rewards_view";

    public LiveEventRewardsViewModel(LiveEventModel liveEventModel)
    {
        LiveEventModel = liveEventModel;
        Event = new LiveEventItemViewModel(liveEventModel.LiveEventData!);
        var rows = liveEventModel.LiveEventModelDetails?.Details.OfType<LiveEventRewardData>().ToList() ?? [];
        var isTimed = Event.LiveEventData.LeaderboardOption == LiveEventModel.LeaderboardOptionReachEndTime;
        HasTier1 = rows is [{ RewardGachaTier1: not "" }, ..];
        ItemViewModels = [.. rows.TakeWhile((row, i) => isTimed || i == 0 || row.Target >= rows[i - 1].Target)
            .Select(row => new LiveEventRewardsItemViewModel(liveEventModel, row, HasTier1))];
        BetterValue = TextHelpers.FormatBetterValue(
            LiveEventModelDetails.GetDetailsData(liveEventModel.Id)
                .Find(static row => row.Type == LiveEventModelDetails.DetailRewardIap)?.Detail3);
    }

    public LiveEventModel LiveEventModel { get; }

    public LiveEventItemViewModel Event { get; }

    public List<LiveEventRewardsItemViewModel> ItemViewModels { get; }

    public bool HasTier1 { get; }

    public bool HasPaidTier1 => LiveEventModel.LiveEventModelDetails?.HasPaid(1) == true;

    public bool SellsTier1 => HasTier1 && !HasPaidTier1;

    public string? BetterValue { get; }

    public bool IsBetterValue => SellsTier1 && !string.IsNullOrEmpty(BetterValue);

    public string? StoreProductId => LiveEventRewardTiersPrice.GetStoreProductId(LiveEventModel, 1);

    public string TierProductId => $"live_event_reward_tier1/{LiveEventModel.Id}";

    public bool CanCollect => ItemViewModels.Exists(static step => step.CanCollect);

    /// <summary>The first step that is not reached; when all are, the last.</summary>
    public LiveEventRewardsItemViewModel? Next => ItemViewModels.Find(static step => !step.IsCompleted) ?? ItemViewModels.LastOrDefault();

    /// <summary>The first step that still wants something of the player; -1 for none.</summary>
    public int NextUnclaimedIndex => ItemViewModels.FindIndex(static step => !step.IsCompleted || step.CanCollect);

    public void CollectNext()
    {
        if (ItemViewModels.Find(static one => one.CanCollect) is { } step)
            step.OnClick(step.CanCollectTier0 ? 0 : 1);
    }

    public void OnBuySuccess()
    {
        FeatureEngagement.Use(AnalyticsSource, FeatureEngagement.Category.Offer, TierProductId, CurrencyType.Iap);
        Scope.RefreshAll();
    }
}
