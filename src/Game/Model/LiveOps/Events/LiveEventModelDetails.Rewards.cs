/*
 * Decides which milestone rewards of an event can be collected on each tier, counts them, and
 * sends the earned ones to the inbox when the league is resolved. A reward passes only if its tier
 * has a prize, the tier is open, its index isn't recorded as collected and the score has reached
 * its target; counting and mailing both rely on this one test. The milestones come from Details
 * and the event from _liveEvent, both set by InitData, so InitData has to run first.
 */
namespace Drovane.Model.LiveOps;

// The milestones: a free line of rewards, and one to be paid for.
public sealed partial class LiveEventModelDetails
{
    /// <summary>The free line of rewards is everybody's.</summary>
    public bool HasPaid(int tier) => tier == 0 || PaidTiers?.Contains(tier) == true;

    public void AddPaidTier(int tier)
    {
        if (!HasPaid(tier))
            (PaidTiers ??= []).Add(tier);
    }

    /// <summary>
    /// Position among the milestones alone, since OfType leaves other details out. Collected
    /// rewards are saved by this number, so a change in the order of an event's reward rows changes
    /// which milestones count as collected.
    /// </summary>
    public int GetRewardIndex(LiveEventRewardData reward) => Math.Max(0, Details.OfType<LiveEventRewardData>().ToList().IndexOf(reward));

    public bool IsLiveEventRewardCollected(LiveEventRewardData reward, int tier) =>
        LiveEventRewardsCollectedIndicesTiers?.GetValueOrDefault(tier)?.Contains(GetRewardIndex(reward)) == true;

    /// <summary>The event's score has reached it.</summary>
    public static bool LiveEventRewardCompleted(LiveEventModel liveEventModel, LiveEventRewardData reward) =>
        (liveEventModel.IsGauntlet || S.PlayerModel.LeaguesModel.GetLeagueModel(liveEventModel.Id, createIfNotFound: false) is not null)
        && LiveEventModel.IsRewardCompleted(liveEventModel.GetCurrentRewardTrackScore(), reward.Target, liveEventModel.LiveEventData?.LeaderboardOption);

    public bool LiveEventRewardCanCollect(LiveEventModel liveEventModel, LiveEventRewardData reward, int tier) =>
        reward.GetReward(tier) != "" && HasPaid(tier) && !IsLiveEventRewardCollected(reward, tier) && LiveEventRewardCompleted(liveEventModel, reward);

    /// <summary>Counts as long as the milestones get harder: times get shorter, all other scores rise.</summary>
    public int GetNumberRewardsCollectable(LiveEventModel liveEventModel)
    {
        var isTime = liveEventModel.LiveEventData is { Category: LiveEventModel.CategorySpeedRun };
        var count = 0;
        var previous = 0L;
        foreach (var reward in Details.OfType<LiveEventRewardData>())
        {
            // The first milestone passes in a speed run because previous is still 0. Times of 300,
            // 240, 260 stop at 260, and scores of 100, 200, 150 stop at 150; equal targets go on.
            if (isTime ? previous != 0 && reward.Target > previous : reward.Target < previous)
                break;

            for (var tier = 0; tier < LiveEventRewardTiersPrice.RewardTiersCount; tier++)
                if (LiveEventRewardCanCollect(liveEventModel, reward, tier))
                    count++;
            previous = reward.Target;
        }

        return count;
    }

    /// <summary>What was earned and not collected waits in the inbox.</summary>
    public void OnLeagueResolved()
    {
        // Before InitData there is no event to take the score and start time from, so nothing is
        // sent.
        if (_liveEvent is not { } liveEvent)
            return;

        var validity = S.GameData.GetConfig("EventInboxRewardValidity", "7d");
        foreach (var reward in Details.OfType<LiveEventRewardData>())
            for (var tier = 0; tier < LiveEventRewardTiersPrice.RewardTiersCount; tier++)
                if (LiveEventRewardCanCollect(liveEvent, reward, tier))
                    LiveEventMessageBoxHelpers.AddInboxMessage(liveEvent.Id, "MetaEventEnded", reward.GetReward(tier),
                        $"Tier{tier}-T{reward.Target}-R{reward.GetReward(tier)}", validity, liveEvent.StartTime);
    }
}
