namespace Drovane.Model.LiveOps;

/// <summary>What the lines of milestones cost: the first nothing, the second real money.</summary>
public static class LiveEventRewardTiersPrice
{
    public const int RewardTiersCount = 2;

    public static decimal GetPrice(LiveEventModel? liveEventModel, int tier) => GetSale(liveEventModel, tier)?.Price ?? 0;

    public static string? GetStoreProductId(LiveEventModel? liveEventModel, int tier) => GetSale(liveEventModel, tier)?.Iap;

    private static LiveEventRewardIapData? GetSale(LiveEventModel? liveEventModel, int tier) =>
        tier == 0 ? null : liveEventModel?.LiveEventModelDetails?.GetFirstEffectiveDetailData<LiveEventRewardIapData>(null);
}
