using Drovane.Data;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>The live events the player takes part in.</summary>
public sealed partial class LiveEventsModel
{
    private LiveEventData? _playedRow;
    private GameData? _playedRowSource;

    /// <summary>The event of the run under way or just played; null for a run outside events.</summary>
    public string? PlayedEventId { get; set; }

    /// <summary>A spin of the lucky wheel whose reward was not collected yet.</summary>
    public string? LastLuckyWheelReward { get; set; }

    public string? LastLuckyWheelEventId { get; set; }

    /// <summary>What that spin has won.</summary>
    [JsonProperty("LWR")] public RewardListModel? LastLuckyWheelResult { get; set; }

    /// <summary>Tabs that have had a new event since the player last looked.</summary>
    public List<string> NewEventTabNotifications { get; set; } = [];

    /// <summary>Equipment won as a target reward, with the start of the event it came from.</summary>
    [JsonProperty("PSR")] public Dictionary<string, long> PriorDailyEventRewardItems { get; set; } = [];

    public InventoryModel<LiveEventModel> Events { get; set; } = new();

    /// <summary>The events closed last, the oldest first: a clock that is set back finds them as they were left.</summary>
    [JsonProperty("CE")] public List<LiveEventModel> ClosedEvents { get; set; } = [];

    /// <summary>The row of the event being played.</summary>
    [JsonIgnore]
    public LiveEventData? PlayedEventData
    {
        get
        {
            // PERF: rooms and enemies ask all the time.
            var gameData = S.GameData;
            if (_playedRow?.Id != PlayedEventId || _playedRowSource != gameData)
                (_playedRow, _playedRowSource) = (PlayedEventId is null ? null : gameData.GetLiveEvent(PlayedEventId), gameData);
            return _playedRow;
        }
    }

    internal void ForgetLuckyWheelSpin()
    {
        LastLuckyWheelReward = null;
        LastLuckyWheelEventId = null;
        LastLuckyWheelResult = null;
    }
}
