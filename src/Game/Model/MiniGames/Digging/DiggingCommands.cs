using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Pays one dig.</summary>
public sealed class MiniGameEventDiggingUseShovelCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveOpsModel.MiniGameEventModel is not { DiggingModel: not null } game)
            return CommandHelpers.Refuse("MiniGameEventDiggingUseShovelCommand: digging model not found");
        if (!Cashier.CanAfford(CurrencyType.Shovel, 1, currencyExchangeAllowed: false))
            return ModelCommandErrorType.Error;

        Cashier.Pay(CurrencyType.Shovel, 1, currencyExchangeAllowed: false, "dig_mini_game_event");
        game.CountPlay();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what a dig or a blast has brought up.</summary>
public sealed class MiniGameEventDiggingGetRewardsCommand(RewardListModel rewardsList) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.GachaModel.LastGachaResult = rewardsList;
        S.PlayerModel.LiveOpsModel.MiniGameEventModel?.AddGameplayRewards(rewardsList, canOverflowSoftLimit: true);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Keeps the board as it lies now.</summary>
public sealed class MiniGameEventDiggingUpdateBoardCommand(DiggingBoard board) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveOpsModel.MiniGameEventModel?.DiggingModel is not { } digging)
            return ModelCommandErrorType.Error;

        digging.CurrentBoard = board;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Goes down one level. None can be left out.</summary>
public sealed class MiniGameEventDiggingAdvanceLevelCommand(int level) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.LiveOpsModel.MiniGameEventModel?.DiggingModel is not { } digging || level > digging.CurrentLevel + 1)
            return ModelCommandErrorType.Error;

        digging.CurrentLevel = level;
        return ModelCommandErrorType.Ok;
    }
}
