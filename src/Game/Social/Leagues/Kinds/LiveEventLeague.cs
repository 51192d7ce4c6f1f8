using Drovane.Data;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;

namespace Drovane.Social;

/// <summary>A league whose cycle is one occurrence of a live event.</summary>
public class LiveEventLeague(string id) : League(id)
{
    /// <summary>The row of cycles that counts for every event without one of its own.</summary>
    public const string AnyEvent = "AnyEvent";

    public LiveEventData? LiveEventData { get; } = S.GameData.GetLiveEvent(id);

    /// <summary>Null while the player doesn't hold the event.</summary>
    public LiveEventModel? LiveEventModel => S.PlayerModel.LiveEventsModel.Events.Get(Id);

    public override bool IsUnlocked => FeatureSwitch.IsUnlocked("LiveEvents");

    public override string LeagueName => LiveEventsConverters.GetLiveEventName(LiveEventData);

    public override string DivisionName => LiveEventsConverters.GetLiveEventName(LiveEventData);

    public override string? LeagueDescription => LiveEventsConverters.GetLiveEventDesc(LiveEventData);

    public override string? IconName => null;

    public override int WorldId => LiveEventData?.WorldId ?? 0;

    public override bool IsCurrentlyPlayed => S.PlayerModel.LiveEventsModel.PlayedEventData?.Id == Id;

    public override bool ShowLeaderboardOnBetterRanking => LiveEventData?.Leaderboard != LiveEventModel.LeaderboardTypeMeta;

    protected LeagueCycleData? CycleRow =>
        S.GameData.LeagueCycles.Find(row => row.LeagueId == Id) ?? S.GameData.LeagueCycles.Find(row => row.LeagueId == AnyEvent);

    public override LeagueCycleData? FindCurrentCycleData() => LiveEventModel is null ? null : CycleRow;

    public override string? GetCurrentCycleStartIsoTime(LeagueCycleData? cycle = null) =>
        LiveEventModel is { } held ? ModelTimeHelpers.ConvertUnixMillisecondsToIsoDate(held.StartTime) : null;

    public override string? GetCurrentCycleStartDuration(LeagueCycleData? cycle = null) => LiveEventData?.Duration;

    // The event stays until its result has been seen.
    public override void ReactWhenJoinedLeague() => LiveEventModel?.AllRewardsCollected = false;

    public override void OnCycleResolved()
    {
        LiveEventModel?.OnLeagueResolved();
        base.OnCycleResolved();
        LiveEventModel?.AllRewardsCollected = true;
        S.PlayerModel.LiveEventsModel.UpdateActiveEvents();

        // That may have closed the event, or opened its next occurrence.
        ResetCurrentCycle();
    }

    public override bool CanOpenEndOfCyclePopups(string viewName, string? currentTab) => viewName == "LiveEventsView";

    protected override LeagueCycleData? FindCycle(int cycleId) => base.FindCycle(cycleId) ?? (CycleRow?.Id == cycleId ? CycleRow : null);
}
