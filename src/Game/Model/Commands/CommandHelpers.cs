using Drovane.Model.Rewards;

namespace Drovane.Model.Commands;

internal static class CommandHelpers
{
    /// <summary>Logs why a command was refused.</summary>
    public static ModelCommandErrorType Refuse(string reason, ModelCommandErrorType result = ModelCommandErrorType.Error)
    {
        S.Log.Error(reason);
        return result;
    }

    /// <summary>Gives the rewards and leaves them for the reward popup to show.</summary>
    public static void GrantAndShow(RewardListModel? rewards, bool canOverflowSoftLimit, string action, string? actionDetail = null)
    {
        S.PlayerModel.GachaModel.LastGachaResult = rewards;
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit, action, actionDetail);
    }
}
