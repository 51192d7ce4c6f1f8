using Drovane.Model.LiveOps;

namespace Drovane.Model.Timers;

/// <summary>
/// A clock that was ahead leaves saved moments in the future, and whatever waits for them would wait until that date.
/// They are pulled back to now.
/// </summary>
internal static class FutureMoments
{
    /// <summary>A daily claim that is no further ahead is waited for: turning the clock to and fro must not pay a day twice.</summary>
    public const long ClaimPatience = 2 * Day;

    private const long Day = ModelTimeHelpers.DayInMilliseconds;

    public static void PullBack(PlayerModel player)
    {
        var now = ModelTimeHelpers.GetTimeNow();
        PullBackRefills(player, now);
        PullBackShop(player.ShopModel, now);
        PullBackDailyClaims(player, now);
        PullBackAds(player, now);
        PullBackReminders(player, now);
    }

    private static void PullBackRefills(PlayerModel player, long now)
    {
        foreach (var currency in player.CurrencyInventory.Items)
            currency.RechargingTimerModel?.PullBack();
        foreach (var liveEvent in player.LiveEventsModel.Events.Items)
        {
            liveEvent.AttemptsLeftCurrencyModel?.RechargingTimerModel?.PullBack();
            if (liveEvent.LiveEventModelDetails?.LiveEventModelDetailsProgress is { } progress)
                progress.ResetStartTime = PullBackRefresh(progress.ResetStartTime + Day, now) - Day;
        }
        player.BoardGameModel?.TimerModel?.PullBack();
        foreach (var hero in player.CharactersModel.Items)
            hero.TowerHealingStartTime = Math.Min(hero.TowerHealingStartTime, now);
        player.UpgradesModel.BoostStartTime = Math.Min(player.UpgradesModel.BoostStartTime, now);
        player.FirstPerkTime = Math.Min(player.FirstPerkTime, now);
        player.GuildModel.LastTimeAskedEnergy = Math.Min(player.GuildModel.LastTimeAskedEnergy, now);
        player.TopGuildsModel.LastRewardCollectCycleEnd = Math.Min(player.TopGuildsModel.LastRewardCollectCycleEnd, now / 1000);
        PullBack(player.CooldownModel.Times, now);
    }

    private static void PullBackShop(ShopModel shop, long now)
    {
        // Purchases and openings are saved in seconds.
        var seconds = now / 1000;
        foreach (var item in shop.ShopItemModels.Items)
        {
            item.SalePriceTimerModel?.PullBack();
            item.TimeLastTimeBought = Math.Min(item.TimeLastTimeBought, seconds);
            item.CreationTime = Math.Min(item.CreationTime, now);
            item.LastOpenAutoTime = Math.Min(item.LastOpenAutoTime, seconds);
        }

        foreach (var card in shop.DailyCardModels.Items)
            card.PullBack(now);
        shop.LastPurchaseTime = Math.Min(shop.LastPurchaseTime, seconds);
        // This one is saved in ticks.
        shop.LastAdfreeNudgeShownTime = Math.Min(shop.LastAdfreeNudgeShownTime, DateTimeOffset.FromUnixTimeMilliseconds(now).UtcTicks);
        shop.BannerMultipleOpenTime = Math.Min(shop.BannerMultipleOpenTime, now);
    }

    private static void PullBackDailyClaims(PlayerModel player, long now)
    {
        var tower = player.EndlessTowerModel;
        tower.TowerDailyRewardRefreshTime = PullBackRefresh(tower.TowerDailyRewardRefreshTime, now);
        var arena = player.ArenaPvPModel;
        arena.ArenaPvpDailyRewardRefreshTime = PullBackRefresh(arena.ArenaPvpDailyRewardRefreshTime, now);
        if (player.LiveOpsModel.LiveOpsDailyGiftModel.FeatureUnlockedStartTime is not { } starts)
            return;

        foreach (var (kind, start) in starts.ToList())
            if (ModelTimeHelpers.TimeLeftUntill(start) > ClaimPatience)
                starts[kind] = ModelTimeHelpers.ConvertTimeNowToIsoDate();
    }

    private static void PullBackAds(PlayerModel player, long now)
    {
        var ticks = ModelTimeHelpers.GetDatime(now).Ticks;
        foreach (var placement in player.AdPlacementModels)
        {
            placement.LastWatchedTimes = placement.LastWatchedTimes?.ConvertAll(watched => Math.Clamp(watched, 0, ticks));
            // Worked out anew: from another moment it is another time to the same hour.
            placement.RefreshPaceTicks = null;
        }
        var boxes = player.AdMegaboxModel.MultipleActionsPerTimeRangeModel;
        boxes.ActionRefreshTimeMillis = boxes.ActionRefreshTimeMillis?.ConvertAll(refresh => PullBackRefresh(refresh, now));
    }

    private static void PullBackReminders(PlayerModel player, long now)
    {
        var offers = player.LiveOpsModel;
        offers.GifPathModel.LastOpenAutoTime = Math.Min(offers.GifPathModel.LastOpenAutoTime, now);
        offers.OnePlusOneOfferModel.LastOpenAutoTime = Math.Min(offers.OnePlusOneOfferModel.LastOpenAutoTime, now);
        offers.MiniGameEventModel?.PullBack(now);
        offers.GamifiedGachaEventModel?.PullBack(now);
        offers.PiggyBankModel.LastOpenTime = Math.Min(offers.PiggyBankModel.LastOpenTime, now);
        PullBack(player.EventPromotionModel.LastOpenedTimes, now);
        PullBack(player.RareOffersModel.RareOfferTime, now);
    }

    private static void PullBack(Dictionary<string, long> moments, long now)
    {
        foreach (var (id, moment) in moments.ToList())
            moments[id] = Math.Min(moment, now);
    }

    // By whole days, so that it keeps its time of day.
    private static long PullBackRefresh(long refresh, long now) =>
        refresh > now + ClaimPatience + Day ? now + (refresh - now) % Day : refresh;
}
