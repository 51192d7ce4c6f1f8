using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

public sealed partial class LiveEventsModel
{
    private const string WeeklyEventPlayed = "WeeklyEventPlayed_";

    [JsonIgnore] public LiveEventModel? PlayedLiveEventModel => Events.Get(PlayedEventId);

    /// <summary>Weekly events open on different days; whoever has played one of each has seen them all.</summary>
    public void TrackWeeklyEvent()
    {
        if (PlayedLiveEventModel is not { StartTime: not 0 } played)
            return;

        var blackboard = S.PlayerModel.BlackboardModel;
        blackboard.SetCounterMax(WeeklyEventPlayed + DateTimeOffset.FromUnixTimeMilliseconds(played.StartTime).DayOfWeek, 1);
        var hasPlayedAll = Enum.GetValues<DayOfWeek>().All(day => blackboard.GetCounter(WeeklyEventPlayed + day) > 0);
        blackboard.SetCounterMax(WeeklyEventPlayed + "All", hasPlayedAll ? 1 : 0);
    }
}

public sealed partial class LiveEventModelDetails
{
    /// <summary>The free line of rewards is everybody's.</summary>
    public bool HasPaid(int tier) => tier == 0 || PaidTiers?.Contains(tier) == true;

    public static List<LiveEventDetailData> GetDetailsData(string? eventId) =>
        S.GameDataLoader.GameData.LiveEventDetails.FindAll(row => row.Id == eventId);
}
