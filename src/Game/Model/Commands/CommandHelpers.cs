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

    /// <summary>For what can only be missing through a fault of the game's own.</summary>
    public static T Require<T>(T? value, string name) where T : class => value ?? throw new ArgumentNullException(name, $"{name} is null");

    /// <summary>Gives the rewards and leaves them for the reward popup to show.</summary>
    public static void GrantAndShow(RewardListModel? rewards, bool canOverflowSoftLimit, string action, string? actionDetail = null)
    {
        S.PlayerModel.GachaModel.LastGachaResult = rewards;
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit, action, actionDetail);
    }
}
