namespace Drovane.Data;

public sealed partial class GameData : ILiveOpsGameDataMerger
{
    private bool _isMerged;

    /// <summary>
    /// Adds the rows of the live-ops overlay behind those that are there, so that a lookup still finds the old row of an id.
    /// A document takes one overlay; a second would double its rows.
    /// </summary>
    public void MergeLiveOpsGameData(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return;

        if (!_isMerged && GameDataJson.Read<LiveOpsGameData>(json) is { } overlay)
            Add(overlay);
        // With each start anew: a game that runs for days would miss the times that begin meanwhile.
        if (_isMerged)
            ApplyShopItemTimes();
    }

    private void Add(LiveOpsGameData overlay)
    {
        Log.Info("Merging liveops game data");
        _isMerged = true;
        LeagueCycles.AddRange(overlay.LeagueCycles);
        LiveEvents.AddRange(overlay.LiveEvents);
        LiveEventDetails.AddRange(overlay.LiveEventDetails);
        LiveOps.AddRange(overlay.LiveOps);
        GachaBoxes.AddRange(overlay.GachaBox);
        ShopCategories.AddRange(overlay.ShopCategories);
        ShopItems.AddRange(overlay.ShopItems);
        EventPromotions.AddRange(overlay.EventPromotions);
        RandomEncounters.AddRange(overlay.RandomEncounters);
        new BannerOffers(this).AddAll();
    }

    private void ApplyShopItemTimes()
    {
        foreach (var rule in LiveOps)
        {
            if (rule.Type != "ShopItemTime" || rule.StartDate == "" || rule.Duration == ""
                || !ModelTimeHelpers.IsCurrentTimeInRange(rule.StartDate, rule.Duration) || GetShopItem(rule.Where) is not { } item)
                continue;

            item.StartTime = rule.StartDate;
            item.AvailableDuration = rule.Duration;
        }
    }
}
