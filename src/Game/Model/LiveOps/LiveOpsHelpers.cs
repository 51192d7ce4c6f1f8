using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>Finds the live-ops rules that hold now.</summary>
public static class LiveOpsHelpers
{
    private const string WhereEvents = "Events";
    private const string WhereCastles = "ETowers";

    /// <summary>The rule with this number, from 0, among those of the types that hold at the place.</summary>
    /// <param name="verifyDateWithEvent">Then a rule holds if its dates are the event's, whatever the time is.</param>
    public static LiveOpsData? FindLiveOpsThatCanBeApplied(string type, string? type2 = null, string? type3 = null, string? type4 = null,
        string where = "", int index = 0, string? id = null, LiveEventData? verifyDateWithEvent = null)
    {
        foreach (var row in S.GameData.LiveOps)
            if ((row.Type == type || row.Type == type2 || row.Type == type3 || row.Type == type4) && (id is null || row.Id == id)
                && CanApplyLiveOpsDataWhere(row, where, verifyDateWithEvent) && index-- == 0)
                return row;
        return null;
    }

    public static bool CanApplyLiveOpsDataWhere(LiveOpsData row, string where, LiveEventData? verifyDateWithEvent = null)
    {
        if (row.StartDate == "" || row.Duration == "")
            return false;

        var isItsPlace = row.Where switch
        {
            "" => true,
            WhereCastles when S.PlayerModel.IsElementalTower => true,
            WhereEvents => S.PlayerModel.LiveEventsModel.PlayedEventId is not null,
            var place => place == where,
        };
        return isItsPlace && (verifyDateWithEvent is not null
            ? row.StartDate == verifyDateWithEvent.Start && row.Duration == verifyDateWithEvent.Duration
            : IsUnderWay(row));
    }

    public static bool IsUnderWay(LiveOpsData row) => row.RepeatAfter == ""
        ? ModelTimeHelpers.IsCurrentTimeInRange(row.StartDate, row.Duration)
        : DateListHandler.GetCurrentDateWithRepeater(row.StartDate, row.RepeatAfter, row.Duration) is not null;

    /// <summary>The name of the place where the rule holds; empty for everywhere.</summary>
    public static string GetWhereAsString(LiveOpsData row) => row.Where switch
    {
        "" => "",
        WhereEvents => S.Localization.GetText("Popup.LiveEvents.Title"),
        WhereCastles => S.Localization.GetText("Popup.WorldSelection.Tab.Elemental"),
        var place when int.TryParse(place, out var world) && S.GameData.GetLiveEventForWorldId(world) is { } liveEvent =>
            LiveEventHelpers.GetLiveEventName(liveEvent),
        var place => S.Localization.GetText($"Worlds.{place}.Name"),
    };
}
