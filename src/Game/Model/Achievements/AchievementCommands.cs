using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.Achievements;

/// <summary>Gives the reward of an achievement that is done.</summary>
public sealed class CollectAchievementCommand(string achievementId, bool storeInLastGachaResult) : IModelCommand
{
    public string AchievementId { get; } = achievementId;

    /// <summary>The reward popup shows it.</summary>
    public bool StoreInLastGachaResult { get; } = storeInLastGachaResult;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var achievements = player.AchievementManagerModel;
        if (!achievements.IsAchievementCompleted(AchievementId))
            return CommandHelpers.Refuse($"CollectAchievementCommand: achievement '{AchievementId} already collected.'");
        if (achievements.GetAchievementData(AchievementId) is not { } row)
            return CommandHelpers.Refuse($"CollectAchievementCommand: achievement '{AchievementId} not found in GameData.'");

        achievements.MoveToCollected(AchievementId);
        if (row.GachaBox != "")
        {
            var rewards = player.GachaModel.GetGachaRewards(row.GachaBox);
            // Nobody has asked for it, so it says what it is for.
            if (row.AutoCollect && Maybe.Localization is not null)
                rewards?.Rewards.ForEach(reward => reward.TooltipTextToAppend = row.NameWithExtraData());
            if (StoreInLastGachaResult)
                player.GachaModel.LastGachaResult = row.AutoCollect ? Join(player.GachaModel.LastGachaResult, rewards) : rewards;
            player.AddRewards(rewards, canOverflowSoftLimit: true, GetAction(row.Type), AchievementId);
        }

        achievements.UpdateAchievementsActive(player);
        return ModelCommandErrorType.Ok;
    }

    // One that collects itself comes in the middle of something else, whose rewards are still to be shown.
    private static RewardListModel? Join(RewardListModel? waiting, RewardListModel? rewards)
    {
        if (waiting is not { HasRewards: true })
            return rewards;

        var both = new RewardListModel(waiting) { ShopItemId = waiting.ShopItemId };
        both.AddRewards(rewards, combineSameRewards: false);
        return both;
    }

    private static string GetAction(string type) => type switch
    {
        "PassDaily" => "daily_task",
        "PassSeason" => "seasonal_task",
        _ => "achievement",
    };
}

/// <summary>The screens have shown what was done.</summary>
/// <param name="shown">Null for all of it.</param>
public sealed class ResetAchievementsJustCompleted(IReadOnlyCollection<string>? shown = null) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.AchievementManagerModel.AchievementsJustCompleted.RemoveAll(id => shown is null || shown.Contains(id));
        return ModelCommandErrorType.Ok;
    }
}

public sealed class UpdateActiveAchievementsCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.AchievementManagerModel.UpdateAchievementsActive(S.PlayerModel);
        return ModelCommandErrorType.Ok;
    }
}
