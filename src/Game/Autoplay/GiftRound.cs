/*
 * Collects the free things by running model commands through Shopper.TryDo, which answers false to
 * a refusal instead of throwing. Daily gifts come first and need no shop; cards, free offers,
 * wheel spins and pass stamps are reached only when the shop is unlocked.
 */
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using static Drovane.Autoplay.Shopper;

namespace Drovane.Autoplay;

/// <summary>What costs nothing and is due again each day: gifts, cards, the Tombola and the stamps of the pass.</summary>
public static class GiftRound
{
    private const string Wheel = "Tombola";

    private static readonly string[] FreeOffers = ["TodayGift", "WeeklyGift"];

    private static PlayerModel Model => S.PlayerModel;

    public static void Collect()
    {
        var gift = Model.LiveOpsModel.LiveOpsDailyGiftModel;
        // The step is read again for each command, and a refusal ends the loop, which would
        // otherwise ask for the same gift for ever.
        while (gift is { IsUnlocked: true, CanCollectNextReward: true }
            && TryDo(new CollectLiveOpsDailyGiftCommand(gift.NextRewardStep))) { }
        if (!FeatureSwitch.IsUnlocked("Shop"))
            return;

        foreach (var card in Model.ShopModel.DailyCardModels.Items.FindAll(card => card.CanClaim))
            TryDo(new ClaimDailyCardCommand(card.Id));
        // Only 0 means used up here; a negative number is let through as well.
        foreach (var id in FreeOffers)
            if (Model.ShopModel.ShopItemModels.Get(id) is { NumberAvailableToPurchase: not 0 })
                TryDo(new ShopBuyCommand(id));
        // A spin takes two commands, and the second runs only if the first went through.
        while (Model.LiveEventsModel.Events.Get(Wheel) is not null && Model.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel) > 0
            && TryDo(new LiveEventSpinWheelInitCommand(Wheel)) && TryDo(new LiveEventSpinWheelCollectCommand())) { }
        CollectStamps();
    }

    private static void CollectStamps()
    {
        var pass = Model.SeasonalPassModel;
        if (pass.NoActiveSeason || !FeatureSwitch.IsUnlocked("SeasonalPass"))
            return;

        TryDo(new SeasonalPassStartNewTasksCommand());
        // The list is finished before the first command, since collecting changes what the filter
        // asks about.
        foreach (var tier in S.GameData.SeasonalPassRewards.Where(row => row.Season == pass.Season && row.Tokens <= pass.Tokens
            && row.FreeReward is { Length: > 0 } && !pass.HasCollectedPassReward(row.Tokens, SeasonalPassTrackType.Free)).ToList())
            TryDo(new CollectSeasonalPassRewardCommand(tier.Tokens, tier.Season, SeasonalPassTrackType.Free, 0, false));
    }
}
