/*
 * Tries out ads, consent, gacha boxes, inbox messages and shop offers on the current player. Most
 * entries make one call on a service or on the player's model. Roll and DebugGachas share the box
 * notation, a string that names the reward and its amount, and write the outcome to the log.
 * ResetOffersProgression is the largest step: it clears the counters of the offers and then passes
 * each shop item to ResetOffer.
 */
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Services;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Ads, boxes, offers and the inbox.</summary>
public static class DebugMenuLiveOps
{
    /// <summary>
    /// Each element is one whole box for Roll. Semicolons join several rewards within a box and do
    /// not separate boxes.
    /// </summary>
    private static readonly string[] SampleRolls =
    [
        "CharacterShardUnlocked:10", "Soft:10;Hard:11;Ring:12;Revival:13;Energy:14;KeyWood:15;KeyGold:16", "EventFreeRecharge:3",
        "WeaponBazooka:10;Hard:100", "ChestTrunk", "Equipment:3:10", "Equipment:5:10", "PetShard:10", "PetShardUnlocked:10",
    ];

    [DebugMenu("Test/Ads/Show rewarded ad", "RewardRevive", AutoClose = true)]
    [DebugMenu("Test/Ads/Show interstitial", "InterstitialRoomEnd", AutoClose = true)]
    public static void ShowAd(string placement)
    {
        // Without a mediation service or a ready ad nothing is shown and nothing is logged; the
        // log line comes only from the callback.
        if (S.Mediation is { } ads && ads.IsAdAvailable(placement))
            ads.ShowAd(placement, static isCompleted => S.Log.Info("Ad closed, completed " + isCompleted));
    }

    [DebugMenu("Test/Ads/Toggle RV as INT", IMediation.FakeRewardedAsInterstitial, "RV as INT", AutoClose = true)]
    [DebugMenu("Test/Ads/Toggle simulate ads", IMediation.FakeAdsWithBlackScreen, "Simulate ads", AutoClose = true)]
    [DebugMenu("Core Game/Toggle GFX Quality", "SettingsLowGraphicsQuality", "Low quality", AutoClose = true)]
    public static void TogglePreference(string key, string name) => S.Log.Info($"{name}: {Toggle(key)}");

    /// <summary>
    /// Sets the counter to 10 whatever it held, so 7 becomes 10 and a second use changes nothing.
    /// </summary>
    [DebugMenu("Test/Ads/Add 10 ads watched to Megabox")]
    public static void Add10AdsToMegabox() => Player.AdMegaboxModel.NumberAdWatched = 10;

    [DebugMenu("Test/Consent/Show form", AutoClose = true)]
    public static async Task ShowConsent()
    {
        var consent = new AdMobConsent();
        // The form is requested only once the consent status has arrived, because a new
        // AdMobConsent may not have it yet.
        await Wait.Until(() => consent.HasReceivedConsentStatus);
        await consent.ShowConsent();
    }

    [DebugMenu("Test/Consent/Reset", AutoClose = true)]
    public static void ResetConsent() => AdMobConsent.DebugResetConsent();

    [DebugMenu("Test/Analytics/Show Debug", AutoClose = true)]
    public static void ShowAnalytics() => ServiceLocator.Get<IAnalyticsManager>()?.AddProvider(new AnalyticsProviderDebug());

    [DebugMenu("Test/Daily Cards/Force Show Legacy Cards", AutoClose = true)]
    public static void ShowLegacyCards() => ShopModel.ForceLegacyCards = true;

    /// <summary>
    /// Every shop item of type "Legacy" receives one more card each time this is run. GetOrCreate
    /// makes the card model when the player has none, for instance after ResetOffersProgression has
    /// cleared them.
    /// </summary>
    [DebugMenu("Test/Daily Cards/Activate Legacy Cards", AutoClose = true)]
    public static void ActivateLegacyCards() =>
        S.GameData.ShopItems.FindAll(row => row.Type == "Legacy")
            .ForEach(row => Player.ShopModel.DailyCardModels.GetOrCreate(row.Id).AddNewCard());

    [DebugMenu("Test/Gacha/Debug gachas")]
    public static void DebugGachas() => Array.ForEach(SampleRolls, Roll);

