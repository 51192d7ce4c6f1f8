using Drovane.Model.Commands;

namespace Drovane.Model.Run;

/// <summary>Adds the bonuses to what the run has won.</summary>
public sealed class CoreGameApplyBonusReward : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.CoreGameModel?.CoreGameRewards?.ApplyBonus();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the player what the run has won, and forgets the run.</summary>
public sealed class CollectCoreGameRewards : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { CoreGameRewards: { } rewards } run)
            return CommandHelpers.Refuse("CollectCoreGameRewards: nothing to collect");
        if (!run.CanCollectRunRewards)
            return CommandHelpers.Refuse("CollectCoreGameRewards: cannot collect run rewards");

        player.AddRewards(rewards, canOverflowSoftLimit: true, "end_core_game");
        foreach (var liveEvent in player.LiveEventsModel.Events.Items)
            liveEvent.PlayerAppreciation?.AddBonus(rewards);
        player.CoreGameModel = null;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Forgets the run without its rewards.</summary>
public sealed class RemoveCoreGameModelCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.CoreGameModel?.UnregisterGachaRewardGenerators();
        S.PlayerModel.CoreGameModel = null;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Back in the menu, the chosen world is the one that counts.</summary>
public sealed class ResetPlayedWorld : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.PlayedWorld == ElementalTowersModel.DarkCastleWorldId || player.IsArenaPvPModePlayed)
            player.LiveEventsModel.PlayedEventId = null;
        player.PlayedWorld = player.CurrentWorld;
        RunLogs.World($"RPW-{player.PlayedWorld}");
        return ModelCommandErrorType.Ok;
    }
}
