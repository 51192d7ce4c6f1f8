using Newtonsoft.Json;

namespace Drovane.Model.Progression;

// For a while, every upgrade counts as one level higher.
public sealed partial class UpgradesModel
{
    public static long OneBoostDurationMilli => S.GameData.GetConfigDurationMilliseconds("Upgrades.Boost.Duration", "1h");

    /// <summary>With more than this left, no further boost is offered.</summary>
    public static long MaxBoostTimeMilli => S.GameData.GetConfigDurationMilliseconds("Upgrades.Boost.MaxDuration", "3h");

    [JsonIgnore] public long BoostTimeLeft => BoostDuration == 0 ? 0 : ModelTimeHelpers.TimeLeftInRange(BoostStartTime, BoostDuration);

    [JsonIgnore] public bool IsBoostActive => BoostTimeLeft > 0;

    /// <summary>Starts the boost, or lets it last longer.</summary>
    public void AddBoost()
    {
        if (IsBoostActive)
            BoostDuration += OneBoostDurationMilli;
        else
            (BoostStartTime, BoostDuration) = (ModelTimeHelpers.GetTimeNow(), OneBoostDurationMilli);
        CanShowBoostNotification = true;
    }
}
