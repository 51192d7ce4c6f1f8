using Drovane.Data;
using Drovane.Model.Features;

namespace Drovane.Model.LiveOps;

// Opens events when their time comes, and drops them once they are over and nothing in them is left to collect.
public sealed partial class LiveEventsModel : ICalendarPart
{
    public const int ShowEventsWithinDays = 7;

    private const int ClosedEventsKept = 12;
    private const string Feature = "LiveEvents";

    private readonly DateListHandler _dates = new();

    public void Refresh() => UpdateActiveEvents();

    /// <summary>Start of the occurrence under way, or of the next one; 0 when none will come.</summary>
    public long GetEventStartTime(LiveEventData liveEventData) => liveEventData.Start == "" ? 0
        : _dates.GetCurrentOrNextDateUnixMilli(liveEventData.Start, liveEventData.RepeatAfter, liveEventData.Duration);

    /// <summary>Negative once it has begun.</summary>
    public long GetTimeLeftToOpen(LiveEventData liveEventData) => ModelTimeHelpers.TimeLeftUntill(GetEventStartTime(liveEventData));

    public bool IsEventUnderWay(LiveEventData liveEventData) =>
        GetEventStartTime(liveEventData) is not 0 and var start && ModelTimeHelpers.IsCurrentTimeInRange(start, liveEventData.Duration);

    /// <summary>Codes may be typed in any case.</summary>
    public static bool IsEventPromoLocked(LiveEventData liveEventData) => liveEventData.PromoCode != ""
        && !S.PlayerModel.PromoCodesModel.Received.Contains(liveEventData.PromoCode, StringComparer.OrdinalIgnoreCase);

    public void UpdateActiveEvents()
    {
        if (!FeatureSwitch.IsEnabled(Feature))
            return;

        foreach (var liveEvent in Events.Items)
        {
            liveEvent.InitData();
            liveEvent.Update();
        }

        // A run keeps what it was started with.
        if (PlayedEventId is not null)
            return;

        CloseEvents();
        foreach (var row in S.GameData.LiveEvents)
            if (!Events.HasItem(row.Id) && IsEventUnderWay(row) && !IsEventPromoLocked(row))
                OpenEvent(row);
    }

    /// <summary>The lists show it: it is under way, or opens within the week.</summary>
    public bool CanShowEvent(LiveEventData liveEventData)
    {
        if (liveEventData.HideInMainMenu || (liveEventData.Category == LiveEventModel.CategoryPetRescue && !FeatureSwitch.IsUnlocked("Pets")))
            return false;

        var start = GetEventStartTime(liveEventData);
        return start != 0 && ModelTimeHelpers.TimeLeftUntill(start) <= ShowEventsWithinDays * ModelTimeHelpers.DayInMilliseconds
            && !ModelTimeHelpers.HasPassedTime(start, liveEventData.Duration) && !IsEventPromoLocked(liveEventData);
    }

    public LiveEventModel? GetActiveEventOfCategory(string category) =>
        Events.Items.Find(liveEvent => liveEvent.LiveEventData is { } row && row.Category == category && IsEventUnderWay(row));

    private void CloseEvents()
    {
        for (var i = Events.Items.Count - 1; i >= 0; i--)
        {
            var liveEvent = Events.Items[i];
            if (!liveEvent.HasEnded() && !liveEvent.IsInFuture())
                continue;

            liveEvent.UpdateEndedEventAllRewardsCollected();
            if (!liveEvent.AllRewardsCollected)
                continue;

            liveEvent.DeInit();
            Events.RemoveItemAt(i);
            ClosedEvents.Add(liveEvent);
            if (ClosedEvents.Count > ClosedEventsKept)
                ClosedEvents.RemoveAt(0);
        }
    }

    private void OpenEvent(LiveEventData row)
    {
        S.Log.Info($"Add event in model: {row.Id}");
        var start = GetEventStartTime(row);
        if (ClosedEvents.Find(closed => closed.Id == row.Id && closed.StartTime == start) is { } known)
        {
            ClosedEvents.Remove(known);
            Events.InitItem(known);
            known.InitData();
            return;
        }

        Events.AddItem(row.Id, 1, canOverflowSoftLimit: false).Init(start);
        if (!NewEventTabNotifications.Contains(row.TabId))
            NewEventTabNotifications.Add(row.TabId);
    }
}
