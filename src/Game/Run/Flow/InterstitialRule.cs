using Drovane.Model.Features;

namespace Drovane.Run.Flow;

/// <summary>Whether an ad may come between two rooms.</summary>
internal sealed class InterstitialRule
{
    public const string Placement = "InterstitialRoomEnd";

    private int? _afterRooms;

    /// <summary>Asked once at the end of each room, since it counts them.</summary>
    public bool CanShow()
    {
        var player = S.PlayerModel;
        var sessions = player.BlackboardModel.GetCounter("Sessions");
        if (!FeatureSwitch.IsEnabled("Interstitials") || player.PlayedWorld < 1
            || sessions < S.GameData.GetConfig("Ads.Interstitial.SessionsRequired", 0)
            || player.IsSpeedRunModePlayed)
            return false;

        _afterRooms = Math.Max((_afterRooms ?? S.GameData.GetConfig("Ads.Interstitial.FirstRoom", 2)) - 1, 0);
        var quietSeconds = sessions == 1
            ? S.GameData.GetConfig("Ads.Interstitial.FirstSessionStartDisablePeriod", 600)
            : S.GameData.GetConfig("Ads.Interstitial.SessionStartDisablePeriod", 180);
        return _afterRooms == 0
            && Time.Real > quietSeconds
            && !(player.Spent != 0 && S.GameData.GetConfig("Ads.Interstitial.DisableForSpenders", true))
            && S.Mediation is { } ads && ads.IsAdAvailable(Placement)
            && Time.Clock.UtcNow > ads.LastRewardedAdShowTime.AddSeconds(S.GameData.GetConfig("Ads.Interstitial.RewardedAdCooldown", 180))
            && player.GetPlacement(Placement)?.CanWatchAd() == true
            && S.GameData.GetConfig("PreventInterstitialsUptoThisWorld", 1) < player.GetLastStoryWorldUnlockedId();
    }
}
