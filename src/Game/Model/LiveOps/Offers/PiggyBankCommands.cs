/*
 * Turns piggy bank actions into changes of the player's PiggyBankModel: noting an opening,
 * counting or clearing a run's coins, moving to the next tier, and paying out a broken bank.
 * BreakPiggyBankCommand works out the payout in its constructor and only grants it in Execute. It
 * doesn't empty the bank; IncreasePiggyBankTierCommand does, so the break command has to be
 * created before that one runs.
 */
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>The bank's popup has opened by itself.</summary>
public sealed class OpenPiggyBankCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.PiggyBankModel.LastOpenTime = ModelTimeHelpers.GetTimeNow();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class IncreasePigCoinsGotInRunCommand : IModelCommand
{
    /// <summary>
    /// Error means that no bank runs, or that the bank or the run's share is full; the count is
    /// then unchanged.
    /// </summary>
    public ModelCommandErrorType Execute() =>
        S.PlayerModel.LiveOpsModel.PiggyBankModel.IncreaseCoinGotInRun() ? ModelCommandErrorType.Ok : ModelCommandErrorType.Error;
}

public sealed class ResetPigCoinsGotInRunCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.PiggyBankModel.ResetCoinGotInRun();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class IncreasePiggyBankTierCommand : IModelCommand
{
    public ModelCommandErrorType Execute() =>
        S.PlayerModel.LiveOpsModel.PiggyBankModel.IncreasePiggyBankTier() ? ModelCommandErrorType.Ok : ModelCommandErrorType.Error;
}

/// <summary>Gives what is in the bank. The store has been paid; what the bank held at that moment counts.</summary>
public sealed class BreakPiggyBankCommand : IModelCommand
{
    private readonly string _productId;
    private readonly string _rewardId;
    private readonly RewardListModel _rewards = new();

    public BreakPiggyBankCommand(string productId, string? transactionId)
    {
        (_productId, TransactionId) = (productId, transactionId);
        var bank = S.PlayerModel.LiveOpsModel.PiggyBankModel;
        var row = bank.GetCurrentPiggyBankData();
        _rewardId = row?.RewardId ?? "";
        // Min plus a whole step for each coin: with Min 100, Max 500, Full 50 and 20 coins it is
        // 100 + 400 / 50 * 20 = 260. A full bank gives Max, no bank gives 0.
        var amount = bank.CalculateRewardAmount();
        if (row is null || amount < 1)
            return;

        // A currency goes in as one item with the whole amount. Anything else is fetched unit by
        // unit below, so an amount of 3 means three calls whose results are merged.
        if (CurrencyTypes.TryParse(_rewardId, out _))
        {
            _rewards.AddReward(new RewardItemModel(_rewardId, -1, amount), combineSameRewards: false);
            return;
        }

        var one = _rewardId.Contains(RewardIds.Equipment) ? $"{_rewardId}:{row.Rarity}:1" : $"{_rewardId}:1";
        for (var i = 0; i < amount; i++)
            _rewards.AddRewards(S.PlayerModel.GachaModel.GetGachaRewards(one), combineSameRewards: true);
    }

    public string? TransactionId { get; }

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        player.GachaModel.LastGachaResult = _rewards;
        player.AddRewards(_rewards, canOverflowSoftLimit: true, "piggy_bank", $"piggy_bank_{_rewardId}", TransactionId);
        // The price is looked up by product, not taken from the current tier; a product that is
        // not in the table adds 0.
        player.AddSpent(PiggyBankModel.GetPriceForProductId(_productId));
        return ModelCommandErrorType.Ok;
    }
}
