using Drovane.Model.Commands;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Opens the chest that many ads have earned.</summary>
public sealed class ClaimAdMegaboxCommand : IModelCommand
{
    public static string GetGachaString() => S.GameData.GetConfig("AdMegabox.MainReward", "AdMegaBox");

    public ModelCommandErrorType Execute()
    {
        var (player, megabox) = (S.PlayerModel, S.PlayerModel.AdMegaboxModel);
        if (!megabox.CanClaim())
            return CommandHelpers.Refuse($"ClaimAdMegaboxCommand: target not reached watched = {megabox.NumberAdWatched}");

        megabox.NumberAdWatched -= megabox.Target;
        megabox.MultipleActionsPerTimeRangeModel.DidAction();
        CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(GetGachaString()), canOverflowSoftLimit: true, "AdMegabox");
        player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.OpenGacha);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the small reward of one ad, after the ad.</summary>
public sealed class ClaimAdMegaboxRewardItemCommand(int tier) : IModelCommand
{
    public int Tier { get; } = tier;

    public ModelCommandErrorType Execute()
    {
        if (AdMegaboxModel.GetRewardForTier(Tier) is not { } reward)
            return CommandHelpers.Refuse($"ClaimAdMegaboxRewardItemCommand: no reward for tier {Tier}");

        var rewards = new RewardListModel();
        rewards.AddReward(reward, combineSameRewards: false);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "AdMegaboxRewardItem", $"{Tier}");
        S.PlayerModel.AdMegaboxModel.CurrentRewardTier++;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Lets the small rewards begin again once their ads can be watched again.</summary>
public sealed class UpdateAdMegaboxCommand : IModelCommand
{
    // The countdown on the screen may be a little ahead.
    private const int SecondsOfGrace = 9;

    public ModelCommandErrorType Execute()
    {
        var (player, megabox) = (S.PlayerModel, S.PlayerModel.AdMegaboxModel);
        if (player.GetPlacement(AdMegaboxModel.Placement) is { } placement && placement.SecondsLeftToWatchNext() <= SecondsOfGrace)
            megabox.CurrentRewardTier = 0;
        megabox.MultipleActionsPerTimeRangeModel.UpdateLastActionTimes();
        return ModelCommandErrorType.Ok;
    }
}