    /// <summary>
    /// The rewards are rolled from the player's own gacha model, and this method does no more with
    /// them than log them.
    /// </summary>
    [DebugMenu("Test/Gacha/CharacterShard", "CharacterShard:20")]
    [DebugMenu("Test/Gacha/CharacterShardUnlocked", "CharacterShardUnlocked:20")]
    [DebugMenu("Test/Gacha/CharacterShardAll", "CharacterShardAll:20")]
    [DebugMenu("Test/Gacha/CharacterShardUnlockedAll", "CharacterShardUnlockedAll:20")]
    public static void Roll(string box) => S.Log.Info($"{box} \n>>> {Player.GachaModel.GetGachaRewards(box)}");

    /// <summary>
    /// Uses the first live event of the game data, so an empty table makes the index throw.
    /// </summary>
    [DebugMenu("Test/Inbox/Send Message With Reward", AutoClose = true)]
    public static void SendMessageWithReward() => LiveEventMessageBoxHelpers.AddShopEventEndedInboxMessage(
        S.GameData.LiveEvents[0].Id, CurrencyType.Gambit, 100, CurrencyType.Soft, 200, null);

    [DebugMenu("Test/Inbox/Send Message With Reward Equipment", AutoClose = true)]
    public static void SendMessageWithEquipment() => LiveEventMessageBoxHelpers.AddInboxMessage(
        S.GameData.LiveEvents[0].Id, "MetaEventEnded", "Equipment:4:1", $"{ModelTimeHelpers.GetTimeNow()}", "2m",
            ModelTimeHelpers.GetTimeNow());

    [DebugMenu("Progression/Equipment/Activate Rare Fuse Offer")]
    public static void ActivateRareFuseOffer()
    {
        // When the trigger yields no offer, the one already stored under "Fuse" stays; otherwise
        // it is replaced.
        if (RareOfferFuseModel.ForceTrigger("LegendaryEquipment") is { } offer)
            Player.RareOffersModel.Models["Fuse"] = offer;
    }

    [DebugMenu("Test/Reset Offers Progression", AutoClose = true)]
    public static void ResetOffersProgression()
    {
        Player.LiveOpsModel.GifPathModel.AmountPurchased = 0;
        Player.LiveOpsModel.OnePlusOneOfferModel.AmountPurchased = 0;
        Player.LiveOpsModel.OnePlusOneOfferModel.HasFreeRewardToClaim = false;
        Player.ShopModel.LastPurchaseTime = 0;
        // The daily cards are removed altogether, whereas the shop items below keep their models
        // and are reset in place.
        Player.ShopModel.DailyCardModels.Items.Clear();
        foreach (var item in Player.ShopModel.ShopItemModels.Items)
            ResetOffer(item);
    }

    private static void ResetOffer(ShopItemModel item)
    {
        var box = item.ShopItemData?.Box;
        // Two kinds of box give skins that must be taken back. For a box "A", rows tagged
        // GetAllToGetBonus count under the ids "A" and "ABonus", while rows tagged
        // GetLockedSkinAsBonus count only under "A".
        var skins = S.GameData.GachaBoxes.Where(row => (row.Tag == "GetAllToGetBonus" && (row.Id == box || row.Id == box + "Bonus"))
            || (row.Tag == "GetLockedSkinAsBonus" && row.Id == box));
        foreach (var (wearer, skin) in skins.Select(row => SkinsModel.GetInfoFromItemId(row.Item)))
            Player.SkinsModel.RemoveSkin(wearer ?? "", skin);
        // Comes after the skins are removed, so that the collection state is worked out without
        // them. Done earlier, it would still count them as owned.
        item.UpdateSkinsCollectionState();
        item.NumberPityPulls =
            item.NumberTimesBought = item.NumberTimesBoughtLifeTime = item.CollectedAmount = item.CollectedAmountBonus = 0;
        item.TimeLastTimeBought = item.LastOpenAutoTime = 0;
        // An item without a sale timer is passed over. For the others the sale starts afresh from
        // now, unlike the purchase times above, which go back to zero.
        item.SalePriceTimerModel?.StartTime = ModelTimeHelpers.GetTimeNow();
        item.FirstPurchased = false;
        item.AlreadyCollected?.Clear();
    }
}
