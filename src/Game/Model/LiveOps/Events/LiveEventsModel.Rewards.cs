using Drovane.Model.Features;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

// What events have to give, and what they count of all that the player is given.
public sealed partial class LiveEventsModel : IRewardListener
{
    // Given back, not earned.
    private static readonly string[] Refunds = ["skill_tree_reset", "pet_skill_tree_reset", "scrap_equipment"];

    public bool HasMetaEvent() => Events.Items.Exists(liveEvent => liveEvent.HasMetaEvent);

    void IRewardListener.RewardsAdded(RewardListModel rewardListModel, string? action) => RecordMetaProgress(rewardListModel, action);

    /// <summary>Some events count what is earned anywhere in the game.</summary>
    public void RecordMetaProgress(RewardListModel rewardListModel, string? action)
    {
        if (!FeatureSwitch.IsUnlocked(Feature) || string.IsNullOrEmpty(S.PlayerModel.PlayerName) || Refunds.Contains(action))
            return;

        foreach (var liveEvent in Events.Items.FindAll(liveEvent => liveEvent.HasMetaEvent))
            liveEvent.RecordMetaProgress(rewardListModel);
    }

    /// <summary>The number on the menu's button: rewards, tickets and tabs with something new.</summary>
    public int GetEventsNotificationCount()
    {
        var count = NewEventTabNotifications.Count;
        foreach (var liveEvent in Events.Items)
        {
            if (liveEvent.HasEnded() || liveEvent.LiveEventData is not { HideInMainMenu: false } row
                || (row.TabId == "Guild" && !FeatureSwitch.IsUnlocked("Guilds")))
                continue;

            if (row.Category == LiveEventModel.CategoryBoardGame)
                count += S.PlayerModel.BoardGameModel?.NumberOfClaimableItems() ?? 0;
            if (liveEvent.LiveEventModelDetails is not { } details)
                continue;

            if (details.HasLuckyWheel)
                count += S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.LuckyWheel);
            count += details.GetNumberRewardsCollectable(liveEvent);
        }

        return count;
    }

    /// <summary>The first detail of this kind, of whichever event, that counts in the run being played.</summary>
    public T? GetEffectiveDetailData<T>() where T : BaseDetailData
    {
        if (!FeatureSwitch.IsUnlocked(Feature))
            return null;

        foreach (var liveEvent in Events.Items)
            if (liveEvent.LiveEventModelDetails?.GetFirstEffectiveDetailData<T>(PlayedEventId) is { } detail)
                return detail;
        return null;
    }
}
