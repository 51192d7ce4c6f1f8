using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

internal static class HostStandIn
{
    public static void AddProgress(this MiniGameEventMilestonesModel model, int amount) => model.Progress += amount;

    public static void AddGameplayRewards(this MiniGameEventModel model, RewardListModel rewards, bool canOverflowSoftLimit) =>
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit);
}
