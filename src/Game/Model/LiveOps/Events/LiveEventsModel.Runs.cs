using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

public sealed partial class LiveEventsModel
{
    private const string WeeklyEventPlayed = "WeeklyEventPlayed_";

    [JsonIgnore] public LiveEventModel? PlayedLiveEventModel => Events.Get(PlayedEventId);

    /// <summary>Weekly events open on different days; whoever has played one of each has seen them all.</summary>
    public void TrackWeeklyEvent()
    {
        if (PlayedEventData is not { } row || GetEventStartTime(row) is not (not 0 and var start))
            return;

        var blackboard = S.PlayerModel.BlackboardModel;
        blackboard.SetCounterMax(WeeklyEventPlayed + DateTimeOffset.FromUnixTimeMilliseconds(start).DayOfWeek, 1);
        var hasPlayedAll = Enum.GetValues<DayOfWeek>().All(day => blackboard.GetCounter(WeeklyEventPlayed + day) > 0);
        blackboard.SetCounterMax(WeeklyEventPlayed + "All", hasPlayedAll ? 1 : 0);
    }
}
