using Drovane.Data;
using Drovane.Model.Features;

namespace Drovane.Model.LiveOps;

// Equipment that was won as the wanted reward of an event can't be won so again for a week.
public static partial class LiveEventHelpers
{
    private const int LockedDays = 7;
    private const long HourInMilliseconds = 3_600_000;

    private static bool IsFarmingLimited => FeatureSwitch.IsEnabled("EquipFarmingCooldown");

    public static string GetLiveEventName(LiveEventData? liveEventData) =>
        liveEventData is null ? "" : S.Localization.GetText("Event.Name." + (liveEventData.TextId != "" ? liveEventData.TextId : liveEventData.Id));

    public static bool IsLockableRewardTargetType(string? targetType) =>
        targetType is "Gear" or "GearLeft" or "GearRight" or "Gloves" or "Boots" or "GloveBoots";

    public static void AddEquipmentToLockedList(string equipId, LiveEventModel? liveEventModel)
    {
        if (IsFarmingLimited && liveEventModel is not null && IsLockableRewardTargetType(liveEventModel.LiveEventData?.TargetRewardType))
            S.PlayerModel.LiveEventsModel.PriorDailyEventRewardItems.TryAdd(equipId, liveEventModel.StartTime);
    }

    /// <summary>Forgets what may be won again, and gives the rest.</summary>
    public static List<string> UpdateLockedEquipmentIds()
    {
        if (!IsFarmingLimited)
            return [];

        var won = S.PlayerModel.LiveEventsModel.PriorDailyEventRewardItems;
        var coolDown = S.GameData.GetConfig("Equip.Farming.CoolDownInHours", 168) * HourInMilliseconds;
        foreach (var id in won.Keys.Where(id => PlayerModel.DeviceTime - won[id] > coolDown).ToList())
            won.Remove(id);
        return [.. won.Keys];
    }

    public static bool IsLocked(string? id) => IsFarmingLimited && id is not null
        && S.PlayerModel.LiveEventsModel.PriorDailyEventRewardItems.TryGetValue(id, out var time)
        && PlayerModel.DeviceTime - time < LockedDays * ModelTimeHelpers.DayInMilliseconds;
}
