using System.Globalization;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>Opens a box of the stall, which also gives a token towards its main prize.</summary>
public sealed class MiniGameKeepsakeCarnivalOpenChestCommand(CurrencyType miniGameCurrency, string miniGameRewardsId) : IModelCommand
{
    public CurrencyType MiniGameCurrencyType { get; } = miniGameCurrency;

    public string MiniGameRewardsId { get; } = miniGameRewardsId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (MiniGameCurrencyType == CurrencyType.None)
            return Refuse("Pity Mini Game Currency type can't be None!");
        if (string.IsNullOrEmpty(MiniGameRewardsId))
            return Refuse("Missing MiniGameRewardsId - unable to resolve reward Gacha Box!");
        if (player.LiveOpsModel.GamifiedGachaEventModel is not { } stall)
            return Refuse("there is no stall");
        if (!Cashier.CanAfford(MiniGameCurrencyType, 1, currencyExchangeAllowed: false))
            return Refuse("Not enough keys to open Carnival Chest!", ModelCommandErrorType.NotEnoughCurrency);
        if (player.GachaModel.GetGachaRewards(MiniGameRewardsId) is not { } rewards)
            return Refuse($"Unable to generate rewards for GachaBox={MiniGameRewardsId}");

        Cashier.Pay(MiniGameCurrencyType, 1, currencyExchangeAllowed: false, "keepsake_carnival_buy_token");
        stall.CountPlay();
        rewards.AddReward(new RewardItemModel(nameof(CurrencyType.CarnivalToken), -1, 1), combineSameRewards: true);
        stall.AddGameplayRewards(rewards, canOverflowSoftLimit: false);
        player.GachaModel.LastGachaResult = rewards;
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType Refuse(string why, ModelCommandErrorType result = ModelCommandErrorType.Error) =>
        CommandHelpers.Refuse($"MiniGameKeepsakeCarnivalOpenChestCommand: {why}", result);
}

/// <summary>Trades the collected tokens for the stall's main prize.</summary>
public sealed class MiniGameKeepsakeCarnivalClaimMainRewardCommand(string miniGameRewardsId) : IModelCommand
{
    public string MainMiniGameBoxId { get; } = miniGameRewardsId + "Main";

    /// <summary>How many tokens the main prize takes.</summary>
    public static int Price => S.GameData.GetConfig("KeepsakeCarnival.MaxCarnivalTokens", 400);

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var price = Price;
        if (player.LiveOpsModel.GamifiedGachaEventModel is not { } stall)
            return Refuse("there is no stall");
        if (!Cashier.CanAfford(CurrencyType.CarnivalToken, price, currencyExchangeAllowed: false))
            return Refuse($"not enough tokens for the price of {price}", ModelCommandErrorType.NotEnoughCurrency);
        if (player.GachaModel.GetGachaRewards(MainMiniGameBoxId) is not { } rewards)
            return Refuse($"unable to generate rewards for GachaBox={MainMiniGameBoxId}");

        var first = rewards.Rewards.FirstOrDefault();
        Cashier.Pay(CurrencyType.CarnivalToken, price, currencyExchangeAllowed: false, "keepsake_carnival_main_reward",
            first?.Id ?? "", (first?.Amount ?? 0).ToString(CultureInfo.InvariantCulture));
        stall.AddGameplayRewards(rewards, canOverflowSoftLimit: false);
        player.GachaModel.LastGachaResult = rewards;
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType Refuse(string why, ModelCommandErrorType result = ModelCommandErrorType.Error) =>
        CommandHelpers.Refuse($"MiniGameKeepsakeCarnivalClaimMainRewardCommand: {why}", result);
}
