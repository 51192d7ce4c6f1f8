using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.LiveOps;

public sealed class OpenGiftPathCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.GifPathModel.LastOpenAutoTime = ModelTimeHelpers.GetTimeNow();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Takes a step on the path of gifts. An ad has been watched, and the store been paid, before.</summary>
public sealed class BuyGiftPathCommand : IModelCommand
{
    private const string Action = "gift_path";

    public BuyGiftPathCommand(int rewardIndex) => RewardIndex = rewardIndex;

    /// <summary>The last step with this product that the player can have reached.</summary>
    public BuyGiftPathCommand(string productId) =>
        RewardIndex = Path.GetVisibleGiftPathDatas().Take(Path.AmountPurchased + 1).ToList().FindLastIndex(row => row.Iap == productId);

    /// <summary>Among the steps that the player sees, from 0.</summary>
    public int RewardIndex { get; }

    private static GifPathModel Path => S.PlayerModel.LiveOpsModel.GifPathModel;

    public ModelCommandErrorType Execute()
    {
        var (player, path) = (S.PlayerModel, Path);
        if (path.GetVisibleGiftPathDatas().ElementAtOrDefault(RewardIndex) is not { } row)
            return CommandHelpers.Refuse($"BuyGiftPathCommand: no rewards {path.Id}, {RewardIndex}");
        if (row.IsHardPrice && !Cashier.CanAfford(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"BuyGiftPathCommand: can't afford {path.Id}, {RewardIndex}, price: {row.PriceHard}");

        var step = $"reward_{RewardIndex}";
        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(row.Reward);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, Action, path.Id, step);
        path.AmountPurchased++;
        if (row.IsHardPrice)
            Cashier.Pay(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false, Action, path.Id, step);
        else if (row.IsIap)
            player.AddSpent(row.IapPrice);
        return ModelCommandErrorType.Ok;
    }
}
