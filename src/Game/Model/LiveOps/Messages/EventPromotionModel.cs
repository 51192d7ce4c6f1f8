using Drovane.Data;
using Drovane.Model.Features;

namespace Drovane.Model.LiveOps;

/// <summary>When the news popup of each event last opened.</summary>
public sealed class EventPromotionModel
{
    public Dictionary<string, long> LastOpenedTimes { get; set; } = [];

    // When news open by themselves.

    /// <summary>Forgets news that are gone.</summary>
    public void Update()
    {
        foreach (var id in LastOpenedTimes.Keys.Where(id => !S.GameData.EventPromotions.Exists(row => row.Id == id)).ToList())
            LastOpenedTimes.Remove(id);
    }

    public void PromotionOpened(string id) => LastOpenedTimes[id] = S.PlayerModel.GetTimeNowMilli();

    /// <summary>Once before the event, and then with its start or again and again.</summary>
    /// <param name="eventPromotionData">The news.</param>
    /// <param name="nowTimeSeconds">Now, in milliseconds in spite of the name.</param>
    public bool ShouldOpenAuto(EventPromotionData eventPromotionData, long nowTimeSeconds)
    {
        var start = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(eventPromotionData.Start);
        if (!FeatureSwitch.IsUnlocked("LiveEvents") || ModelTimeHelpers.HasPassedTime(start, eventPromotionData.Duration))
            return false;

        var last = LastOpenedTimes.GetValueOrDefault(eventPromotionData.Id);
        if (nowTimeSeconds < start)
            return eventPromotionData.OpenBeforeStart != "" && last == 0
                && start - ModelTimeHelpers.GetDurationInMilliseconds(eventPromotionData.OpenBeforeStart) < nowTimeSeconds;

        return (eventPromotionData.OpenAutoFirstTime && last < start) || (eventPromotionData.OpenAuto != ""
            && last + ModelTimeHelpers.GetDurationInMilliseconds(eventPromotionData.OpenAuto) < nowTimeSeconds);
    }
}
