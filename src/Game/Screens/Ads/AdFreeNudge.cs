using Drovane.Model.Features;

namespace Drovane.Screens.Ads;

/// <summary>The question whether the player would rather be rid of ads, and what each answer leads to.</summary>
/// <param name="Placement">Where an ad was asked for.</param>
/// <param name="GoOn">For "watch", and also after the card was bought: the reward then comes at once.</param>
/// <param name="Cancel">For a popup that is closed without a choice.</param>
public sealed record AdFreeNudge(string Placement, Action GoOn, Action Cancel)
{
    private const int DaysOfPermanentCard = 9999;

    public static bool IsDue => !S.PlayerModel.CanSkipAds && HasCooledDown && HasCard && FeatureSwitch.IsUnlocked("AdFreeNudgePopup");

    private static bool HasCooledDown =>
        (Time.Clock.UtcNow.Ticks - S.PlayerModel.ShopModel.LastAdfreeNudgeShownTime) / TimeSpan.TicksPerMillisecond
        > S.GameData.GetConfigDurationMilliseconds("AdNudgePopup.CooldownDuration", "60s");

    private static bool HasCard => S.GameData.DailyCardDatas.Exists(
        card => card is { CanSkipAds: true, Days: DaysOfPermanentCard } && S.GameData.GetShopItem(card.Id) is not null);
}
