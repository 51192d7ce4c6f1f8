using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Rewards;

namespace Drovane.Social;

/// <summary>Pays every level that an ended chest has reached.</summary>
public sealed class GuildCollectSharedChestCommand(string chestId, long startDate) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var info = new GuildChestInfo(chestId, startDate, canCollect: true);
        if (info.GetChestMetadata() is not { } chest)
            return Refuse("not found");
        if (!chest.CanCollect())
            return Refuse("cannot collect");
        if (FeatureSwitch.IsEnabled("GuildChestCollectSafeguard") && player.GuildModel.HasCollectedChest(chestId, startDate))
            return Refuse("already collected");

        // A new list, or the popup would show the last box's rewards again.
        var all = new RewardListModel();
        foreach (var (i, level) in info.Chests.Take(info.CurrentLevel).Index())
        {
            var rewards = player.GachaModel.GetGachaRewards(level.Reward);
            player.AddRewards(rewards, canOverflowSoftLimit: true, "guild_chest", $"{chestId}-{startDate}", $"lvl{i + 1}");
            all.AddRewards(rewards, combineSameRewards: true);
        }

        player.GachaModel.LastGachaResult = all;
        chest.Collect();
        player.GuildModel.CollectChest(chestId, startDate);
        player.GuildModel.ActivityPlayerRewards.EndSeason(chestId, startDate, chest.GetLocalPlayerScore());
        return ModelCommandErrorType.Ok;
    }

    private ModelCommandErrorType Refuse(string why)
    {
        S.Log.Error($"GuildCollectSharedChestCommand: chest {why}: {chestId}, {startDate}");
        return ModelCommandErrorType.Error;
    }
}
