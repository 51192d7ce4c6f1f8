using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.MiniGames;

/// <summary>The player looks at the mini-game.</summary>
public sealed class OpenMiniGameEventCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.MiniGameEventModel?.LastTimeOpened = ModelTimeHelpers.GetTimeNow();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>The player looks at the stall.</summary>
public sealed class OpenGamifiedGachaEventCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel?.LastTimeOpened = ModelTimeHelpers.GetTimeNow();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Pays the tier that is done.</summary>
public sealed class CollectMiniGameEventTaskCommand(MiniGameEventTaskModel taskModel) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (!taskModel.CanClaimReward)
            return CommandHelpers.Refuse($"CollectMiniGameEventTaskCommand: task of Type '{taskModel.Type}' cannot be claimed. "
                + $"Tier = {taskModel.CurrentTier}, Progress = {taskModel.Progress}");

        var player = S.PlayerModel;
        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(taskModel.Reward);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true,
            "mini_game_event_task", $"{taskModel.Type}", $"{taskModel.CurrentTier}");
        taskModel.ClaimReward();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>An ad was watched for the task that asks for ads.</summary>
public sealed class CountMiniGameEventAdCommand(MiniGameEventModelType modelType) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.GetMiniGameEvent(modelType)?.TasksModel.AddProgress(MiniGameEventTaskTypes.Ad, 1);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the reward for that many plays.</summary>
public sealed class CollectMiniGameMilestoneCommand(MiniGameEventModelType modelType, int target) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var game = S.PlayerModel.LiveOpsModel.GetMiniGameEvent(modelType);
        if (game?.MilestonesModel.CanClaimReward(target) != true)
            return CommandHelpers.Refuse($"CollectMiniGameMilestoneCommand: cannot claim milestone with target '{target}'");

        var row = S.GameData.MiniGameEventMilestoneRewards.Find(row => row.Id == game.MiniGameEventData?.MilestonesId
            && row.Target == target);
        if (string.IsNullOrEmpty(row?.Reward))
            return CommandHelpers.Refuse($"CollectMiniGameMilestoneCommand: cannot find reward with target '{target}'");

        CommandHelpers.GrantAndShow(S.PlayerModel.GachaModel.GetGachaRewards(row.Reward), canOverflowSoftLimit: true,
            "mini_game_event_milestone", $"{target}");
        game.MilestonesModel.ClaimReward(target);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives an offer of the event's shop. An ad has been watched, and the store been paid, before.</summary>
public sealed class BuyMiniGameEventOfferCommand : IModelCommand
{
    public BuyMiniGameEventOfferCommand(string id, int index, MiniGameEventModelType modelType) =>
        (Id, Index, ModelType) = (id, index, modelType);

    public BuyMiniGameEventOfferCommand(string iapId, MiniGameEventModelType modelType) => (IapId, ModelType) = (iapId, modelType);

    public string? Id { get; }

    public int Index { get; }

    /// <summary>The product that the store has sold.</summary>
    public string? IapId { get; }

    public MiniGameEventModelType ModelType { get; }

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.LiveOpsModel.GetMiniGameEvent(ModelType) is not { } game)
            return Refuse($"Unable to resolve MiniGameEventModelType for model type {ModelType}");
        if (FindRow(game) is not { } row)
            return Refuse($"no rewards for iap {IapId}");
        if (!game.ShopModel.CanBuy(row))
            return Refuse($"has already bought enough iap {IapId}");
        if (row.IsHardPrice && !Cashier.CanAfford(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false))
            return Refuse($"can't afford {IapId}, price: {row.PriceHard}");

        CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(row.OfferAsString), canOverflowSoftLimit: true,
            "mini_game_event_offer", IapId);
        game.ShopModel.Buy(row);
        if (row.IsHardPrice)
            Cashier.Pay(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false, "mini_game_event", IapId);
        else if (row.IsIap)
            player.AddSpent(row.IapPrice);
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"BuyMiniGameEventOfferCommand: {why}");

    // What the store has sold or an ad has paid is given even if the cycle has changed meanwhile. Gems aren't taken then: the tickets
    // would be good for nothing.
    private MiniGameEventShopItemData? FindRow(MiniGameEventModel game)
    {
        var offers = S.GameData.MiniGameEventShopItems;
        var shop = game.MiniGameEventData?.ShopId;
        if (IapId is null)
            return offers.Find(row => row.Id == Id && row.Index == Index && (row.IsAd || row.Id == shop));

        return (game.IsActive ? offers.Find(row => row.Id == shop && row.Iap == IapId) : null)
            ?? offers.Find(row => row.Iap == IapId);
    }
}
